/*
 * Confirms a login in the authenticator app on a phone and keeps what that needs in one slice of
 * the store. A run checks for the app, settles on a phone, asks the server for a link and opens
 * it; the steps hand their results on through the state, not as return values. When the
 * participant returns, the status is asked for, and a success leads to a confirmation call and
 * then to the boot or a new password. Server calls go through post, which picks the endpoint from
 * the sub flow of the login. Choosing SMS leaves this path for a code by phone.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { TranslateService } from '@ngx-translate/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { concatMap, map, of, switchMap, tap, type Observable } from 'rxjs';
import {
  AuthUpdateNevisStatus,
  getAccountForUser,
  LoginStatus,
  type DispatchTarget,
} from '@app/server/actions/auth.actions';
import { BootFetchBootInfo } from '@app/server/boot/boot.actions';
import { LoadingStopLoader } from '@app/server/actions/loading.actions';
import { TwoFaChannel, TwoFaSource } from '@app/server/actions/two-fa.actions';
import { AuthAppStatus, UnpackStatus } from '@app/server/auth-app/auth-app-status';
import { latestRequest } from '@app/server/errors/latest-request';
import { NativeAppService } from '@app/device/native-app/native-app.service';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { AccountsSetTalvorAccessDispatchTargetForUser } from '../accounts/accounts.actions';
import { AuthSetUserIdAndEnvironment, AuthSubFlow } from '../auth.actions';
import { TwoFaRequestCode } from '../../two-fa/two-fa.actions';
import { buildAccessAppDeepLink, selectDispatchTarget, toDeviceBindingItems } from '../../two-fa/access-app-links';
import { TalvorAccessMode } from '../../two-fa/two-fa.types';
import { AuthStep } from '../flow/auth-step';
import { LOGIN_STATE } from '../login-state.types';
import { AuthEndpointAction, type AccessAppAnswer, type LoginAnswer } from '../login/login-answer';
import { loginStepDefaults, type LoginStepStateModel } from '../login/login-step';
import { LoginStepCall } from '../login/login-step-call';
import { buildTriedEverythingOptions } from '../login/tried-everything-options';
import {
  AccessAppCheckAccessAppPresenceAtLogin,
  AccessAppLaunchAccessAppAtLogin,
  AccessAppOnSelectingLoginUsingPhone,
  AccessAppOnSuccessfulAccessAppAuthentication,
  AccessAppProcessAccessAppAtLogin,
  AccessAppRequestAccessAppDeepLink,
  AccessAppSetAccessAppDispatchTargets,
  AccessAppSetActiveChannels,
  AccessAppSetCurrentDispatchTargetAtLogin,
  AccessAppVerifyAccessAppAuthenticationStatus,
} from './access-app.actions';

export interface AccessAppStateModel extends LoginStepStateModel {
  /** The request that waits in the authenticator app, with the link that opens it there. */
  accessAppData: AccessAppAnswer | null;
  /** The phone that confirms the login. */
  selectedDispatchTarget: DispatchTarget | null;
  /**
   * Null until the phones have been set; the formatted list beside it is derived from it in the
   * same patch, so the two must change together.
   */
  dispatchTargets: DispatchTarget[] | null;
  formattedDispatchTargets: LookupListItem[] | null;
  /**
   * The outcome of the last presence check, false until one has run. Both the launch and the
   * selectors rely on it, so it must be refreshed before a launch.
   */
  isAccessAppInstalled: boolean;
  /** Set while a request has been handed over and is not yet confirmed. */
  authenticationStatus: AuthAppStatus | null;
  activeChannels: TwoFaChannel[] | null;
}

type AccessAppContext = StateContext<AccessAppStateModel>;

/**
 * Serves as the initial state and also as the state that forgetAccount puts back, so a new field
 * needs its empty value here to be cleared between users.
 */
const defaults: AccessAppStateModel = {
  ...loginStepDefaults,
  accessAppData: null,
  selectedDispatchTarget: null,
  dispatchTargets: null,
  formattedDispatchTargets: null,
  isAccessAppInstalled: false,
  authenticationStatus: null,
  activeChannels: null,
};

/** The login that is confirmed in the authenticator app on one of the phones bound to it. */
@State<AccessAppStateModel>({ name: 'accessApp', defaults })
@Injectable()
export class AccessAppState {
  private readonly store = inject(Store);
  private readonly nativeAppService = inject(NativeAppService);
  private readonly translateService = inject(TranslateService);
  private readonly stepCall = inject(LoginStepCall);

  @Selector()
  static getAccessAppMode(state: AccessAppStateModel): TalvorAccessMode {
    return state.isAccessAppInstalled ? TalvorAccessMode.CHALLENGE : TalvorAccessMode.INSTALLATION_INFO;
  }

  @Selector()
  static getFormattedDispatchTargets(state: AccessAppStateModel): LookupListItem[] | null {
    return state.formattedDispatchTargets;
  }

  @Selector()
  static isAccessAppInstalled(state: AccessAppStateModel): boolean {
    return state.isAccessAppInstalled;
  }

  @Selector()
  static getSelectedDispatchTarget(state: AccessAppStateModel): DispatchTarget | null {
    return state.selectedDispatchTarget;
  }

  @Selector()
  static showAccessAppInstallationPrompt({ activeChannels, isAccessAppInstalled }: AccessAppStateModel): boolean {
    // Channels that are still null count as no channels, so the prompt stays hidden until
    // ACCESS_APP is known to be active.
    return !isAccessAppInstalled && !!activeChannels?.includes(TwoFaChannel.ACCESS_APP);
  }

  @Selector()
  static getTroubleWithLoginOptions({ activeChannels }: AccessAppStateModel): LookupListItem[] {
    // Tells the options whether a channel other than the app remains: [ACCESS_APP] gives false,
    // [ACCESS_APP, SMS] gives true, and channels not yet set give undefined.
    return buildTriedEverythingOptions(activeChannels?.some((channel) => channel !== TwoFaChannel.ACCESS_APP));
  }

  @Selector()
  static getAuthenticationStatus(state: AccessAppStateModel): AuthAppStatus | null {
    return state.authenticationStatus;
  }

  /** The phones of one participant would be remembered for the next. */
  @Action(AuthSetUserIdAndEnvironment)
  forgetAccount(context: AccessAppContext): void {
    // Replaces the whole slice, not just the phones: channels, presence of the app and a pending
    // request go too, and have to be set again for the next login.
    context.setState(defaults);
  }

  @Action(AccessAppSetAccessAppDispatchTargets)
  setAccessAppDispatchTargets(
    context: AccessAppContext,
    { dispatchTargets }: AccessAppSetAccessAppDispatchTargets,
  ): void {
    // The phone remembered with the account becomes the selection. An account without one resets
    // the selection to null, even if a phone was selected before.
    context.patchState({
      dispatchTargets,
      formattedDispatchTargets: toDeviceBindingItems(dispatchTargets, this.translateService) ?? null,
      selectedDispatchTarget: this.store.selectSnapshot(getAccountForUser)?.talvorAccessDispatchTarget ?? null,
    });
  }

  @Action(AccessAppSetActiveChannels)
  setActiveChannels(context: AccessAppContext, { activeChannels }: AccessAppSetActiveChannels): void {
    context.patchState({ activeChannels });
  }

  @Action(AccessAppCheckAccessAppPresenceAtLogin)
  async checkAccessAppPresenceAtLogin(context: AccessAppContext): Promise<void> {
    // A check that fails counts as not installed, so the login goes on and the mode becomes
    // INSTALLATION_INFO instead of the action failing.
    const isAccessAppInstalled = await this.nativeAppService.canOpenAccessApp().catch(() => false);
    context.patchState({ isAccessAppInstalled });
  }

  @Action(AccessAppProcessAccessAppAtLogin)
  processAccessAppAtLogin(
    context: AccessAppContext,
    { dispatchTarget }: AccessAppProcessAccessAppAtLogin,
  ): Observable<unknown> {
    // The order matters because the later steps read what the earlier ones stored: the link is
    // requested for the selected phone, and the launch needs both the link and the presence of the
    // app. concatMap starts a step after the one before has emitted, and an error in one of them
    // stops the rest.
    return context.dispatch(new AccessAppCheckAccessAppPresenceAtLogin()).pipe(
      concatMap(() => context.dispatch(new AccessAppSetCurrentDispatchTargetAtLogin(dispatchTarget))),
      concatMap(() => context.dispatch(new AccessAppRequestAccessAppDeepLink())),
      concatMap(() => context.dispatch(new AccessAppLaunchAccessAppAtLogin())),
    );
  }

  /** The next login on this phone goes to the same one without asking. */
  @Action(AccessAppSetCurrentDispatchTargetAtLogin)
  setCurrentDispatchTargetAtLogin(
    context: AccessAppContext,
    { dispatchTarget }: AccessAppSetCurrentDispatchTargetAtLogin,
  ): Observable<unknown> | void {
    const { dispatchTargets, selectedDispatchTarget } = context.getState();
    const account = this.store.selectSnapshot(getAccountForUser);
    // A phone given with the action wins over the one selected earlier; selectDispatchTarget
    // weighs that wish against the account and the known phones. If nothing comes out, the
    // selection becomes null.
    const target = selectDispatchTarget(account, dispatchTargets, dispatchTarget ?? selectedDispatchTarget) ?? null;
    context.patchState({ selectedDispatchTarget: target });
    // Without a phone nothing is dispatched, so the choice remembered for the account is not
    // overwritten with null.
    return target
      ? context.dispatch(new AccountsSetTalvorAccessDispatchTargetForUser(account?.userId, target))
      : undefined;
  }

  @Action(AccessAppRequestAccessAppDeepLink)
  requestAccessAppDeepLink(context: AccessAppContext): Observable<unknown> | void {
    const { selectedDispatchTarget } = context.getState();
    // The old request is dropped before the new one is sent. Otherwise a call without a usable
    // answer would leave the previous link in place for the launch, and a status of DISPATCHED
    // would let the verification ask about the old session.
    context.patchState({ accessAppData: null, authenticationStatus: null });
    // Without a selected phone there is nobody to send the request to, so the step ends here and
    // accessAppData stays null.
    return selectedDispatchTarget
      ? this.post(context, 'deepLink', { dispatchTargetId: selectedDispatchTarget.id }).pipe(
          tap((answer) => context.patchState({ accessAppData: answer?.accessApp ?? null })),
        )
      : undefined;
  }

  @Action(AccessAppLaunchAccessAppAtLogin)
  async launchAccessAppAtLogin(context: AccessAppContext): Promise<void> {
    const { accessAppData, isAccessAppInstalled } = context.getState();
    const isIos = Capacitor.getPlatform() === 'ios';
    const link = buildAccessAppDeepLink(accessAppData?.dispatcherInformation?.response, TwoFaSource.AUTH, isIos);
    // Both are needed: a link to open and an app to open it. If either is missing, the status
    // stays as it was, which is null after a fresh link request.
    if (link && isAccessAppInstalled) {
      // A rejected openUrl is treated like one that did not complete. The status then becomes
      // null, and the verification will not ask the server about a request that was not handed
      // over.
      const { completed } = await this.nativeAppService.openUrl(link).catch(() => ({ completed: false }));
      context.patchState({ authenticationStatus: completed ? AuthAppStatus.DISPATCHED : null });
    }
  }

  /** Asked once whenever the participant comes back from the authenticator app. */
  @Action(AccessAppVerifyAccessAppAuthenticationStatus)
  verifyAccessAppAuthenticationStatus(context: AccessAppContext): Observable<unknown> | void {
    const { accessAppData, authenticationStatus } = context.getState();
    // Coming back to the login for another reason, with no request handed over, must not cause a
    // call to the server.
    if (authenticationStatus !== AuthAppStatus.DISPATCHED) {
      return;
    }
    // Cleared before the call so that a second return while the answer is pending stops at the
    // check above instead of asking twice.
    context.patchState({ authenticationStatus: null });
    return this.post(context, 'status', { fidoUafSessionId: accessAppData?.sessionId }).pipe(
      switchMap((answer) => {
        if (UnpackStatus(answer?.accessApp?.status) === AuthAppStatus.SUCCEEDED) {
          return context.dispatch(new AccessAppOnSuccessfulAccessAppAuthentication());
        }
        // Not confirmed yet: the status goes back to DISPATCHED, so the next return from the app
        // passes the check and asks again. Nothing else follows here, so the loader has to be
        // stopped.
        context.patchState({ authenticationStatus: AuthAppStatus.DISPATCHED });
        return context.dispatch(new LoadingStopLoader({}));
      }),
    );
  }

  @Action(AccessAppOnSuccessfulAccessAppAuthentication)
  onSuccessfulAccessAppAuthentication(context: AccessAppContext): Observable<unknown> {
    return this.post(context, 'confirmation', {}).pipe(
      switchMap(() => {
        // The status is read after the confirmation has been answered; a value taken before the
        // call could be out of date.
        switch (context.getState().nevisStatus) {
          case LoginStatus.AUTHENTICATED:
            return context.dispatch(new BootFetchBootInfo());
          // A required new password is passed on as RECOVER_PASSWORD on this path, where the login
          // was confirmed in the app.
          case LoginStatus.NEW_PASSWORD_REQUIRED:
            return context.dispatch(new AuthUpdateNevisStatus(LoginStatus.RECOVER_PASSWORD));
          default:
            return of(undefined);
        }
      }),
    );
  }

  @Action(AccessAppOnSelectingLoginUsingPhone)
  loginUsingPhoneNumber(context: AccessAppContext): Observable<unknown> {
    const request = { channel: TwoFaChannel.SMS, isFromSecurityCode: false, source: TwoFaSource.AUTH };
    // The code is requested first and the status changes after that, so an error in the request
    // leaves the participant on the current step.
    return context
      .dispatch(new TwoFaRequestCode(request))
      .pipe(
        switchMap(() => context.dispatch(new AuthUpdateNevisStatus(LoginStatus.TWO_FACTOR_AUTHENTICATION_REQUIRED))),
      );
  }

  /**
   * Sends a request for this step and gives back the answer that the call left in the state, which
   * may be null; callers therefore read it with optional chaining. The request name, such as
   * 'deepLink' or 'status', is the key under which latestRequest tells a current call from an
   * outdated one, so different kinds of request need different names.
   */
  private post(context: AccessAppContext, request: string, body: object): Observable<LoginAnswer | null> {
    // The same app step serves two flows: in FORGOT_PASSWORD the body goes to RECOVER_PASSWORD, in
    // other sub flows to LOGIN.
    const isForgottenPassword = this.store.selectSnapshot(LOGIN_STATE).subFlow === AuthSubFlow.FORGOT_PASSWORD;
    const action = isForgottenPassword ? AuthEndpointAction.RECOVER_PASSWORD : AuthEndpointAction.LOGIN;
    const isCurrent = latestRequest(this, request, this.stepCall.followStep());
    // What ask emits is ignored; the response is taken from the state at that moment, so ask has
    // to store it before it emits.
    return this.stepCall
      .ask(context, action, body, { source: AuthStep.ACCESS_APP, isCurrent })
      .pipe(map(() => context.getState().response));
  }
}
