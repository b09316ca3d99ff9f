/*
 * Shows the participant's phone number and lets them either activate it or go on to the step for a
 * letter. Each choice can be made in two ways, by a button on the page or by the answer to an
 * alert, and both ways end in the same two methods. Activation goes through the facade to the
 * store, while the letter is a move within the login flow. The number itself comes from the store
 * through the view state.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { SkipActivationAction } from '@app/store/auth/activate-phone-number/activate-phone-number.state';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { InlineComponent } from '@app/shared/forms/inline/inline.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { followAnswers } from '../step-alerts';
import { ActivatePhoneNumberFacade } from './activate-phone-number.facade';

/** Offers the number that the employer gave as the phone for security codes. */
@Component({
  selector: 'tlm-activate-phone-number',
  imports: [
    AuthStartFromBeginComponent,
    ButtonComponent,
    FlowStepComponent,
    InlineComponent,
    InnerHTMLDirective,
    LoadableDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-flow-step [name]="step" [headerTemplate]="header" [bodyTemplate]="body" [footerTemplate]="footer" />
    <ng-template #body>
      <tlm-inline [label]="'login.label.PhoneNumber' | translate" [value]="'<bdi>' + view.phoneNumber + '</bdi>'" />
      <section>
        <div class="P1" [tlmInnerHTML]="'login.label.NotYourNumber' | translate"></div>
        <div class="P2" [tlmInnerHTML]="'login.text.RequestTemporaryPassword' | translate"></div>
        <tlm-button kind="worker" size="small" (tlmClick)="requestLetter()">{{
          'login.link.RequestTemporaryPasswordLink' | translate
        }}</tlm-button>
      </section>
    </ng-template>
    <ng-template #header>
      <h1 class="T2">{{ 'login.title.ActivatePhoneNumber' | translate }}</h1>
      <p class="P1">{{ 'login.text.EmployerHasProvided' | translate }}</p>
    </ng-template>
    <ng-template #footer>
      <tlm-button kind="boss" tlmLoadable [name]="buttonName" (tlmClick)="activate()">{{
        'login.button.ActivateNumber' | translate
      }}</tlm-button>
      <tlm-auth-start-from-begin />
    </ng-template>
  `,
  styles: `
    section {
      margin-block-start: 32px;
    }
  `,
})
export class ActivatePhoneNumberComponent {
  protected readonly step = AuthStep.ACTIVATE_PHONE_NUMBER;
  /**
   * Serves both as the name of the button in the template and as the loading target in activate(),
   * so the loading state refers to the button that was clicked.
   */
  protected readonly buttonName = 'main-button';

  private readonly facade = inject(ActivatePhoneNumberFacade);
  private readonly authFacade = inject(AuthFacade);

  /**
   * Relies on the store emitting at once: without a synchronous first value requireSync makes
   * toSignal throw. In return view.phoneNumber can be read without a check of the view itself.
   */
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });

  constructor() {
    // An alert may ask the same question as the page. ACTIVATE does what the main button does,
    // SKIP does what the link for the letter does, and any other answer changes nothing.
    followAnswers(this.step, this.facade.lastAlert$, (action) => {
      if (action === SkipActivationAction.ACTIVATE) {
        this.activate();
      } else if (action === SkipActivationAction.SKIP) {
        this.requestLetter();
      }
    });
  }

  /**
   * Reports the step with the login status that belongs to it once the page is in view, and again
   * whenever Ionic brings the page back.
   */
  ionViewDidEnter(): void {
    this.authFacade.enterStep(this.step, LoginStatus.TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED);
  }

  protected activate(): void {
    // Returns nothing to wait for: what follows an activation is not decided on this page.
    this.facade.activateSecurityPhoneNumber(this.buttonName);
  }

  protected requestLetter(): void {
    // RESET_ACCOUNT is one of the two steps served by the password letter page, so this leaves the
    // present page without activating the number. The promise is dropped on purpose, as nothing
    // here depends on its end.
    void this.authFacade.authNext(AuthStep.RESET_ACCOUNT);
  }
}
