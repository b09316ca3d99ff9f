import { inject, Injectable } from '@angular/core';
import { Action, State } from '@ngxs/store';
import { SplashScreenShowSplashScreen } from '@app/server/actions/splash-screen.actions';
import { SplashScreenHideSplashScreen } from './splash-screen.actions';
import { SplashScreenService } from './splash-screen.service';

/** Lets any layer cover a restart without knowing the device. */
@State({ name: 'splashScreen', defaults: {} })
@Injectable()
export class SplashScreenState {
  private readonly splashScreenService = inject(SplashScreenService);

  @Action(SplashScreenShowSplashScreen)
  showSplashScreen(_: unknown, { options }: SplashScreenShowSplashScreen): Promise<void> {
    return this.splashScreenService.show(options);
  }

  @Action(SplashScreenHideSplashScreen)
  hideSplashScreen(): Promise<void> {
    return this.splashScreenService.hide();
  }
}
