import type { SplashScreenOptions } from '@app/server/actions/splash-screen.actions';

/** The picture that covers the app while it starts or restarts. */
export abstract class SplashScreenService {
  /** Stays until `hide` unless the options say otherwise. */
  abstract show(options?: SplashScreenOptions): Promise<void>;
  abstract hide(): Promise<void>;
}
