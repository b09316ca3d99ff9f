import { LoginStatus } from '@app/server/actions/auth.actions';
import { AuthStep } from '../flow/auth-step';
import { toAuthErrorAlert } from './auth-error-alert';
import type { LoginAnswer } from './login-answer';
import { parseUserId } from './parse-user-id';
import { toLoginStatus, toPasswordLetterFailure } from './read-login-answer';

const answer = (...values: string[]): LoginAnswer => ({ auth: values.map((value) => ({ name: 'result', value })) });

it.each([
  [null, LoginStatus.NOT_AUTHENTICATED],
  [{}, LoginStatus.AUTHENTICATED],
  [answer(), LoginStatus.NOT_AUTHENTICATED],
  [answer('ENTER_OTP_CODE'), LoginStatus.NOT_AUTHENTICATED],
  [answer('SMS_CODE_INPUT_REQUIRED', 'EMAIL_CODE_INPUT_REQUIRED'), LoginStatus.ONE_TIME_PASSWORD_REQUIRED],
  [answer('SMS_CODE_INPUT_REQUIRED', '2FA_NOT_ENABLED'), LoginStatus.REQUEST_PASSWORD_LETTER],
  [answer('PASSWORD_REQUIRED'), LoginStatus.PASSWORD_REQUIRED],
])('%j means %s', (given, status) => expect(toLoginStatus(given)).toBe(status));

describe('a refused login', () => {
  const { ONE_TIME_PASSWORD, SECURITY_CODE, USER_IDENTIFICATION } = AuthStep;

  it.each<[string[], AuthStep | undefined, string | undefined, string?]>([
    [['PASSWORD_REQUIRED'], undefined, undefined],
    [['AUTHENTICATION_FAILED', 'INVALID_FPC'], undefined, 'auth-biometric-disabled'],
    [['ACCOUNT_TEMP_LOCKED', 'LOGIN_FAILED'], undefined, 'auth-invalid-credentials'],
    [['LOGIN_FAILED'], ONE_TIME_PASSWORD, 'auth-invalid-credentials-at-one-time-password', 'SessionExpired'],
    [['ACCOUNT_TEMP_LOCKED'], SECURITY_CODE, 'auth-account-locked', 'AccountLocked'],
    [['ACCOUNT_TEMP_LOCKED'], USER_IDENTIFICATION, 'auth-account-locked-at-user-identification'],
    [['NOT_AUTHENTICATED', 'SMS_CODE_INPUT_REQUIRED', 'MTAN_WRONG_CODE'], SECURITY_CODE, 'auth-not-authenticated'],
    [['SMS_CODE_INPUT_REQUIRED', 'MTAN_OUTDATED'], SECURITY_CODE, 'two-fa-request-new-code'],
    [['TOO_MANY_SMS_SENT', 'SMS_CODE_INPUT_REQUIRED', 'MTAN_OUTDATED'], SECURITY_CODE, 'auth-reload-app', 'Blocking'],
    [['EMAIL_CODE_INPUT_REQUIRED', 'MTAN_WRONG_CODE'], ONE_TIME_PASSWORD, 'dismiss', 'WrongOneTimePassword'],
    [['EMAIL_CODE_INPUT_REQUIRED', 'MTAN_OUTDATED'], ONE_TIME_PASSWORD, 'dismiss', 'ExpiredCode'],
    [['QUESTION', 'USER_ANSWER_RETRY'], undefined, 'dismiss', 'UserNotIdentified'],
  ])('%j at %s offers %s', (codes, source, action, text = '') => {
    const alert = toAuthErrorAlert(answer(...codes), source);
    expect(alert?.actions[0].action).toBe(action);
    expect(alert?.subheader ?? '').toContain(text);
  });

  it('tells of a letter that could not be sent', () => {
    expect(toPasswordLetterFailure(answer('FAILED_TO_GET_PASSWORD_LETTER'))?.Message).toContain('RequestFailed');
    expect(toPasswordLetterFailure({})).toBeUndefined();
  });
});

it.each([
  [' uat12345 ', '12345', 'UAT'],
  ['12345', '12345', null],
  ['abc12345', 'abc12345', null],
  ['UAT', 'UAT', 'UAT'],
  ['prod_cn7A', '7A', 'PROD_CN'],
  [undefined, '', null],
])('the input %s is the user %s of %s', (input, userId, environment) => {
  expect(parseUserId(input)).toEqual({ userId, environment });
});
