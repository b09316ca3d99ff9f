/*
 * Holds the form for a new password and sends it by way of the store. The service lives as long as
 * the app, so the form and its contents survive the page, and callers have to reset it between
 * visits.
 */
import { inject, Injectable } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import type { AuthStep } from '@app/store/auth/flow/auth-step';
import { RecoverPasswordRecoverPassword } from '@app/store/auth/recover-password/recover-password.actions';
import { FieldFormControl } from '@app/shared/forms/model';
import { newPasswordValidators, repeatedPasswordValidators } from '@app/shared/forms/password/password-validators';

@Injectable({ providedIn: 'root' })
export class SetPasswordFacade {
  private readonly store = inject(Store);

  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  /**
   * Rules for one field sit on its control, while the comparison of the two sits on the group,
   * which alone sees both. That validator finds the controls by name, so the strings must match
   * the keys above.
   */
  readonly form = new FormGroup(
    {
      password: new FieldFormControl<string>('', 'password', 'login.label.Password', {
        validators: [Validators.required, ...newPasswordValidators],
      }),
      confirmPassword: new FormControl('', Validators.required),
    },
    repeatedPasswordValidators('password', 'confirmPassword'),
  );

  submitForm(step: AuthStep): Observable<void> {
    // Only the step is passed; the password is not an argument of the action.
    return this.store.dispatch(new RecoverPasswordRecoverPassword(step));
  }

  /** What was typed last reaches the store with it. */
  updateValidation(): void {
    this.store.dispatch(new FormUpdateFormValidation());
  }

  resetForm(): void {
    // Resets to empty strings, as a plain reset would set the controls to null. The change is
    // emitted too, which makes the page disable its button again.
    this.form.reset({ password: '', confirmPassword: '' });
  }
}
