import { MessageSeverity } from '@app/base/enums';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import { AuthStep } from '../flow/auth-step';
import { AuthResultCode, type LoginAnswer } from './login-answer';

/** What the button of a refused login's alert tells the page of the step. */
export const AuthErrorActions = {
  INVALID_CREDENTIALS: 'auth-invalid-credentials',
  INVALID_CREDENTIALS_AT_USER_IDENTIFICATION: 'auth-invalid-credentials-at-user-identification',
  INVALID_CREDENTIALS_AT_ONE_TIME_PASSWORD: 'auth-invalid-credentials-at-one-time-password',
  INVALID_CREDENTIALS_AT_IDENTITY_QUESTIONNAIRE: 'auth-invalid-credentials-at-identity-questionnaire',
  ACCOUNT_LOCKED: 'auth-account-locked',
  ACCOUNT_LOCKED_AT_USER_IDENTIFICATION: 'auth-account-locked-at-user-identification',
  ACCOUNT_LOCKED_AT_ONE_TIME_PASSWORD: 'auth-account-locked-at-one-time-password',
  BIOMETRIC_DISABLED: 'auth-biometric-disabled',
  SET_PASSWORD_VIOLATION: 'auth-set-password-violation',
  NOT_AUTHENTICATED: 'auth-not-authenticated',
  RELOAD_APP: 'auth-reload-app',
  MAX_ATTEMPT_FOR_IDENTITY_QUESTION: 'auth-max-attempt-for-identity-question',
  USER_QUESTION_UNAVAILABLE: 'auth-user-question-unavailable',
} as const;

export const IDENTITY_QUESTIONNAIRE_EXIT_ACTIONS: readonly string[] = [
  AuthErrorActions.INVALID_CREDENTIALS_AT_IDENTITY_QUESTIONNAIRE,
  AuthErrorActions.MAX_ATTEMPT_FOR_IDENTITY_QUESTION,
  AuthErrorActions.ACCOUNT_LOCKED,
];

export type AuthErrorAlert = AlertConfig & { id: 'auth-error'; headerNlsKey: string; subheader: string };

type Button = [textKey: string, action: string];

const ok = 'global.button.Ok';
const tryAgain = 'login.button.TryAgain';
const returnToLogin = 'login.button.ReturnToLogin';
const twoFaDismiss: Button = [ok, 'two-fa-dismiss'];

function alert(header: string, text: string, [textKey, action]: Button = [ok, 'dismiss']): AuthErrorAlert {
  return {
    id: 'auth-error',
    headerNlsKey: header,
    subheader: text,
    actions: [{ textKey, action }],
    alertLevel: MessageSeverity.ERROR,
  };
}

function sessionExpired(action: string): AuthErrorAlert {
  return alert('login.title.SessionExpired', 'login.error.SessionExpired', [ok, action]);
}

function refusedCredentials(source?: AuthStep): AuthErrorAlert {
  const title = 'login.title.InvalidCredentials';
  switch (source) {
    case AuthStep.ONE_TIME_PASSWORD:
      return sessionExpired(AuthErrorActions.INVALID_CREDENTIALS_AT_ONE_TIME_PASSWORD);
    case AuthStep.IDENTITY_QUESTIONNAIRE:
      return sessionExpired(AuthErrorActions.INVALID_CREDENTIALS_AT_IDENTITY_QUESTIONNAIRE);
    case AuthStep.USER_IDENTIFICATION:
      return alert(title, 'login.error.UserNotIdentified', [
        ok,
        AuthErrorActions.INVALID_CREDENTIALS_AT_USER_IDENTIFICATION,
      ]);
    default:
      return alert(title, 'login.error.InvalidCredentials', [tryAgain, AuthErrorActions.INVALID_CREDENTIALS]);
  }
}

function lockedAccount(source?: AuthStep): AuthErrorAlert {
  const title = 'login.title.AccountLocked';
  const text = 'login.error.AccountLocked';
  switch (source) {
    case AuthStep.SECURITY_CODE:
    case AuthStep.IDENTITY_QUESTIONNAIRE:
      return alert(title, text, [returnToLogin, AuthErrorActions.ACCOUNT_LOCKED]);
    case AuthStep.ONE_TIME_PASSWORD:
      return alert('login.title.AccountLockedAtOneTimePassword', 'login.error.AccountLockedAtOneTimePassword', [
        returnToLogin,
        AuthErrorActions.ACCOUNT_LOCKED_AT_ONE_TIME_PASSWORD,
      ]);
    case AuthStep.USER_IDENTIFICATION:
      return alert(title, text, [ok, AuthErrorActions.ACCOUNT_LOCKED_AT_USER_IDENTIFICATION]);
    default:
      return alert(title, text, [ok, AuthErrorActions.ACCOUNT_LOCKED]);
  }
}

const code = AuthResultCode;
const expiredCode = 'twoStepVerification.title.ExpiredCode';
const genericHeader = 'global.error.GenericAlertHeader';
const askByPhone = 'login.title.ContactUsModal';
const noMoreAttempts = 'login.error.MaxAttemptForIdentityQuestion';

/** The first entry whose codes are all in the answer decides. */
const alertsByCodes: [AuthResultCode[], (source?: AuthStep) => AuthErrorAlert][] = [
  [
    [code.POLICY_VIOLATED],
    () =>
      alert('login.title.SetPasswordPolicyViolation', 'login.error.SetPasswordPolicyViolation', [
        tryAgain,
        AuthErrorActions.SET_PASSWORD_VIOLATION,
      ]),
  ],
  [
    [code.AUTHENTICATION_FAILED, code.INVALID_FPC],
    () =>
      alert('login.title.BiometricDisabled', 'login.text.InvalidBiometric', [ok, AuthErrorActions.BIOMETRIC_DISABLED]),
  ],
  [[code.LOGIN_FAILED], refusedCredentials],
  [[code.AUTHENTICATION_FAILED], refusedCredentials],
  [[code.ACCOUNT_TEMP_LOCKED], lockedAccount],
  [
    [code.NOT_AUTHENTICATED],
    () =>
      alert('login.title.NotAuthenticated', 'login.error.NotAuthenticated', [ok, AuthErrorActions.NOT_AUTHENTICATED]),
  ],
  [
    [code.SMS_CODE_INPUT_REQUIRED, code.MTAN_OUTDATED, code.TOO_MANY_SMS_SENT],
    () => alert(expiredCode, 'twoStepVerification.error.ExpiredCodeBlocking', [ok, AuthErrorActions.RELOAD_APP]),
  ],
  [
    [code.SMS_CODE_INPUT_REQUIRED, code.MTAN_OUTDATED],
    () =>
      alert(expiredCode, 'twoStepVerification.error.ExpiredCode', [
        'twoStepVerification.button.SendCode',
        'two-fa-request-new-code',
      ]),
  ],
  [
    [code.TOO_MANY_SMS_SENT],
    () => alert(genericHeader, 'twoStepVerification.warning.CodeRequestLimit', [ok, AuthErrorActions.RELOAD_APP]),
  ],
  [
    [code.SMS_CODE_INPUT_REQUIRED, code.MTAN_WRONG_CODE],
    () => alert('global.error.AlertInvalidInputHeader', 'twoStepVerification.error.WrongCode', twoFaDismiss),
  ],
  [[code.SMS_SEND_ERROR], () => alert(genericHeader, 'twoStepVerification.error.CodeNotSent', twoFaDismiss)],
  [
    [code.QUESTION, code.USER_ANSWER_RETRY],
    () => alert('login.title.InvalidCredentials', 'login.error.UserNotIdentified'),
  ],
  [
    [code.USER_ANSWER_FAILED],
    () => alert(askByPhone, noMoreAttempts, [returnToLogin, AuthErrorActions.MAX_ATTEMPT_FOR_IDENTITY_QUESTION]),
  ],
  [
    [code.USER_QUESTION_UNAVAILABLE],
    () => alert(askByPhone, noMoreAttempts, [returnToLogin, AuthErrorActions.USER_QUESTION_UNAVAILABLE]),
  ],
  [
    [code.EMAIL_CODE_INPUT_REQUIRED, code.MTAN_WRONG_CODE],
    () => alert('login.title.WrongOneTimePassword', 'login.text.WrongOneTimePassword'),
  ],
  [
    [code.EMAIL_CODE_INPUT_REQUIRED, code.MTAN_OUTDATED],
    () => alert(expiredCode, 'twoStepVerification.error.ExpiredCode'),
  ],
  [
    [code.PASSWORD_LETTER_ALREADY_REQUESTED],
    () => alert('login.title.PleaseBearWithUsModal', 'twoStepVerification.error.PasswordLetterRequested'),
  ],
  [[code.UNEXPECTED_ERROR], () => alert(genericHeader, 'global.error.ApplicationError')],
];

/** The alert that tells the participant why the login server refused; none for an answer that refuses nothing. */
export function toAuthErrorAlert(
  answer: LoginAnswer | null | undefined,
  source?: AuthStep,
): AuthErrorAlert | undefined {
  const codes = new Set(answer?.auth?.map(({ value }) => value));
  const found = alertsByCodes.find(([wanted]) => wanted.every((value) => codes.has(value)));
  return found?.[1](source);
}
