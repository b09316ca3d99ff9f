import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { tableOf } from '@app/base/types';
import { AppActiveState, ApplicationSetAppActiveState } from '@app/server/session/application.actions';
import { BrowserNativeAppService } from './browser-native-app.service';

/** The local storage entry by which a test installs the authenticator app and says what its owner does in it. */
export const SIMULATED_AUTHENTICATOR = 'simulated-authenticator-app';

const answers: Record<string, boolean> = tableOf({ approves: true, refuses: false });
const timeInOtherApp = 300;

/**
 * A browser with an authenticator app, for development and tests: "approves", "refuses", and anything else, such as
 * "ignores", whose owner comes back without an answer.
 */
@Injectable()
export class SimulatedNativeAppService extends BrowserNativeAppService {
  private readonly store = inject(Store);

  override async canOpenAccessApp(): Promise<boolean> {
    return localStorage.getItem(SIMULATED_AUTHENTICATOR) !== null;
  }

  override async openUrl(url?: string): Promise<{ completed: boolean }> {
    if (url?.startsWith('talvoraccess:')) {
      this.move(AppActiveState.BACKGROUND);
      setTimeout(() => void this.answerAndReturn(), timeInOtherApp);
    }
    return { completed: true };
  }

  private async answerAndReturn(): Promise<void> {
    const answer = localStorage.getItem(SIMULATED_AUTHENTICATOR) ?? '';
    if (Object.hasOwn(answers, answer)) {
      const isApproved = answers[answer];
      await fetch('/control/authenticator', { method: 'POST', body: JSON.stringify({ isApproved }) });
    }
    this.move(AppActiveState.FOREGROUND);
  }

  private move(state: AppActiveState): void {
    this.store.dispatch(new ApplicationSetAppActiveState(state));
  }
}
