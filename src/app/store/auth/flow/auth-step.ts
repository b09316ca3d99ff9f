/** The login among the wizards, and the first part of its pages' addresses. */
export const authFlowName = 'auth';

/** The steps of the login; the names are also the last part of their pages' addresses. */
export enum AuthStep {
  FIRST_TIME_USER_IDENTIFICATION = 'first-time-user-identification',
  PRIVACY_POLICY = 'privacy-policy',
  USER_ID = 'user-id',
  PASSWORD = 'password',
  USER_IDENTIFICATION = 'user-identification',
  IDENTITY_QUESTIONNAIRE = 'identity-questionnaire',
  ONE_TIME_PASSWORD = 'one-time-password',
  ACCESS_APP = 'access-app',
  SECURITY_CODE = 'security-code',
  PASSWORD_LETTER = 'password-letter',
  RESET_ACCOUNT = 'reset-account',
  PASSWORD_LETTER_ACKNOWLEDGE = 'password-letter-acknowledge',
  SET_PASSWORD = 'set-password',
  RECOVER_PASSWORD = 'recover-password',
  NON_ELIGIBLE_USER = 'non-eligible-user',
  FORCED_UPGRADE = 'forced-upgrade',
  ENABLE_BIOMETRICS = 'enable-biometrics',
  SELECT_LANGUAGE = 'select-language',
  OUTAGE = 'outage',
  ACTIVATE_PHONE_NUMBER = 'activate-phone-number',
}
