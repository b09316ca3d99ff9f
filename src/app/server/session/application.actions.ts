/** Why the app was (re)started; the text is the value of the start address's `source`. */
export enum ReloadSource {
  NONE = 'none',
  LOGOUT = 'logout',
  TIMEOUT = 'timeout',
  GENERAL_ERROR = 'general-error',
  LOGIN_ERROR = 'login-error',
  PUSH_NOTIFICATION = 'push-notification',
}

export enum AppActiveState {
  FOREGROUND = 'foreground',
  BACKGROUND = 'background',
}

export const RELOADED_APP_FROM_TIMEOUT = 'reloaded-app-from-timeout';
export const RELOADED_APP_FROM_LOGOUT = 'reloaded-app-from-logout';

/** Values that the start address carries beside `source`. */
export type ReloadParams = Record<string, string | null | undefined>;

export class ApplicationReloadApp {
  static readonly type = '[Application] Reload App';
  constructor(
    public readonly payload: { source: ReloadSource } | null = null,
    public readonly showSplashScreen = false,
    public readonly params?: ReloadParams,
  ) {}
}

export class ApplicationSetApplicationSource {
  static readonly type = '[Application] Set Application Source';
  constructor(
    public readonly payload: ReloadSource,
    public readonly isFromLogin = false,
  ) {}
}

export class ApplicationSetAppActiveState {
  static readonly type = '[Application] Set App Active State';
  constructor(public readonly payload: AppActiveState) {}
}

export class ApplicationResetSessionTimer {
  static readonly type = '[Application] Reset Session Timer';
}

/**
 * For an end that the participant has not asked for; by default the server no longer knows them. It waits until they have
 * read what became of their changes.
 */
export class ApplicationEndSession {
  static readonly type = '[Application] End Session';
  constructor(public readonly source = ReloadSource.TIMEOUT) {}
}

export class ApplicationUpgradeApp {
  static readonly type = '[Application] Upgrade App';
}
