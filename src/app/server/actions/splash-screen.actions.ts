export interface SplashScreenOptions {
  autoHide?: boolean;
  showDuration?: number;
  fadeInDuration?: number;
}

export class SplashScreenShowSplashScreen {
  static readonly type = '[SplashScreen] Show Splash Screen';
  constructor(public readonly options?: SplashScreenOptions) {}
}

export class SplashScreenHideSplashScreen {
  static readonly type = '[SplashScreen] Hide Splash Screen';
}
