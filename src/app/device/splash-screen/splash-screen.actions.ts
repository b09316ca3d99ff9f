export class SplashScreenHideSplashScreen {
  static readonly type = '[SplashScreen] Hide Splash Screen';
}
