export interface DowntimeWindow {
  validFrom?: Date | null;
  validTo?: Date | null;
  hasShownWarning?: boolean;
  hasShownLogout?: boolean;
}

/** Watches another maintenance window; whatever was shown for the last one may be shown again. */
export class DowntimeUpdateDowntime {
  static readonly type = '[Downtime] Update downtime';
  constructor(public readonly payload: DowntimeWindow) {}
}

export class DowntimeClearDowntime {
  static readonly type = '[Downtime] Clear downtime';
}

export class DowntimeUpdateWarningShownState {
  static readonly type = '[Downtime] Update warning shown state';
  constructor(public readonly payload: boolean) {}
}

export class DowntimeUpdateLogoutAlertState {
  static readonly type = '[Downtime] Update logout alert state';
  constructor(public readonly payload: boolean) {}
}
