/*
 * Gathers what the app shows while time passes: a spinner, two timers, rotating messages and grey
 * placeholders. The first timer reports through its events, which put a new text into `state` for
 * the status line. The others run on their own and report nothing here.
 */
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { RotatingMessagesComponent } from '@app/shared/page/time/rotating-messages.component';
import { SpinnerComponent } from '@app/shared/page/time/spinner.component';
import { TimerComponent } from '@app/shared/page/time/timer.component';

@Component({
  selector: 'tlm-time-section',
  imports: [RotatingMessagesComponent, SpinnerComponent, TimerComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <h2 class="group-title">Spinner</h2>
    <tlm-spinner />
    <h2 class="group-title">Countdown</h2>
    <tlm-timer
      [validInSecs]="12"
      [showCountdownInSecs]="10"
      (tlmCountdownStart)="state.set('in its last seconds')"
      (tlmTimerComplete)="state.set('over')"
    />
    <p class="P2" role="status">The countdown is {{ state() }}.</p>
    <tlm-timer mode="inline" label="A new code can be sent in {0} seconds" [validInSecs]="30" />
    <h2 class="group-title">Rotating messages</h2>
    <tlm-rotating-messages [messages]="['Adding up your shares', 'Looking up the price', 'Nearly there']" />
    <h2 class="group-title">Placeholders</h2>
    <div class="skeleton" style="width: 60%; height: 20px"></div>
    <div class="skeleton" style="height: 112px; margin-block: 12px"></div>
  `,
})
export class TimeSection {
  /**
   * Goes from running to its last seconds and then to over. With 12 seconds in all and a countdown
   * for the last 10, the first change is due after about 2 seconds.
   */
  protected readonly state = signal('running');
}
