import { UpdateFormDirty, UpdateFormValue } from '@ngxs/form-plugin';
import { ONE_TIME_PASSWORD_FORM } from '../one-time-password/one-time-password.state';
import { PASSWORD_FORM } from '../login-state.types';
import { RECOVER_PASSWORD_FORM } from '../recover-password/recover-password.state';

const emptyFields: [path: string, value: object][] = [
  [PASSWORD_FORM, { password: '' }],
  [ONE_TIME_PASSWORD_FORM, { oneTimePassword: '' }],
  [RECOVER_PASSWORD_FORM, { password: '', confirmPassword: '' }],
];

/** Empties every field of the login in which a password was typed. None counts as left empty by the participant. */
export function forgetPasswords(): object[] {
  return emptyFields.flatMap(([path, value]) => [
    new UpdateFormValue({ path, value }),
    new UpdateFormDirty({ path, dirty: false }),
  ]);
}
