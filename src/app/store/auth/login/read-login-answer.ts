import { ErrorCode, MessageSeverity } from '@app/base/enums';
import { LoginStatus } from '@app/server/actions/auth.actions';
import { createServerError, type ServerError } from '@app/server/web-api/server-exception';
import { AuthEntryName, AuthResultCode, type LoginAnswer } from './login-answer';

type MaybeAnswer = LoginAnswer | null | undefined;

/** The first code that an answer holds decides. */
const statusByCode: [AuthResultCode, LoginStatus][] = [
  [AuthResultCode.EMAIL_CODE_INPUT_REQUIRED, LoginStatus.ONE_TIME_PASSWORD_REQUIRED],
  [AuthResultCode.TWOFA_NOT_ENABLED, LoginStatus.REQUEST_PASSWORD_LETTER],
  [AuthResultCode.TWOFA_REC_FAILED_MISSING_MOBILE_NUMBER, LoginStatus.REQUEST_PASSWORD_LETTER],
  [AuthResultCode.ACCESS_APP_AUTHENTICATION_REQUIRED, LoginStatus.ACCESS_APP_AUTHENTICATION_REQUIRED],
  [AuthResultCode.SMS_CODE_INPUT_REQUIRED, LoginStatus.TWO_FACTOR_AUTHENTICATION_REQUIRED],
  [AuthResultCode.NEEDS_NEW_PASSWORD, LoginStatus.NEW_PASSWORD_REQUIRED],
  [AuthResultCode.QUESTION, LoginStatus.IDENTITY_QUESTIONNAIRE_REQUIRED],
  [AuthResultCode.PASSWORD_MISSING, LoginStatus.PASSWORD_MISSING],
  [AuthResultCode.PASSWORD_REQUIRED, LoginStatus.PASSWORD_REQUIRED],
  [AuthResultCode.TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED, LoginStatus.TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED],
];

/** Without result codes the participant is signed in; an empty list of them means the opposite. */
export function toLoginStatus(answer: MaybeAnswer): LoginStatus {
  if (!answer) {
    return LoginStatus.NOT_AUTHENTICATED;
  }
  if (!answer.auth) {
    return LoginStatus.AUTHENTICATED;
  }
  return statusByCode.find(([code]) => findAuthResultCode(answer, code))?.[1] ?? LoginStatus.NOT_AUTHENTICATED;
}

export function findAuthResultCode(answer: MaybeAnswer, code: AuthResultCode): AuthResultCode | undefined {
  return answer?.auth?.some(({ value }) => value === code) ? code : undefined;
}

export function hasTooManySmsSent(answer: MaybeAnswer): boolean {
  return !!findAuthResultCode(answer, AuthResultCode.TOO_MANY_SMS_SENT);
}

/** The security phone that the answer names. */
export function getAuthPhoneNumber(answer: MaybeAnswer): string | undefined {
  return answer?.auth?.find(({ name }) => name === AuthEntryName.MOBILE)?.value;
}

/** A password letter that could not be sent comes as an ordinary answer; the participant must hear of it as a failure. */
export function toPasswordLetterFailure(answer: MaybeAnswer): ServerError | undefined {
  if (!findAuthResultCode(answer, AuthResultCode.FAILED_TO_GET_PASSWORD_LETTER)) {
    return undefined;
  }
  const text = 'twoStepVerification.error.PasswordLetterRequestFailed';
  return createServerError({
    Message: text,
    StatusCode: 503,
    IsAuthentication: true,
    InnerException: {
      errorCode: ErrorCode.ACTION_BLOCKED,
      messages: [{ text, type: MessageSeverity.ERROR, field: null, fieldPath: null }],
    },
  });
}
