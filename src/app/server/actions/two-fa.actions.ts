// Sent from below the states that answer them, beside which those states' other actions stand.
import type { WaitingCaller } from '../errors/waiting-caller';
import type { ServerErrorResponse } from '../web-api/server-exception';
import type { DispatchTarget } from './auth.actions';

export enum TwoFaChannel {
  SMS = 'SMS',
  VOICE = 'VOICE',
  ACCESS_APP = 'ACCESS_APP',
}

/** Where a code request or check comes from. */
export enum TwoFaSource {
  ONBOARDING = 'onBoarding',
  AUTH = 'auth',
  CHALLENGE = 'challenge',
}

/** The authenticator app's part of a code answer or a challenge. */
export interface TwoFaAccessApp {
  dispatchTargets?: DispatchTarget[] | null;
  sessionId?: string;
  deepLink?: string;
}

/** The error body with which the server asks for a second factor before it carries out a call. */
export interface TwoFaRequiredError extends ServerErrorResponse {
  data?: {
    channel?: TwoFaChannel;
    activeChannels?: TwoFaChannel[];
    supportedChannels?: TwoFaChannel[];
    phoneNumber?: { value: string; displayValue: string };
    codeExpiryInMin?: number;
    accessApp?: TwoFaAccessApp;
  };
}

/**
 * A call waits for the second factor. Whoever keeps `subscriber` answers it with the verification's answer or abandons
 * it: when the card is closed in any way, and when a later challenge takes its place.
 */
export class TwoFaProcessTwoFaChallenge {
  static readonly type = '[2FA] Process 2FA challenge';
  constructor(
    public readonly payload: { data: TwoFaRequiredError; source?: TwoFaSource | null; subscriber: WaitingCaller },
  ) {}
}

export class TwoFaProcessTwoFaChallengeCompleted {
  static readonly type = '[2FA] Process 2FA challenge completed';
}
