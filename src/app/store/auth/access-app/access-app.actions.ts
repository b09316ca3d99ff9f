/*
 * Carries the messages that drive a login through the authenticator app; they hold data but no
 * logic, and AccessAppState handles them. Two of them store what must be known beforehand, the
 * phones and the active channels. AccessAppProcessAccessAppAtLogin then triggers the check for the
 * app, the choice of a phone, the request for a link and the launch, in that order. The
 * verification follows once the app has been opened, and a success leads to the closing action.
 */
import type { DispatchTarget } from '@app/server/actions/auth.actions';
import type { TwoFaChannel } from '@app/server/actions/two-fa.actions';

export class AccessAppSetAccessAppDispatchTargets {
  static readonly type = '[Access App] Set Access App Dispatch Targets';
  constructor(public readonly dispatchTargets: DispatchTarget[]) {}
}

export class AccessAppSetActiveChannels {
  static readonly type = '[Access App] Set Active Channels';
  constructor(public readonly activeChannels: TwoFaChannel[]) {}
}

export class AccessAppCheckAccessAppPresenceAtLogin {
  static readonly type = '[Access App] Check Access App Presence At Login';
}

export class AccessAppProcessAccessAppAtLogin {
  static readonly type = '[Access App] Process Access App At Login';
  constructor(
    /** The step that asks. */
    public readonly source?: string,
    public readonly dispatchTarget?: DispatchTarget | null,
  ) {}
}

export class AccessAppSetCurrentDispatchTargetAtLogin {
  static readonly type = '[Access App] Set Current Dispatch Target At Login';
  /**
   * Without a target, or with null, the handler falls back to the phone already selected in the
   * state.
   */
  constructor(public readonly dispatchTarget?: DispatchTarget | null) {}
}

export class AccessAppRequestAccessAppDeepLink {
  static readonly type = '[Access App] Request access app deep link';
}

export class AccessAppLaunchAccessAppAtLogin {
  static readonly type = '[Access App] Launch Access App At Login';
}

export class AccessAppVerifyAccessAppAuthenticationStatus {
  static readonly type = '[Access App] Verify Access App Authentication Status';
}

export class AccessAppOnSuccessfulAccessAppAuthentication {
  static readonly type = '[Access App] On Successful Access App Authentication';
}

export class AccessAppOnSelectingLoginUsingPhone {
  static readonly type = '[Access App] On Selecting Login Using Phone';
}
