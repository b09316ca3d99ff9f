import type { WaitingCaller } from '../errors/waiting-caller';
import type { ServerErrorResponse } from '../web-api/server-exception';
import type { DispatchTarget } from './auth.actions';

export enum TwoFaChannel {
  SMS = 'SMS',
  VOICE = 'VOICE',
  ACCESS_APP = 'ACCESS_APP',
}

export enum TwoFaFlowType {
  ONBOARDING = 'ONBOARDING',
  PHONE_CHANGE = 'PHONE_CHANGE',
  OPTIONS_CHANGE = 'OPTIONS_CHANGE',
  ACTIVATION = 'ACTIVATION',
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

export class TwoFaFetchTwoFaData {
  static readonly type = '[2FA] Fetch 2FA data';
}

export class TwoFaBeginOnboardingTwoFaEdit {
  static readonly type = '[2FA] Begin Onboarding 2FA Edit';
}

export class TwoFaBeginTwoFaEdit {
  static readonly type = '[2FA] Begin 2FA Edit';
  constructor(public readonly payload: { flowType: TwoFaFlowType }) {}
}

export class TwoFaRequestCode {
  static readonly type = '[2FA] Request Code';
  constructor(
    public readonly payload: { channel?: TwoFaChannel; isFromSecurityCode?: boolean; source?: TwoFaSource | null },
  ) {}
}

export class TwoFaVerifyTwoFaCode {
  static readonly type = '[2FA] Verify 2FA Code';
  constructor(public readonly payload: { code?: string | null; source?: TwoFaSource | null }) {}
}

export class TwoFaSaveSettings {
  static readonly type = '[2FA] Save Settings';
}

export class TwoFaAcceptWeakerSecurity {
  static readonly type = '[2FA] Accept Weaker Security';
}

export class TwoFaSkipSecurityPhoneActivation {
  static readonly type = '[2FA] Skip security phone activation';
  constructor(public readonly source?: TwoFaSource | null) {}
}

export class TwoFaSkipTalvorAccessActivation {
  static readonly type = '[2FA] Skip TalvorAccess activation';
  constructor(public readonly source?: TwoFaSource | null) {}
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

export class TwoFaCheckAccessAppPresence {
  static readonly type = '[2FA] Check access app presence';
}

export class TwoFaInstallAccessApp {
  static readonly type = '[2FA] Install Access App';
}

export class TwoFaLaunchAccessApp {
  static readonly type = '[2FA] Launch access app';
  constructor(
    public readonly source?: TwoFaSource | null,
    public readonly deeplinkToken?: string | null,
  ) {}
}

export class TwoFaSetAccessAppCurrentDispatchTarget {
  static readonly type = '[2FA] Set access app current dispatch target';
  constructor(public readonly dispatchTarget?: DispatchTarget | null) {}
}

export class TwoFaRequestRegistrationToken {
  static readonly type = '[2FA] Request registration token';
}

export class TwoFaProcessTalvorAccessTwoFaChallenge {
  static readonly type = '[2FA] Process TalvorAccess 2FA challenge';
  constructor(
    public readonly source?: TwoFaSource | null,
    public readonly dispatchTarget?: DispatchTarget | null,
  ) {}
}

export class TwoFaProcessTalvorAccessRegistration {
  static readonly type = '[2FA] Process TalvorAccess registration';
  constructor(public readonly source?: TwoFaSource | null) {}
}

export class TwoFaTalvorAccessRegistrationCompleted {
  static readonly type = '[2FA] TalvorAccess registration completed';
  constructor(public readonly source?: TwoFaSource | null) {}
}

export class TwoFaResetAndInitiatePollingForStatus {
  static readonly type = '[2FA] Reset and Initiate polling for status';
  constructor(public readonly source?: TwoFaSource | null) {}
}

export class TwoFaPollRequestStatus {
  static readonly type = '[2FA] Poll Request status';
  constructor(public readonly source?: TwoFaSource | null) {}
}

export class TwoFaStopPollingForStatus {
  static readonly type = '[2FA] Stop polling for status';
}

export class TwoFaUpdateAuthTwoFaPhoneNumber {
  static readonly type = '[2FA] Update Auth 2FA Phone Number';
  /** An international number. */
  constructor(public readonly phoneNumber: string) {}
}
