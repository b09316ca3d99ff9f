import {
  afterRenderEffect,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  input,
} from '@angular/core';
import type { AnimationItem, LottiePlayer } from 'lottie-web';
import { reducesMotion } from '@app/base/helpers';

/** Plays a vector animation; its player is loaded with the first one. */
@Component({
  selector: 'tlm-vector-animation',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: '',
  styles: ':host { display: block; }',
  host: { 'aria-hidden': 'true' },
})
export class VectorAnimationComponent {
  readonly path = input.required<string>();
  /** Endless, once, or so many times more. */
  readonly loop = input<boolean | number>(false);

  private readonly container = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private animation?: AnimationItem;
  private isDestroyed = false;

  constructor() {
    afterRenderEffect(() => void this.play(this.path(), this.loop()));
    inject(DestroyRef).onDestroy(() => {
      this.isDestroyed = true;
      this.animation?.destroy();
    });
  }

  private async play(path: string, loop: boolean | number): Promise<void> {
    const { default: player } = (await import('lottie-web/build/player/lottie_light')) as { default: LottiePlayer };
    if (this.isDestroyed || path !== this.path()) {
      return;
    }
    this.animation?.destroy();
    const standsStill = reducesMotion();
    const animation = player.loadAnimation({
      container: this.container,
      renderer: 'svg',
      path,
      loop,
      autoplay: !standsStill,
    });
    if (standsStill) {
      animation.addEventListener('DOMLoaded', () => animation.goToAndStop(animation.totalFrames - 1, true));
    }
    this.animation = animation;
  }
}
