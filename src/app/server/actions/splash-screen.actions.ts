// Sent from below the state that answers it, beside which that state's other actions stand.
export interface SplashScreenOptions {
  autoHide?: boolean;
  showDuration?: number;
  fadeInDuration?: number;
}

export class SplashScreenShowSplashScreen {
  static readonly type = '[SplashScreen] Show Splash Screen';
  constructor(public readonly options?: SplashScreenOptions) {}
}
