import { UpdateFormValue } from '@ngxs/form-plugin';
import { ONE_TIME_PASSWORD_FORM } from '../one-time-password/one-time-password.state';
import { PASSWORD_FORM } from '../login-state.types';
import { RECOVER_PASSWORD_FORM } from '../recover-password/recover-password.state';

/** Empties every field of the login in which a password was typed. */
export function forgetPasswords(): UpdateFormValue[] {
  return [
    new UpdateFormValue({ path: PASSWORD_FORM, value: { password: '' } }),
    new UpdateFormValue({ path: ONE_TIME_PASSWORD_FORM, value: { oneTimePassword: '' } }),
    new UpdateFormValue({ path: RECOVER_PASSWORD_FORM, value: { password: '', confirmPassword: '' } }),
  ];
}
