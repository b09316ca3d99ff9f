import { randomUUID } from 'node:crypto';
import { invalidRequest, message, redirect } from '../answers.ts';
import { demoCode, expiredCode, letterPassword } from '../participants/people.ts';
import type { Participant } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import { authenticatorPhonesOf } from '../two-fa/authenticator.ts';
import { confirmInAuthenticatorApp } from './authenticator-app.ts';
import { type LoginAnswer, results } from './login-answer.ts';
import { identify } from './password-recovery.ts';

type LoginRequest = Record<string, string | null | undefined>;

interface PasswordChange {
  oldPassword: string;
  newPassword: string;
}

const open = { reach: 'open' } as const;
const mostCodes = 3;

/** The login server: every answer holds the codes from which the client takes its next step. */
export function register(services: Services): void {
  services.post<LoginRequest>('mobile', '', verifyUserOrLogin, open);
  services.post<LoginRequest>('mobile', 'twoFactorChannel', checkSecurityCode, open);
  services.post<LoginRequest>('mobile', 'recoverPw', recoverPassword, { ...open, dateTexts: ['userAnswer'] });
  services.post<LoginRequest>('mobile', 'changePw', changePassword, open);
  services.post<LoginRequest>('mobile', 'forgotPw', sendLetter, { ...open, dateTexts: ['userAnswer'] });
  services.post<LoginRequest>('mobile', 'requestPwdl', sendLetter, open);
  services.post('authentication', 'passwordLetter', requestLetter);
  services.post<PasswordChange>('authentication', 'passwordChange', changeOwnPassword, {
    types: ['ChangePasswordRequest'],
  });
  services.get('mobile', '', logout, open);
  services.get('participant', 'logout', logout, open);
}

function verifyUserOrLogin(call: Call<LoginRequest>): unknown {
  const { visitor, body } = call;
  if ('accessAppInstalled' in body) {
    visitor.loginUserId = body['isiwebuserid'] ?? null;
    const participant = whoLogsIn(call);
    if (participant?.isServedElsewhere && !call.isAtSecondDataCenter) {
      return redirect(`${call.origin}/emea.TalvorPlusParticipant2/mobile/?login`);
    }
    return results(participant?.loginRoad === 'first-time' ? 'PASSWORD_MISSING' : 'PASSWORD_REQUIRED');
  }
  if ('isiwebuserid' in body) {
    visitor.loginUserId = body['isiwebuserid'] ?? null;
    return login(call);
  }
  return confirmInAuthenticatorApp(call, whoLogsIn(call));
}

function login(call: Call<LoginRequest>): LoginAnswer {
  const participant = whoLogsIn(call);
  const { isiwebpasswd: password, fpc } = call.body;
  if (fpc && fpc !== participant?.fpc) {
    return results('AUTHENTICATION_FAILED', 'INVALID_FPC');
  }
  if (!participant || (!fpc && password !== participant.password)) {
    return results('AUTHENTICATION_FAILED');
  }
  const { activeChannels } = participant.twoFa;
  switch (participant.loginRoad) {
    case 'locked':
      return results('ACCOUNT_TEMP_LOCKED');
    case 'new-password':
      return results('NEEDS_NEW_PASSWORD');
    case 'password-letter':
      return results('2FA_NOT_ENABLED');
    case 'security-code':
      call.visitor.sentCodes = 1;
      return { ...results('SMS_CODE_INPUT_REQUIRED', phoneOf(participant)), activeChannels };
    case 'authenticator-app':
      return {
        ...results('ACCESS_APP_AUTHENTICATION_REQUIRED', phoneOf(participant)),
        activeChannels,
        accessApp: { dispatchTargets: authenticatorPhonesOf(participant) },
      };
    default:
      return signIn(call, participant);
  }
}

function checkSecurityCode(call: Call<LoginRequest>): LoginAnswer {
  const { visitor } = call;
  const participant = whoLogsIn(call);
  const { result, otpCode, newpassword } = call.body;
  if (!participant || (newpassword && !visitor.mayChoosePassword)) {
    return results('NOT_AUTHENTICATED');
  }
  if (newpassword) {
    return setPassword(participant, newpassword) ?? signIn(call, participant);
  }
  if (result === 'newcode') {
    visitor.sentCodes++;
    const refusal = visitor.sentCodes > mostCodes ? ['TOO_MANY_SMS_SENT'] : [];
    return results('SMS_CODE_INPUT_REQUIRED', phoneOf(participant), ...refusal);
  }
  if (otpCode === demoCode) {
    return signIn(call, participant);
  }
  return results('SMS_CODE_INPUT_REQUIRED', otpCode === expiredCode ? 'MTAN_OUTDATED' : 'MTAN_WRONG_CODE');
}

function recoverPassword(call: Call<LoginRequest>): unknown {
  const participant = whoLogsIn(call);
  const isForAuthenticatorApp = 'dispatchTargetId' in call.body || 'fidoUafSessionId' in call.body;
  return isForAuthenticatorApp || Object.keys(call.body).length === 1
    ? confirmInAuthenticatorApp(call, participant)
    : identify(call, participant);
}

function changePassword(call: Call<LoginRequest>): LoginAnswer {
  const participant = whoLogsIn(call);
  const hasPassword = participant?.loginRoad !== 'first-time';
  if (!participant || (hasPassword && call.body['isiwebpasswd'] !== participant.password)) {
    return results('AUTHENTICATION_FAILED');
  }
  return setPassword(participant, call.body['isiwebnewpwd'] ?? '') ?? {};
}

function sendLetter(call: Call<LoginRequest>): LoginAnswer {
  const participant = whoLogsIn(call);
  switch (participant?.passwordLetter) {
    case 'possible':
      replacePasswordByLetter(participant);
      return {};
    case 'requested':
      return results('PASSWORD_LETTER_ALREADY_REQUESTED');
    default:
      return results('FAILED_TO_GET_PASSWORD_LETTER');
  }
}

function requestLetter({ participant }: Call): void {
  replacePasswordByLetter(participant);
}

/** The account opens again with the password that stands in the letter, and then asks for a new one. */
function replacePasswordByLetter(participant: Participant): void {
  participant.password = letterPassword;
  participant.passwordLetter = 'requested';
  participant.loginRoad = 'new-password';
}

function changeOwnPassword({ participant, body }: Call<PasswordChange>): unknown {
  if (body.oldPassword !== participant.password) {
    throw invalidRequest(message('This is not your current password.', 'oldPassword'));
  }
  if (setPassword(participant, body.newPassword)) {
    throw invalidRequest(message('Choose a password that is new and has at least 8 characters.', 'newPassword'));
  }
  participant.fpc = `recognised-${randomUUID()}`;
  return { fpc: participant.fpc };
}

function logout({ visitor }: Call<undefined>): void {
  visitor.session = null;
}

function signIn(call: Call<LoginRequest>, participant: Participant): LoginAnswer {
  call.visitor.signIn(participant);
  return { activeChannels: participant.twoFa.activeChannels };
}

/** Gives the refusal, if any. */
function setPassword(participant: Participant, password: string): LoginAnswer | null {
  // The page can check everything else.
  const isEasyToGuess = /password/i.test(password);
  if (isEasyToGuess || password === participant.password) {
    return results('POLICY_VIOLATED');
  }
  participant.password = password;
  participant.passwordLetter = 'possible';
  participant.loginRoad = 'in';
  return null;
}

function whoLogsIn({ visitor }: Call<LoginRequest>): Participant | null {
  return visitor.loginUserId === null ? null : visitor.participant(visitor.loginUserId);
}

function phoneOf(participant: Participant): { name: string; value: string } {
  return { name: 'mobile', value: participant.phoneNumber };
}
