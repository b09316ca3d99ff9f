export class UserLocationResolveUserLocationByIp {
  // The blank at the end belongs to the name.
  static readonly type = '[UserLocation] Resolve User Location By Ip ';
  /** Any value stands for a device in China; the server isn't asked then. */
  constructor(public readonly mockUserLocation: string | null = null) {}
}

export class UserLocationAcceptPrivacyPolicy {
  static readonly type = '[UserLocation] Accept Privacy Policy';
}

export class UserLocationDeclinePrivacyPolicy {
  static readonly type = '[UserLocation] Decline Privacy Policy';
}
