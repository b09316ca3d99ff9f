import type { ValidatorFn } from '@angular/forms';
import { FormValidators } from '../model';

/** What a new password must hold, wherever one is chosen. */
export const newPasswordValidators: readonly ValidatorFn[] = [
  FormValidators.minLength(7),
  FormValidators.hasUpperCase(1),
  FormValidators.hasDigit(1),
  FormValidators.hasLowerCase(1),
];

/** For the form: the repeated password is the same, and until then a beginning of it. */
export function repeatedPasswordValidators(password: string, confirmation: string): ValidatorFn[] {
  return [FormValidators.mustMatch(password, confirmation), FormValidators.mustStartWith(password, confirmation)];
}
