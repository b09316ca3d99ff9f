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
