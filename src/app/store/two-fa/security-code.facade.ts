import { inject, Injectable } from '@angular/core';
import { Actions, ofActionSuccessful, Store } from '@ngxs/store';
import {
  catchError,
  combineLatest,
  distinctUntilChanged,
  from,
  map,
  of,
  startWith,
  Subject,
  switchMap,
  type Observable,
} from 'rxjs';
import { loadPhoneNumberRules } from '@app/base/phone';
import { AuthDoLogout, type DispatchTarget } from '@app/server/actions/auth.actions';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import type { AuthAppStatus } from '@app/server/auth-app/auth-app-status';
import { ApplicationState } from '@app/server/session/application.state';
import { getLastActionedAlert } from '@app/interaction/alert/alert.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import {
  TwoFaInstallAccessApp,
  TwoFaProcessTalvorAccessTwoFaChallenge,
  TwoFaRequestCode,
  TwoFaResetAndInitiatePollingForStatus,
  TwoFaSaveSettings,
  TwoFaSkipSecurityPhoneActivation,
  TwoFaStopPollingForStatus,
  TwoFaVerifyTwoFaCode,
} from './two-fa.actions';
import { AccessAppState } from '../auth/access-app/access-app.state';
import { AuthTwoFaState } from '../auth/auth-two-fa/auth-two-fa.state';
import { AuthState } from '../auth/auth.state';
import { OnboardingFlowSetSkip2faStatus, type Skip2faStatus } from '../onboarding/onboarding-flow.state';
import { TwoFaSelectors } from './two-fa.selectors';

/** How every page that asks for a code uses the second factor. The page that came last says by `source` what it is for. */
@Injectable({ providedIn: 'root' })
export class SecurityCodeFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly actions = inject(Actions);

  source = TwoFaSource.ONBOARDING;

  /** Emits whenever a code is asked for. */
  readonly twoFACodeRequested$ = new Subject<void>();

  readonly activeSecurityChannel$ = this.store.select(AuthState.getChannel);
  readonly isValidatingCodeOnBoarding$ = this.store.select(TwoFaSelectors.isValidatingCode);
  readonly isValidatingCodeAuth$ = this.store.select(AuthTwoFaState.isValidatingCode);
  readonly lastAlert$ = this.store.select(getLastActionedAlert);
  readonly appState$ = this.store.select(ApplicationState.getAppActiveState);
  readonly successOfSaveTwoFaSettings$ = this.actions.pipe(ofActionSuccessful(TwoFaSaveSettings));

  /** The phone number follows once its rules are loaded. */
  readonly viewState$ = combineLatest({
    isTwoFaMandatory: this.store.select(TwoFaSelectors.isTwoFaMandatory),
    codeLength: this.store.select(TwoFaSelectors.getEditContext).pipe(map((context) => context?.codeLength ?? 0)),
    formattedPhoneNumber: this.store.select(TwoFaSelectors.getState).pipe(
      map((state) => state?.phoneNumber),
      distinctUntilChanged(),
      switchMap((phoneNumber) => (phoneNumber ? formatted(phoneNumber) : of(undefined))),
    ),
    isBlockedRequestCodeAction: this.store
      .select(TwoFaSelectors.getState)
      .pipe(map((state) => !!state?.isBlockedRequestCodeAction)),
    twoFaRequiredErrorData: this.store.select(TwoFaSelectors.getTwoFaRequiredErrorData),
    channelListItems: this.store.select(TwoFaSelectors.get2FAChannelListItems),
    isAccessAppSupportedAndActive: this.store.select(TwoFaSelectors.isAccessAppSupportedAndActive),
    showAccessAppInstallationPrompt: this.store.select(AccessAppState.showAccessAppInstallationPrompt),
    talvorAccessMode: this.store.select(TwoFaSelectors.getTalvorAccessMode),
    isMultipleTwoFaChannel: this.store.select(TwoFaSelectors.isMultipleTwoFaChannelAvailable),
    hasOneActiveChannel: this.store.select(TwoFaSelectors.hasOneActiveChannel),
    currentAccessAppDispatchTarget: this.store.select(TwoFaSelectors.getCurrentAccessAppDispatchTarget),
    deviceBindings: this.store.select(TwoFaSelectors.getDeviceBindings),
    troubleWithLoginOptions: this.store.select(AuthTwoFaState.getTroubleWithLoginOptions),
    nextChannelOnboardingFlow: this.store.select(TwoFaSelectors.getSubsequentPhoneChannel),
    nextChannelLoginFlow: this.store.select(AuthTwoFaState.getSubsequentPhoneChannel),
  });

  verifyTwoFaCode(code: string, source = this.source): Observable<void> {
    return this.store.dispatch(new TwoFaVerifyTwoFaCode({ code, source }));
  }

  /** Without a channel the code comes the way that the page shows; the button named shows the loading. */
  requestTwoFaCode(channel?: TwoFaChannel, dispatchTarget?: DispatchTarget, target?: string): Observable<void> {
    const wanted = channel ?? this.shownChannel();
    this.twoFACodeRequested$.next();
    const request =
      wanted === TwoFaChannel.ACCESS_APP
        ? new TwoFaProcessTalvorAccessTwoFaChallenge(this.source, dispatchTarget)
        : new TwoFaRequestCode({ channel: wanted, isFromSecurityCode: true, source: this.source });
    return target ? this.loadingService.dispatch(request, { target }) : this.store.dispatch(request);
  }

  changeTwoFaChannel(channel: TwoFaChannel | undefined): Observable<void> {
    return this.store.dispatch(new TwoFaRequestCode({ channel, isFromSecurityCode: true, source: this.source }));
  }

  installAccessApp(target?: string): Observable<void> {
    const install = new TwoFaInstallAccessApp();
    return target ? this.loadingService.dispatch(install, { target }) : this.store.dispatch(install);
  }

  logOut(): Observable<void> {
    return this.store.dispatch(new AuthDoLogout());
  }

  isAccessAppSupportedAndActive(): boolean {
    return this.store.selectSnapshot(TwoFaSelectors.isAccessAppSupportedAndActive);
  }

  set2FaSkipStatus(status: Skip2faStatus, moveAhead = true): Observable<void> {
    return this.store.dispatch(new OnboardingFlowSetSkip2faStatus(status, moveAhead));
  }

  skipSecurityActivation(source: TwoFaSource): Observable<void> {
    return this.store.dispatch(new TwoFaSkipSecurityPhoneActivation(source));
  }

  getChannelListItems(): LookupListItem[] {
    return this.store.selectSnapshot(TwoFaSelectors.get2FAChannelListItems);
  }

  getChannel(): TwoFaChannel {
    return this.store.selectSnapshot(TwoFaSelectors.getChannel);
  }

  getAuthStatus(): AuthAppStatus | null {
    return this.store.selectSnapshot(TwoFaSelectors.getAuthenticationStatus);
  }

  pollTwoFaStatus(source: TwoFaSource): Observable<void> {
    return this.store.dispatch(new TwoFaResetAndInitiatePollingForStatus(source));
  }

  stopPolling(): Observable<void> {
    return this.store.dispatch(new TwoFaStopPollingForStatus());
  }

  private shownChannel(): TwoFaChannel {
    return this.source === TwoFaSource.CHALLENGE ? this.getChannel() : this.store.selectSnapshot(AuthState.getChannel);
  }
}

/** The page need not wait for the rules, nor fail without them. */
function formatted(phoneNumber: string) {
  return from(loadPhoneNumberRules()).pipe(
    map((rules) => rules.formatPhoneNumber(phoneNumber, null)),
    catchError(() => of(undefined)),
    startWith(undefined),
  );
}
