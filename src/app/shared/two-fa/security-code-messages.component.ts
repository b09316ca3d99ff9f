/*
 * Offers a way out to a participant still waiting for a code. A countdown gives way to a button
 * that requests the code over the other channel, with a second button beside it that puts the step
 * off unless the step is mandatory. The template reads one timer flag and the inputs; the buttons
 * and the answers to an alert both end in the same facade. Blocked requests take away countdown
 * and request button alike, which leaves only the later button, or no text and no button if the
 * step is mandatory.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { filter, skip } from 'rxjs';
import type { TwoFaChannel } from '@app/server/actions/two-fa.actions';
import { Skip2faStatus } from '@app/store/onboarding/onboarding-flow.state';
import { SecurityCodeFacade } from '@app/store/two-fa/security-code.facade';
import { TwoFaAlertAction } from '@app/store/two-fa/two-fa.types';
import { ButtonComponent } from '../page/button/button.component';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { AddSuffixPipe } from '../page/pipes/add-suffix.pipe';
import { TimerComponent } from '../page/time/timer.component';

/** Helps a participant whose code does not arrive: another one after a while, the other way, or later. */
@Component({
  selector: 'tlm-security-code-messages',
  imports: [AddSuffixPipe, ButtonComponent, InnerHTMLDirective, TimerComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (!isBlockedRequestCodeAction() || !isTwoFaMandatory()) {
      <p class="V2">{{ 'twoStepVerification.text.SecurityCodeMissing' | translate }}</p>
    }
    @if (isTimerActive() && !isBlockedRequestCodeAction()) {
      <p class="V2">
        <tlm-timer
          mode="inline"
          [validInSecs]="secondsBeforeNextCode"
          [label]="'twoStepVerification.text.RequestTimerFor' | addSuffix: nextChannel()"
          (tlmTimerComplete)="isTimerActive.set(false)"
        />
      </p>
    } @else {
      <div class="actions">
        @if (!isBlockedRequestCodeAction()) {
          <tlm-button kind="worker" size="small" (tlmClick)="requestNextChannel()">{{
            'twoStepVerification.button.RequestCodeFor' | addSuffix: nextChannel() | translate
          }}</tlm-button>
        }
        @if (!isTwoFaMandatory()) {
          @if (!isBlockedRequestCodeAction()) {
            <span class="V2" [tlmInnerHTML]="'twoStepVerification.text.SecurityCodeActionDivider' | translate"></span>
          }
          <tlm-button kind="worker" size="small" (tlmClick)="tryLater()">{{
            'twoStepVerification.button.SecurityCodeTryLater' | translate
          }}</tlm-button>
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
      margin-block-start: 12px;
      color: var(--muted);
    }
    .actions {
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 0 8px;
    }
  `,
})
export class SecurityCodeMessagesComponent {
  /**
   * Left unset it counts as not mandatory, so the button for later is shown.
   */
  readonly isTwoFaMandatory = input<boolean>();
  readonly isBlockedRequestCodeAction = input<boolean>();
  readonly nextChannel = input<TwoFaChannel>();

  protected readonly secondsBeforeNextCode = 30;
  /**
   * Starts true, so the first repeat has to wait the 30 seconds too. Once the timer completes, its
   * branch of the template is removed; setting the flag again creates a new timer that counts from
   * the start.
   */
  protected readonly isTimerActive = signal(true);

  private readonly facade = inject(SecurityCodeFacade);

  constructor() {
    // The current answer belongs to an alert of an earlier page.
    this.facade.lastAlert$
      .pipe(
        skip(1),
        filter(({ isShowing }) => !isShowing),
        takeUntilDestroyed(),
      )
      .subscribe(({ action }) => {
        // An alert that has closed with another action than these two changes nothing here.
        if (action === TwoFaAlertAction.REQUEST_NEW_CODE) {
          this.isTimerActive.set(true);
          // Takes no channel, in contrast to requestNextChannel, which passes the next one on.
          this.facade.requestTwoFaCode();
        } else if (action === TwoFaAlertAction.SKIP_STEP) {
          this.tryLater();
        }
      });
  }

  protected requestNextChannel(): void {
    // Hides the button with the press, so a second request has to wait for the countdown.
    this.isTimerActive.set(true);
    this.facade.changeTwoFaChannel(this.nextChannel());
  }

  protected tryLater(): void {
    this.facade.set2FaSkipStatus(Skip2faStatus.TRY_LATER);
  }
}
