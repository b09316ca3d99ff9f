import { demoCode } from '../participants/people.ts';
import type { Participant } from '../participants/participants.ts';
import type { Call } from '../services.ts';
import type { Visitor } from '../visitors.ts';
import { type LoginAnswer, results } from './login-answer.ts';

const question = {
  $type: 'FieldOfText',
  name: 'placeOfBirth',
  label: 'Where were you born?',
  description: 'Enter the town as it stands in your passport.',
  visible: true,
  mandatory: true,
  input: true,
  value: null,
};
const mostWrongAnswers = 3;

/** Who has no password shows who they are: by e-mail address, a question and a code that comes by e-mail. */
export function identify(call: Call<Record<string, unknown>>, participant: Participant | null): LoginAnswer {
  const { visitor, body, query } = call;
  if (!participant) {
    return results('AUTHENTICATION_FAILED');
  }
  if (body['result'] === 'activatePhone') {
    participant.hasPhoneCandidate = false;
    return letChoosePassword(visitor);
  }
  if (body['result'] === 'verify') {
    if (body['otpCode'] !== demoCode) {
      return results('EMAIL_CODE_INPUT_REQUIRED', 'MTAN_WRONG_CODE');
    }
    const phone = { name: 'mobile', value: participant.phoneNumber };
    return participant.hasPhoneCandidate
      ? results('TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED', phone)
      : letChoosePassword(visitor);
  }
  if (participant.loginRoad === 'locked') {
    return results('ACCOUNT_TEMP_LOCKED');
  }
  if (body['email'] !== participant.email) {
    return results('AUTHENTICATION_FAILED');
  }
  if (participant.hasNoIdentityQuestion) {
    return results('USER_QUESTION_UNAVAILABLE');
  }
  const asked = { name: 'question', value: 'QUESTION', label: JSON.stringify(question) };
  if (query.has('language')) {
    return results(asked);
  }
  if (String(body['userAnswer']).toLowerCase() === participant.identityAnswer.toLowerCase()) {
    visitor.wrongIdentityAnswers = 0;
    return results('EMAIL_CODE_INPUT_REQUIRED');
  }
  visitor.wrongIdentityAnswers++;
  return visitor.wrongIdentityAnswers < mostWrongAnswers
    ? results(asked, 'USER_ANSWER_RETRY')
    : results('USER_ANSWER_FAILED');
}

function letChoosePassword(visitor: Visitor): LoginAnswer {
  visitor.mayChoosePassword = true;
  return results('NEEDS_NEW_PASSWORD');
}
