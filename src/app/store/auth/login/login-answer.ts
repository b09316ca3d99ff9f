import type { DispatchTarget } from '@app/server/actions/auth.actions';
import type { TwoFaChannel } from '@app/server/actions/two-fa.actions';

/** The codes by which the login server tells how a login stands. */
export enum AuthResultCode {
  LOGIN_FAILED = 'LOGIN_FAILED',
  INVALID_FPC = 'INVALID_FPC',
  AUTHENTICATION_FAILED = 'AUTHENTICATION_FAILED',
  ACCOUNT_TEMP_LOCKED = 'ACCOUNT_TEMP_LOCKED',
  NEEDS_NEW_PASSWORD = 'NEEDS_NEW_PASSWORD',
  UNEXPECTED_ERROR = 'UNEXPECTED_ERROR',
  EMAIL_CODE_INPUT_REQUIRED = 'EMAIL_CODE_INPUT_REQUIRED',
  TWOFA_NOT_ENABLED = '2FA_NOT_ENABLED',
  TWOFA_REC_FAILED_MISSING_MOBILE_NUMBER = '2FA_REC_FAILED_MISSING_MOBILE_NUMBER',
  SMS_CODE_INPUT_REQUIRED = 'SMS_CODE_INPUT_REQUIRED',
  ENTER_OTP_CODE = 'ENTER_OTP_CODE',
  NOT_AUTHENTICATED = 'NOT_AUTHENTICATED',
  MTAN_WRONG_CODE = 'MTAN_WRONG_CODE',
  MTAN_OUTDATED = 'MTAN_OUTDATED',
  TOO_MANY_SMS_SENT = 'TOO_MANY_SMS_SENT',
  PASSWORD_LETTER_ALREADY_REQUESTED = 'PASSWORD_LETTER_ALREADY_REQUESTED',
  FAILED_TO_GET_PASSWORD_LETTER = 'FAILED_TO_GET_PASSWORD_LETTER',
  SMS_SEND_ERROR = 'SMS_SEND_ERROR',
  POLICY_VIOLATED = 'POLICY_VIOLATED',
  QUESTION = 'QUESTION',
  USER_ANSWER_RETRY = 'USER_ANSWER_RETRY',
  USER_ANSWER_FAILED = 'USER_ANSWER_FAILED',
  USER_QUESTION_UNAVAILABLE = 'USER_QUESTION_UNAVAILABLE',
  PASSWORD_MISSING = 'PASSWORD_MISSING',
  PASSWORD_REQUIRED = 'PASSWORD_REQUIRED',
  TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED = 'TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED',
  ACCESS_APP_AUTHENTICATION_REQUIRED = 'ACCESS_APP_AUTHENTICATION_REQUIRED',
}

export enum AuthEntryName {
  /** The entry whose value is the security phone number. */
  MOBILE = 'mobile',
}

export interface AuthEntry {
  name: string;
  /** An `AuthResultCode`, or the phone number. */
  value: string;
  label?: string;
}

/** The authenticator app's part of a login answer. */
export interface AccessAppAnswer {
  dispatchTargets?: DispatchTarget[] | null;
  dispatcherInformation?: { response?: string };
  sessionId?: string;
  status?: string;
}

/** The answer of every call that is made before the participant is signed in. */
export interface LoginAnswer {
  /** Absent once the participant is authenticated. */
  auth?: AuthEntry[];
  accessApp?: AccessAppAnswer | null;
  activeChannels?: TwoFaChannel[] | null;
}

/** What the login server is asked to do; its controller is "mobile". */
export const AuthEndpointAction = {
  /** Of the controller "geoip". */
  GEO_IP: 'resolveIP',
  LOGIN: '?login&originator=mobile',
  LOGOUT: 'logout',
  CHANGE_PASSWORD: 'changePw?dummy=1',
  RECOVER_PASSWORD: 'recoverPw?login&originator=mobile',
  /** The language code follows. */
  RECOVER_PASSWORD_QUESTION: 'recoverPw?login&originator=mobile&language=',
  TWO_FACTOR_AUTHENTICATION: 'twoFactorChannel?login&originator=mobile',
  REQUEST_PASSWORD_LETTER: 'requestPwdl?login&originator=mobile',
  FORGOT_PASSWORD: 'forgotPw?login&originator=mobile',
} as const;

export const LOGIN_CONTROLLER = 'mobile';
