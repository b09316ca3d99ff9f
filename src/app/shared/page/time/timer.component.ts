import {
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  output,
  signal,
  untracked,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';

const TICK = 250;
/** Length of the ring, whose radius is 45. */
const CIRCUMFERENCE = 283;

const now = () => Math.floor(Date.now() / 1000);

/** A countdown in whole seconds that follows the clock, also while the app is in the background. */
@Component({
  selector: 'tlm-timer',
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @switch (mode()) {
      @case ('block') {
        <div class="ring" role="timer">
          <svg viewBox="0 0 100 100" aria-hidden="true">
            <circle class="elapsed" cx="50" cy="50" r="45" />
            <path
              class="remaining"
              d="M50 5a45 45 0 1 1 0 90a45 45 0 1 1 0-90"
              [attr.stroke-dasharray]="dashPattern()"
            />
          </svg>
          <span class="T3">{{ secondsLeft() }}</span>
        </div>
      }
      @case ('inline') {
        <span role="timer">{{ label() | translate: { args: [secondsLeft()] } }}</span>
      }
    }
  `,
  styles: `
    :host {
      display: inline-block;
    }
    .ring {
      position: relative;
      display: grid;
      place-items: center;
      width: 48px;
      height: 48px;
    }
    svg {
      position: absolute;
      inset: 0;
    }
    circle,
    path {
      fill: none;
      stroke: var(--timer-color, var(--accent));
      stroke-width: 7;
    }
    .elapsed {
      opacity: 0.16;
    }
    .remaining {
      transition: stroke-dasharray 1s linear;
    }
    /* The ring keeps its size beside a field, and its figures stay within. */
    .T3 {
      font-size: min(1.125rem, 24px);
      line-height: 1;
    }
  `,
})
export class TimerComponent {
  readonly validInSecs = input(0);
  /** Length of the last stretch, in which the ring drains. */
  readonly showCountdownInSecs = input(0);
  readonly mode = input<'block' | 'inline'>('block');
  /** Translation key of the inline text; "{0}" takes the seconds left. */
  readonly label = input('');
  readonly tlmCountdownStart = output<true>();
  readonly tlmTimerComplete = output<void>();

  protected readonly secondsLeft = signal(0);
  protected readonly dashPattern = computed(
    () => `${ringLength(this.secondsLeft(), this.showCountdownInSecs())} ${CIRCUMFERENCE}`,
  );

  private isCountdownAnnounced = false;
  private tick?: ReturnType<typeof setInterval>;

  constructor() {
    effect(() => {
      this.validInSecs();
      this.showCountdownInSecs();
      this.mode();
      untracked(() => this.startTimer());
    });
    inject(DestroyRef).onDestroy(() => clearInterval(this.tick));
  }

  startTimer(): void {
    clearInterval(this.tick);
    this.isCountdownAnnounced = false;
    const duration = this.validInSecs();
    const start = now();
    // Set before the first value is published, which may already be the last.
    this.tick = setInterval(() => this.publish(Math.max(0, duration - (now() - start))), TICK);
    this.publish(duration);
  }

  private publish(seconds: number): void {
    this.secondsLeft.set(seconds);
    if (seconds <= this.showCountdownInSecs() && !this.isCountdownAnnounced) {
      this.isCountdownAnnounced = true;
      this.tlmCountdownStart.emit(true);
    }
    if (seconds <= 0) {
      clearInterval(this.tick);
      this.tlmTimerComplete.emit();
    }
  }
}

/** Full before the last stretch, nearly empty one second before its end. */
export function ringLength(secondsLeft: number, stretch: number): number {
  const share = secondsLeft / stretch;
  return Math.max(0, Math.round(CIRCUMFERENCE * (stretch === 0 ? 1 : share - (1 / stretch) * (1 - share))));
}
