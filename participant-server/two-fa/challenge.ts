import { message, Refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Call } from '../services.ts';
import type { ChallengeOrder } from '../visitors.ts';
import { authenticatorPhonesOf, requestInAuthenticator } from './authenticator.ts';

/** Keeps the call until the participant has confirmed it with a second factor. A later call takes its place. */
export function demandSecondFactor(
  { session }: Call<never>,
  challengedCall: () => unknown,
  order: ChallengeOrder | true = true,
): Refusal {
  const { twoFa, phoneNumber } = session.participant;
  const { say } = displayTexts(session.participant);
  session.challengedCall = challengedCall;
  const { channels = twoFa.activeChannels, codeExpiryInMin = 5 } = order === true ? {} : order;
  const activeChannels = channels.length > 0 ? channels : ['SMS'];
  return new Refusal(403, {
    $type: 'TwoFaRequiredError',
    errorCode: 'TWO_FA_REQUIRED',
    messages: [
      message(say('Please confirm this with a security code.', 'Bitte bestätigen Sie dies mit einem Sicherheitscode.')),
    ],
    data: {
      channel: activeChannels[0],
      activeChannels,
      supportedChannels: activeChannels,
      phoneNumber: {
        $type: 'AnonymizableOfString',
        value: phoneNumber,
        displayValue: `•••\u00a0${phoneNumber.slice(-2)}`,
      },
      codeExpiryInMin,
      accessApp: activeChannels.includes('ACCESS_APP')
        ? { dispatchTargets: authenticatorPhonesOf(session.participant) }
        : null,
    },
  });
}

/** The phones bound to the authenticator app, with a new request that waits on them. */
export function accessAppOf({ visitor, participant }: Call<never>): unknown {
  return {
    dispatchTargets: authenticatorPhonesOf(participant),
    sessionId: 'challenge-1',
    deepLink: requestInAuthenticator(visitor),
  };
}
