import type { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import type { DispatchTarget } from '@app/server/actions/auth.actions';

export enum TwoFaFlowType {
  ONBOARDING = 'ONBOARDING',
  PHONE_CHANGE = 'PHONE_CHANGE',
  OPTIONS_CHANGE = 'OPTIONS_CHANGE',
  ACTIVATION = 'ACTIVATION',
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
