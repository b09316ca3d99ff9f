import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { map, startWith, switchMap, timer } from 'rxjs';
import { ButtonState } from '@app/base/enums/button';
import { blurActiveElement } from '@app/base/helpers';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthErrorActions, IDENTITY_QUESTIONNAIRE_EXIT_ACTIONS } from '@app/store/auth/login/auth-error-alert';
import { ONE_TIME_PASSWORD_FORM } from '@app/store/auth/one-time-password/one-time-password.state';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, formValidity$ } from '@app/shared/forms/model';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { EndsEntryDirective } from '../ends-entry.directive';
import { IdentityQuestionnaireFacade } from '../identity-questionnaire/identity-questionnaire.facade';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { logOutAfter } from '../step-alerts';
import { OneTimePasswordFacade } from './one-time-password.facade';

/** How long the page says that a new one-time password was sent, before it offers another. */
const resendHintTime = 10_000;

/** Takes the one-time password that was sent by e-mail. */
@Component({
  selector: 'tlm-auth-one-time-password',
  imports: [
    AuthStartFromBeginComponent,
    ButtonComponent,
    EndsEntryDirective,
    FlowStepComponent,
    InlineFieldErrorComponent,
    InnerHTMLDirective,
    InputComponent,
    LoadableDirective,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './auth-one-time-password.component.html',
  styles: `
    .resend {
      min-height: 48px;
      margin-block: 8px 32px;
    }
    .resend > .P2 {
      padding: 8px 16px;
    }
  `,
})
export class AuthOneTimePasswordComponent {
  protected readonly step = AuthStep.ONE_TIME_PASSWORD;
  protected readonly formPath = ONE_TIME_PASSWORD_FORM;
  protected readonly buttonName = 'main-button';
  protected readonly form = new FormGroup(
    {
      oneTimePassword: new FieldFormControl<string>(null, 'oneTimePassword', 'login.label.OneTimePassword', {
        validators: Validators.required,
        updateOn: 'blur',
      }),
    },
    { updateOn: 'blur' },
  );

  private readonly facade = inject(OneTimePasswordFacade);
  private readonly questionnaireFacade = inject(IdentityQuestionnaireFacade);
  private readonly authFacade = inject(AuthFacade);
  private readonly loadingService = inject(LoadingService);
  private readonly isValid = toSignal(formValidity$(this.form));

  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly buttonState = computed(() => (this.isValid() ? ButtonState.ENABLED : ButtonState.DISABLED));
  protected readonly isNewOneSent = toSignal(
    this.questionnaireFacade.successVerifyIdentityQuestionnaire$.pipe(
      switchMap(() =>
        timer(resendHintTime).pipe(
          map(() => false),
          startWith(true),
        ),
      ),
    ),
  );

  constructor() {
    logOutAfter(this.step, this.facade.lastAlert$, [
      AuthErrorActions.ACCOUNT_LOCKED_AT_ONE_TIME_PASSWORD,
      AuthErrorActions.INVALID_CREDENTIALS_AT_ONE_TIME_PASSWORD,
      // A new one-time password is had by the answer to the question, sent once more.
      ...IDENTITY_QUESTIONNAIRE_EXIT_ACTIONS,
      AuthErrorActions.USER_QUESTION_UNAVAILABLE,
    ]);
  }

  ionViewDidEnter(): void {
    this.authFacade.enterStep(this.step, LoginStatus.ONE_TIME_PASSWORD_REQUIRED);
  }

  protected submitForm(): void {
    this.facade.verifyOneTimePassword(this.buttonName);
  }

  /** The keyboard covers the button. */
  protected submitByKeyboard(): void {
    blurActiveElement();
    if (!this.loadingService.isLoading) {
      this.submitForm();
    }
  }

  protected sendNewPassword(): void {
    this.questionnaireFacade.verifyIdentityQuestionnaire(null, undefined, true);
  }

  protected requestLetter(): void {
    void this.authFacade.authNext(AuthStep.RESET_ACCOUNT);
  }
}
