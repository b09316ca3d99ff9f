import type { Participant } from '../participants/participants.ts';
import type { Call } from '../services.ts';
import { authenticatorStatus, requestInAuthenticator } from '../two-fa/authenticator.ts';
import { type LoginAnswer, results } from './login-answer.ts';

/** Three requests: a link for the chosen phone, the state of its approval, and the login itself. */
export function confirmInAuthenticatorApp(
  { visitor, body }: Call<Record<string, unknown>>,
  participant: Participant | null,
): LoginAnswer {
  if (!participant || participant.loginRoad !== 'authenticator-app') {
    return results('NOT_AUTHENTICATED');
  }
  const stillRequired = results('ACCESS_APP_AUTHENTICATION_REQUIRED');
  if ('dispatchTargetId' in body) {
    const response = requestInAuthenticator(visitor);
    return { ...stillRequired, accessApp: { dispatcherInformation: { response }, sessionId: 'login-1' } };
  }
  if ('fidoUafSessionId' in body) {
    return { ...stillRequired, accessApp: authenticatorStatus(visitor) };
  }
  if (visitor.authenticatorAnswer !== 'approved') {
    return stillRequired;
  }
  visitor.signIn(participant);
  return {};
}
