import { AnimationCallbackEvent, Directive, input } from '@angular/core';
import { AnimationTrigger } from './animation-trigger';
import { sharedTriggers } from './shared-triggers';

/** Lets its element enter and leave the view with a shared animation, or with one of the page's own. */
@Directive({
  selector: '[tlmAnimation]',
  host: { '(animate.enter)': 'enter($event)', '(animate.leave)': 'leave($event)' },
})
export class AnimationDirective {
  readonly tlmAnimation = input.required<keyof typeof sharedTriggers | AnimationTrigger>();

  /** Off for what comes together with its whole page, where growing would push the rest from under the finger. */
  readonly animatesEntrance = input(true);

  protected enter(event: AnimationCallbackEvent): void {
    if (this.animatesEntrance()) {
      void this.play(event, 'entering');
    } else {
      event.animationComplete();
    }
  }

  protected leave(event: AnimationCallbackEvent): void {
    void this.play(event, 'leaving');
  }

  private async play(
    { target, animationComplete }: AnimationCallbackEvent,
    row: 'entering' | 'leaving',
  ): Promise<void> {
    const animation = this.tlmAnimation();
    const trigger = typeof animation === 'string' ? sharedTriggers[animation] : animation;
    try {
      await trigger.play(target as HTMLElement, row);
    } finally {
      animationComplete();
    }
  }
}
