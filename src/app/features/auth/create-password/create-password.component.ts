/*
 * Takes a new password and its confirmation, and submits them for one of two steps that share this
 * page. The url decides the step once, and the step then decides the login status and what is sent
 * to the store. The form belongs to a facade that outlives the page, so it is emptied each time
 * the page is about to enter. A submission passes validation and a check for running work before
 * loading starts, and loading ends on navigation, on failure, or by hand when no other step
 * follows.
 */
import { ChangeDetectionStrategy, Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { ActivatedRoute } from '@angular/router';
import { TranslatePipe } from '@ngx-translate/core';
import { map } from 'rxjs';
import { ButtonState } from '@app/base/enums/button';
import { blurActiveElement } from '@app/base/helpers';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { FlowExit, FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthFacade } from '@app/store/auth/auth.facade';
import { AuthStep } from '@app/store/auth/flow/auth-step';
import { AuthErrorActions } from '@app/store/auth/login/auth-error-alert';
import { RecoverPasswordRecoverPassword } from '@app/store/auth/recover-password/recover-password.actions';
import { RECOVER_PASSWORD_FORM } from '@app/store/auth/recover-password/recover-password.state';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { isFormValid } from '@app/shared/forms/model';
import { PasswordMatchComponent } from '@app/shared/forms/password/password-match.component';
import { PasswordRulesComponent } from '@app/shared/forms/password/password-rules.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { LoadableDirective } from '@app/shared/page/button/loadable.directive';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { AuthStartFromBeginComponent } from '../start-from-begin/auth-start-from-begin.component';
import { followAnswers } from '../step-alerts';
import { SetPasswordFacade } from './set-password.facade';

/** Where a participant whose password has expired, or is forgotten, chooses a new one and is logged in with it. */
@Component({
  selector: 'tlm-create-password',
  imports: [
    AuthStartFromBeginComponent,
    ButtonComponent,
    FlowStepComponent,
    InputComponent,
    LoadableDirective,
    PasswordMatchComponent,
    PasswordRulesComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './create-password.component.html',
  styles: `
    tlm-button {
      --button-margin: 24px 8px;
    }
  `,
})
export class CreatePasswordComponent {
  /**
   * Only the SET_PASSWORD path gives false; any other first segment counts as forgotten and leads
   * to RECOVER_PASSWORD. The snapshot is read once, so an instance keeps its step for life, and it
   * needs at least one url segment.
   */
  protected readonly isForgotten = inject(ActivatedRoute).snapshot.url[0].path !== AuthStep.SET_PASSWORD;
  protected readonly step = this.isForgotten ? AuthStep.RECOVER_PASSWORD : AuthStep.SET_PASSWORD;
  protected readonly formPath = RECOVER_PASSWORD_FORM;
  protected readonly buttonName = 'set-password-button';
  protected readonly isPasswordShown = signal(false);
  protected readonly isConfirmationShown = signal(false);

  private readonly facade = inject(SetPasswordFacade);
  private readonly authFacade = inject(AuthFacade);
  private readonly loadingService = inject(LoadingService);

  protected readonly form = this.facade.form;
  /**
   * The signal is undefined until the form first changes, so the button starts disabled. Angular
   * updates the validity of a group before it emits the value, so form.valid already fits the new
   * value. A password without a confirmation gives false; two entries that pass all validators
   * give true.
   */
  private readonly isComplete = toSignal(
    this.form.valueChanges.pipe(map(({ confirmPassword }) => this.form.valid && !!confirmPassword)),
  );
  protected readonly buttonState = computed(() => (this.isComplete() ? ButtonState.ENABLED : ButtonState.DISABLED));

  constructor() {
    // After a SET_PASSWORD_VIOLATION answer both fields are emptied, so the rejected password has
    // to be replaced and not just sent again.
    followAnswers(this.step, this.facade.lastAlert$, (action) => {
      if (action === AuthErrorActions.SET_PASSWORD_VIOLATION) {
        this.facade.resetForm();
      }
    });
  }

  /**
   * Runs before the page is shown, so what was typed on an earlier visit, or for the other step,
   * does not appear.
   */
  ionViewWillEnter(): void {
    this.facade.resetForm();
  }

  ionViewDidEnter(): void {
    // The status must match the step chosen from the same flag: RECOVER_PASSWORD goes with the
    // forgotten case and NEW_PASSWORD_REQUIRED with the other.
    const status = this.isForgotten ? LoginStatus.RECOVER_PASSWORD : LoginStatus.NEW_PASSWORD_REQUIRED;
    this.authFacade.enterStep(this.step, status);
  }

  protected submitForm(): void {
    blurActiveElement();
    this.facade.updateValidation();
    // The validation update comes first, so the form is judged afterwards. The second condition
    // stops a repeated submission, for instance a second click while the first request is still
    // running.
    if (!isFormValid(this.form) || this.loadingService.isLoading) {
      return;
    }
    // Set up before the dispatch, so that no navigation or failure is missed. The target is the
    // name of the submit button.
    this.loadingService.startLoading({
      target: this.buttonName,
      untilAny: [FlowNavigateForward, FlowExit],
      untilAnyFails: [RecoverPasswordRecoverPassword],
    });
    // Only a success gets here. If the flow is already leading to another step, loading is left on
    // until FlowNavigateForward or FlowExit ends it.
    this.facade.submitForm(this.step).subscribe(() => {
      // An answer that asks for nothing new opens no page, and the participant must be able to go on.
      if (!this.authFacade.leadsAwayFrom(this.step)) {
        this.loadingService.stopLoading();
      }
    });
  }
}
