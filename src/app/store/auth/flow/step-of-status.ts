import { LoginStatus } from '@app/server/actions/auth.actions';
import { AuthStep } from './auth-step';

/** The step that a login status asks for. A status that is not listed leaves the participant on the page. */
export const stepOfStatus: Partial<Record<LoginStatus, AuthStep>> = {
  [LoginStatus.BOOT_COMPLETE]: AuthStep.ENABLE_BIOMETRICS,
  [LoginStatus.FORCED_UPGRADE]: AuthStep.FORCED_UPGRADE,
  [LoginStatus.OUTAGE]: AuthStep.OUTAGE,
  [LoginStatus.NON_ELIGIBLE_USER]: AuthStep.NON_ELIGIBLE_USER,
  [LoginStatus.NEW_PASSWORD_REQUIRED]: AuthStep.SET_PASSWORD,
  [LoginStatus.RECOVER_PASSWORD]: AuthStep.RECOVER_PASSWORD,
  [LoginStatus.ACCESS_APP_AUTHENTICATION_REQUIRED]: AuthStep.ACCESS_APP,
  [LoginStatus.TWO_FACTOR_AUTHENTICATION_REQUIRED]: AuthStep.SECURITY_CODE,
  [LoginStatus.SUCCESSFULLY_REQUESTED_PASSWORD_LETTER]: AuthStep.PASSWORD_LETTER_ACKNOWLEDGE,
  [LoginStatus.ONE_TIME_PASSWORD_REQUIRED]: AuthStep.ONE_TIME_PASSWORD,
  [LoginStatus.REQUEST_PASSWORD_LETTER]: AuthStep.PASSWORD_LETTER,
  [LoginStatus.IDENTITY_QUESTIONNAIRE_REQUIRED]: AuthStep.IDENTITY_QUESTIONNAIRE,
  [LoginStatus.PASSWORD_MISSING]: AuthStep.FIRST_TIME_USER_IDENTIFICATION,
  [LoginStatus.PASSWORD_REQUIRED]: AuthStep.PASSWORD,
  [LoginStatus.USER_IDENTIFICATION_REQUIRED]: AuthStep.USER_IDENTIFICATION,
  [LoginStatus.TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED]: AuthStep.ACTIVATE_PHONE_NUMBER,
};
