import { invalidRequest, message } from '../answers.ts';
import { demoCode } from '../participants/people.ts';
import { completePrerequisite, type TwoFaChannel } from '../participants/participants.ts';
import { accessAppOf } from './challenge.ts';
import type { Call, Services } from '../services.ts';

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
  services.post('twoFaSettings', 'saveConsent', saveConsent, channelRequest);
  services.post('twoFaSigning', 'code', sendCode, channelRequest);
  services.post<CodeRequest>('twoFaSigning', 'sign', sign, { types: ['TwoFaChannelRequest', 'channel'] });
  services.post('nevisfido', 'status', () => ({ status: 'succeeded' }), { reach: 'host' });
  services.post('nevisfido', 'token/dispatch', registration, { reach: 'host' });
}

function settings({ participant }: Call<undefined>): unknown {
  return {
    elements: [
      { type: 'AUTHENTICATION', attribute: 'RECOMMENDED' },
      { type: 'HIGH_VALUE_TRANSFER', attribute: 'RECOMMENDED' },
    ],
    ...participant.twoFa,
    codeLength: demoCode.length,
  };
}

function saveChannel({ participant, body }: Call<CodeRequest>): void {
  const { twoFa } = participant;
  twoFa.activeChannels = [...new Set([...twoFa.activeChannels, body.channel])];
  delete twoFa.pendingSetupChannels[body.channel];
  participant.phoneNumber = body.phoneNumber ?? participant.phoneNumber;
  completePrerequisite(participant, 'SECURITY');
}

function saveConsent({ participant }: Call): void {
  completePrerequisite(participant, 'SECURITY');
}

function sendCode({ participant }: Call): unknown {
  const { activeChannels } = participant.twoFa;
  return {
    $type: 'TwoFaData',
    supportedChannels: activeChannels.length > 0 ? activeChannels : ['SMS', 'VOICE'],
    accessApp: accessAppOf(participant),
  };
}

/** A right code lets the waiting call through and gives that call's answer; without one it only proves the phone. */
function sign({ session, body }: Call<CodeRequest>): unknown {
  const isConfirmedInApp = body.channel === 'ACCESS_APP' && body.code === undefined;
  if (!isConfirmedInApp && body.code !== demoCode) {
    throw invalidRequest(message('The security code is wrong.'));
  }
  const { challengedCall } = session;
  session.challengedCall = null;
  return challengedCall?.();
}

function registration(): unknown {
  const response = 'talvoraccess://x-callback-url/register?dispatchTokenResponse=demo-token';
  return { sessionId: 'registration-1', dispatcherInformation: { response } };
}
