export class SplashScreenShowSplashScreen {
  static readonly type = '[SplashScreen] Show Splash Screen';
  constructor(public readonly options?: { autoHide?: boolean; showDuration?: number; fadeInDuration?: number }) {}
}

export class SplashScreenHideSplashScreen {
  static readonly type = '[SplashScreen] Hide Splash Screen';
}
