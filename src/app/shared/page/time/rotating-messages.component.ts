import { ChangeDetectionStrategy, Component, DestroyRef, inject, input, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AnimationDirective } from '../animations/animation.directive';

const GAP = 200;

/** Shows one text after another, at growing intervals, while something slow is loading. */
@Component({
  selector: 'tlm-rotating-messages',
  imports: [AnimationDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (current(); as message) {
      <div class="L2" tlmAnimation="slideUp">{{ message | translate }}</div>
    }
  `,
  styles: `
    :host {
      display: block;
      min-height: 1.75rem;
    }
  `,
  host: { role: 'status' },
})
export class RotatingMessagesComponent implements OnInit {
  /** Read once, when the component starts. */
  readonly messages = input<readonly string[]>([]);

  protected readonly current = signal<string | null>(null);

  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    let time = 0;
    const timers = this.messages().flatMap((message) => {
      time = 2 * time + 1000;
      return [setTimeout(() => this.current.set(null), time - GAP), setTimeout(() => this.current.set(message), time)];
    });
    this.destroyRef.onDestroy(() => timers.forEach(clearTimeout));
  }
}
