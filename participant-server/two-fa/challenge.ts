import { message, Refusal } from '../answers.ts';
import type { Participant } from '../participants/participants.ts';
import type { Session } from '../visitors.ts';

export const authenticatorPhones = [{ id: 'phone-1', name: 'iPhone of Elin' }];

/** Keeps the call until the participant has confirmed it with a second factor. */
export function demandSecondFactor(session: Session, challengedCall: () => unknown): Refusal {
  const { twoFa, phoneNumber } = session.participant;
  session.challengedCall = challengedCall;
  const channels = twoFa.activeChannels.length > 0 ? twoFa.activeChannels : ['SMS'];
  return new Refusal(403, {
    $type: 'TwoFaRequiredError',
    errorCode: 'TWO_FA_REQUIRED',
    messages: [message('Please confirm this with a security code.')],
    data: {
      channel: channels[0],
      activeChannels: channels,
      supportedChannels: channels,
      phoneNumber: { $type: 'AnonymizableOfString', value: phoneNumber, displayValue: `••• ${phoneNumber.slice(-2)}` },
      codeExpiryInMin: 5,
      accessApp: accessAppOf(session.participant),
    },
  });
}

/** The phones bound to the authenticator app, with a request that waits on them. */
export function accessAppOf({ twoFa }: Participant): unknown {
  return twoFa.activeChannels.includes('ACCESS_APP')
    ? {
        dispatchTargets: authenticatorPhones,
        sessionId: 'challenge-1',
        deepLink: 'talvoraccess://x-callback-url/authenticate?dispatchTokenResponse=demo-token',
      }
    : null;
}
