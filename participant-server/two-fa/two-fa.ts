/*
 * Handles the setup of second factors and the confirmation of calls that demand one. In setup,
 * saving a channel or a consent settles what is pending, and the SECURITY prerequisite is
 * completed once nothing is left. For a confirmation, demandSecondFactor has stored the waiting
 * call in the session; sign checks the code or the app's answer and then runs that call. The app's
 * answer is kept on the visitor and is reset by each new request.
 */
import { invalidRequest, message } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import { demoCode } from '../participants/people.ts';
import { completePrerequisite, type Participant, type TwoFaChannel } from '../participants/participants.ts';
import type { Call, Services } from '../services.ts';
import { authenticatorStatus, requestInAuthenticator } from './authenticator.ts';
import { accessAppOf } from './challenge.ts';

interface CodeRequest {
  $type: string;
  phoneNumber?: string;
  code?: string;
  channel: TwoFaChannel;
}

const channelRequest = { types: ['TwoFaChannelRequest'] };

export function register(services: Services): void {
  services.get('twoFaSettings', 'get', settings);
  services.get('twoFaSettings', 'edit', settings);
  services.post<CodeRequest>('twoFaSettings', 'save', saveChannel, channelRequest);
  services.post<CodeRequest>('twoFaSettings', 'saveConsent', saveConsent, channelRequest);
  services.post<CodeRequest>('twoFaSigning', 'code', sendCode, channelRequest);
  services.post<CodeRequest>('twoFaSigning', 'sign', sign, { types: ['TwoFaChannelRequest', 'channel'] });
  services.post('nevisfido', 'status', ({ visitor }) => authenticatorStatus(visitor), { reach: 'host' });
  services.post('nevisfido', 'token/dispatch/registration', registration, { reach: 'host' });
}

function settings({ participant }: Call<undefined>): unknown {
  return {
    elements: [
      { type: 'AUTHENTICATION', attribute: 'RECOMMENDED' },
      { type: 'HIGH_VALUE_TRANSFER', attribute: 'RECOMMENDED' },
    ],
    ...participant.twoFa,
    codeLength: codeOf(participant).length,
  };
}

function saveChannel({ participant, body }: Call<CodeRequest>): void {
  const { twoFa } = participant;
  // The set keeps a channel from being listed twice and adds a new one at the end. The first stays
  // first, and demandSecondFactor asks for that one by default.
  twoFa.activeChannels = [...new Set([...twoFa.activeChannels, body.channel])];
  participant.phoneNumber = body.phoneNumber ?? participant.phoneNumber;
  settle(participant, body.channel);
}

function saveConsent({ participant, body }: Call<CodeRequest>): void {
  settle(participant, body.channel);
}

/** A security phone takes codes both ways, so the two are decided together. */
function settle(participant: Participant, decided: TwoFaChannel): void {
  const { pendingSetupChannels } = participant.twoFa;
  const channels: TwoFaChannel[] = decided === 'ACCESS_APP' ? ['ACCESS_APP'] : ['SMS', 'VOICE'];
  // This empties the participant's own object. With SMS, VOICE and ACCESS_APP pending, deciding
  // VOICE removes the first two, and the prerequisite waits for ACCESS_APP.
  channels.forEach((channel) => delete pendingSetupChannels[channel]);
  if (Object.keys(pendingSetupChannels).length === 0) {
    completePrerequisite(participant, 'SECURITY');
  }
}

function codeOf({ twoFa }: Participant): string {
  return twoFa.code ?? demoCode;
}

/**
 * No code is created here, as codeOf already knows it. For the app, however, accessAppOf starts a
 * new request and so clears an earlier approval.
 */
function sendCode(call: Call<CodeRequest>): unknown {
  const { activeChannels } = call.participant.twoFa;
  return {
    $type: 'TwoFaData',
    supportedChannels: activeChannels.length > 0 ? activeChannels : ['SMS', 'VOICE'],
    accessApp: call.body.channel === 'ACCESS_APP' ? accessAppOf(call as Call<never>) : null,
  };
}

/** A right code lets the waiting call through and gives that call's answer; without one it only proves the phone. */
function sign({ session, visitor, participant, body }: Call<CodeRequest>): unknown {
  const isConfirmed =
    body.channel === 'ACCESS_APP' ? visitor.authenticatorAnswer === 'approved' : body.code === codeOf(participant);
  // A failed attempt leaves the waiting call in place, so the participant can try again.
  if (!isConfirmed) {
    const { say } = displayTexts(participant);
    throw invalidRequest(message(say('The security code is wrong.', 'Der Sicherheitscode ist falsch.')));
  }
  // An approval counts once; the next confirmation needs a new one.
  visitor.authenticatorAnswer = 'none';
  // A new phone is proved in another form, which answers no challenge.
  if (body.$type !== 'channel') {
    return undefined;
  }
  const { challengedCall } = session;
  // Cleared before the call runs, so it can't run twice, and a new challenge raised by the call
  // itself isn't wiped out.
  session.challengedCall = null;
  return challengedCall?.();
}

function registration({ visitor }: Call): unknown {
  return { sessionId: 'registration-1', dispatcherInformation: { response: requestInAuthenticator(visitor) } };
}
