/*
 * Gives the login page for the authenticator app its streams and its commands. Three selections
 * report the app's active state, the last answered alert and the view state, while the methods
 * start a request, check its outcome or switch to the phone. The authentication status is read on
 * demand instead of being part of the view state.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import type { DispatchTarget } from '@app/server/actions/auth.actions';
import type { AuthAppStatus } from '@app/server/auth-app/auth-app-status';
import { ApplicationState } from '@app/server/session/application.state';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  AccessAppOnSelectingLoginUsingPhone,
  AccessAppProcessAccessAppAtLogin,
  AccessAppVerifyAccessAppAuthenticationStatus,
} from '@app/store/auth/access-app/access-app.actions';
import { AccessAppState } from '@app/store/auth/access-app/access-app.state';
import { AuthStep } from '@app/store/auth/flow/auth-step';

/**
 * Joins five selectors into one object under these keys, so the page subscribes once and a change
 * in any of them gives a new view state.
 */
const getViewState = createModelSelector({
  accessAppMode: AccessAppState.getAccessAppMode,
  formattedDispatchTargets: AccessAppState.getFormattedDispatchTargets,
  isAccessAppInstalled: AccessAppState.isAccessAppInstalled,
  selectedDispatchTarget: AccessAppState.getSelectedDispatchTarget,
  troubleWithLoginOptions: AccessAppState.getTroubleWithLoginOptions,
});

@Injectable({ providedIn: 'root' })
export class AccessAppFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly appState$ = this.store.select(ApplicationState.getAppActiveState);
  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly viewState$ = this.store.select(getViewState);

  /** Without a device the one remembered on this phone is asked. */
  processAccessAppAtLogin(dispatchTarget?: DispatchTarget): void {
    // An omitted device is passed on as undefined, and the action always carries the ACCESS_APP
    // step.
    this.store.dispatch(new AccessAppProcessAccessAppAtLogin(AuthStep.ACCESS_APP, dispatchTarget));
  }

  getAccessAppAuthenticationStatus(): AuthAppStatus | null {
    // Reads the status once, at the moment of the call, without a subscription. The result can be
    // null, so callers compare it with the status they expect.
    return this.store.selectSnapshot(AccessAppState.getAuthenticationStatus);
  }

  verifyAccessAppAuthenticationStatus() {
    // The observable is returned because the caller has to act once the check has completed, which
    // is when the store has handled the action.
    return this.store.dispatch(new AccessAppVerifyAccessAppAuthenticationStatus());
  }

  loginUsingPhone(): void {
    this.loadingService.dispatch(new AccessAppOnSelectingLoginUsingPhone());
  }
}
