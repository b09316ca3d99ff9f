import { inject, Injectable } from '@angular/core';
import { SplashScreen } from '@capacitor/splash-screen';
import { type SplashScreenOptions } from '@app/server/actions/splash-screen.actions';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { logFailure } from '../log-failure';
import { SplashScreenService } from './splash-screen.service';

@Injectable()
export class NativeSplashScreenService extends SplashScreenService {
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  show(options?: SplashScreenOptions): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => SplashScreen.show({ autoHide: false, ...options }));
  }

  hide(): Promise<void> {
    return logFailure(this.backendExceptionLogService, () => SplashScreen.hide());
  }
}
