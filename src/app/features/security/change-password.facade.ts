import { inject, Injectable, signal } from '@angular/core';
import { FormControl, FormGroup, Validators } from '@angular/forms';
import { Actions, createModelSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { finalize } from 'rxjs';
import { KeyboardState } from '@app/device/keyboard/keyboard.state';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { AuthState } from '@app/store/auth/auth.state';
import { ChangePasswordChangePassword } from '@app/store/change-password/change-password.actions';
import { FieldFormControl } from '@app/shared/forms/model';
import { newPasswordValidators, repeatedPasswordValidators } from '@app/shared/forms/password/password-validators';

const getViewState = createModelSelector({ isBiometricEnabled: AuthState.isBiometricEnabled });

@Injectable({ providedIn: 'root' })
export class ChangePasswordFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly keyboardIsOpen$ = this.store.select(KeyboardState.isOpen);
  readonly successOfChangePassword$ = inject(Actions).pipe(ofActionSuccessful(ChangePasswordChangePassword));
  /** Also from a sheet that was closed since: another password typed meanwhile would be taken for the one that was set. */
  readonly isSending = signal(false);
  readonly form = new FormGroup(
    {
      oldPassword: new FieldFormControl<string>('', 'oldPassword', 'personalData.label.OldPassword', {
        validators: Validators.required,
      }),
      newPassword: new FieldFormControl<string>('', 'newPassword', 'personalData.label.NewPassword', {
        validators: [...newPasswordValidators],
      }),
      confirmPassword: new FormControl(''),
    },
    repeatedPasswordValidators('newPassword', 'confirmPassword'),
  );

  submitForm(target: string): void {
    this.isSending.set(true);
    this.loadingService
      .dispatch(new ChangePasswordChangePassword(), { target })
      .pipe(finalize(() => this.isSending.set(false)))
      .subscribe({ error: () => undefined });
  }

  /** What was typed last reaches the store with it. */
  updateValidation(): void {
    this.store.dispatch(new FormUpdateFormValidation());
  }

  resetForm(): void {
    this.form.reset({ oldPassword: '', newPassword: '', confirmPassword: '' });
  }
}
