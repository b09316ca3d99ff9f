/*
 * Holds who is logging in and how far that has come, and leads from the user id over the session
 * and the password to the logout. A typed id is set and opens its session at once; a remembered
 * account opens it with the login or with a forgotten password. An account must be set before its
 * session opens, because that also chooses the server address. The handlers patch the state and
 * dispatch what comes next, while LoginCall, UserVerification and LoginServer do the talking to
 * the server. Child states listen to some of the same actions.
 */
import { inject, Injectable } from '@angular/core';
import { ResetForm } from '@ngxs/form-plugin';
import { Action, createSelector, Selector, State, Store, type StateContext } from '@ngxs/store';
import { defer, switchMap, type Observable } from 'rxjs';
import { EnvironmentName, EnvironmentSelector } from '@app/base/settings/build-config';
import { ApplicationSetApplicationSource } from '@app/server/session/application.actions';
import {
  AuthDoLogout,
  AuthUpdateAuthStatus,
  AuthUpdateNevisStatus,
  BiometricStatus,
  getAccountForUser,
  getCurrentAccountInfo,
  isLoggedIn,
  LoginStatus,
} from '@app/server/actions/auth.actions';
import { ReportPrepareSessionEntry } from '@app/server/report/report.actions';
import { SplashScreenShowSplashScreen } from '@app/server/actions/splash-screen.actions';
import { TranslateSetLanguageAndUseStaticTranslations } from '@app/server/language/translate.actions';
import { TwoFaChannel } from '@app/server/actions/two-fa.actions';
import { UserUpdateFormattingPreference } from '@app/server/session/user.actions';
import { CertificatePinningMode, NativeWebApiClient } from '@app/server/connection/native-web-api-client';
import { resolveDeviceCulture } from '@app/server/language/cultures';
import { TranslateState } from '@app/server/language/translate.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  AuthDoLogin,
  AuthDoNevisLogout,
  AuthEstablishNewSession,
  AuthRestartLogin,
  AuthSendUserId,
  AuthSetAuthSubFlow,
  AuthSetFPCForBiometric,
  AuthSetUserIdAndEnvironment,
  AuthSubFlow,
  AuthTriggerForgotPassword,
  AuthVerifyUser,
} from './auth.actions';
import {
  LoginMessagesFetchLoginMessages,
  LoginMessagesInitializeDataCenterAndFetchLoginMessages,
  LoginMessagesResolveAndStoreDataCenter,
} from './login-messages/login-messages.actions';
import { TwoFaRequestCode } from '../two-fa/two-fa.actions';
import { AccessAppCheckAccessAppPresenceAtLogin } from './access-app/access-app.actions';
import { authStateChildren } from './auth-state-children';
import { callCenterContacts, type CallCenterContact } from './call-center-contacts';
import { LoginMode, USER_FORM, type AuthStateModel } from './login-state.types';
import type { LoginAnswer } from './login/login-answer';
import { forgetPasswords } from './login/forget-passwords';
import { LoginCall } from './login/login-call';
import { LoginServer } from './login/login-server';
import { loginStepDefaults } from './login/login-step';
import { parseUserId } from './login/parse-user-id';
import { UserVerification } from './login/user-verification';
import { UserIdentificationResetUserIdentificationForm } from './user-identification/user-identification.actions';
import { UserLocationState } from './user-location/user-location.state';

type AuthContext = StateContext<AuthStateModel>;

/** The reload that follows the second half of a logout cuts off what is still on its way. */
const timeForParticipantLogout = 200;

/** Who logs in, how, and how far the login has come. */
@State<AuthStateModel>({
  name: 'authState',
  defaults: {
    ...loginStepDefaults,
    userId: '',
    fpc: null,
    loginMode: LoginMode.NEW_USER,
    isLoggedIn: false,
    isLoading: false,
    channel: TwoFaChannel.SMS,
    callCenterContacts,
    environment: null,
    subFlow: AuthSubFlow.LOGIN,
  },
  children: authStateChildren,
})
@Injectable()
export class AuthState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly loginServer = inject(LoginServer);
  private readonly loginCall = inject(LoginCall);
  private readonly userVerification = inject(UserVerification);

  static readonly isLoggedIn = isLoggedIn;
  /** The user id as stored accounts hold it: with the environment's prefix. */
  static readonly getCurrentAccountInfo = getCurrentAccountInfo;
  static readonly getAccountForUser = getAccountForUser;
  /**
   * Compares with ENABLED alone, so a missing account and any other status both give false.
   */
  static readonly isBiometricEnabled = createSelector(
    [getAccountForUser],
    (account) => account?.biometricEnabled === BiometricStatus.ENABLED,
  );

  @Selector()
  static getState(state: AuthStateModel): AuthStateModel {
    return state;
  }

  @Selector()
  static getChannel(state: AuthStateModel): TwoFaChannel {
    return state.channel;
  }

  @Selector()
  static getNevisStatus(state: AuthStateModel): LoginStatus {
    return state.nevisStatus;
  }

  @Selector()
  static getNevisResponse(state: AuthStateModel): LoginAnswer | null {
    return state.response;
  }

  @Selector()
  static loginMode(state: AuthStateModel): LoginMode {
    return state.loginMode;
  }

  @Selector()
  static isLoading(state: AuthStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getCallCenterContacts(state: AuthStateModel): readonly CallCenterContact[] {
    return state.callCenterContacts;
  }

  @Selector()
  static getFormState(state: AuthStateModel): Pick<AuthStateModel, 'passwordForm' | 'userForm'> {
    return { passwordForm: state.passwordForm, userForm: state.userForm };
  }

  /**
   * The bare id, where getCurrentAccountInfo has the prefix: for TST12345 this is 12345.
   */
  @Selector()
  static getUserIDWithoutPrefix(state: AuthStateModel): string {
    return state.userId;
  }

  @Selector()
  static getSubFlow(state: AuthStateModel): AuthSubFlow {
    return state.subFlow;
  }

  @Action(AuthSetAuthSubFlow)
  setAuthSubFlow(context: AuthContext, { subFlow }: AuthSetAuthSubFlow): void {
    context.patchState({ subFlow });
  }

  /** Up to here a failed boot is tried again with the same password, and an outdated one is asked for with the new one. */
  @Action(AuthUpdateAuthStatus)
  updateAuthStatus(context: AuthContext, { payload }: AuthUpdateAuthStatus): void {
    context.patchState({ isLoggedIn: payload });
    // Happens whatever the payload is, so the passwords are gone after a change to false as well.
    context.dispatch(forgetPasswords());
  }

  @Action(AuthUpdateNevisStatus)
  updateNevisStatus(context: AuthContext, { payload }: AuthUpdateNevisStatus): void {
    // AuthFacade watches this status and moves the pages on when it changes; setting the same one
    // again moves nothing.
    context.patchState({ nevisStatus: payload });
  }

  @Action(AuthSetFPCForBiometric)
  setFpcForBiometric(context: AuthContext, { payload }: AuthSetFPCForBiometric): void {
    // The secret that is sent in place of the password. An action without a payload clears it.
    context.patchState({ fpc: payload ?? null });
  }

  /** The states of the second factor send the request; the login only remembers the channel. */
  @Action(TwoFaRequestCode)
  rememberChannel(context: AuthContext, { payload }: TwoFaRequestCode): void {
    // A request without a channel keeps the remembered one. Unlike AuthTwoFaState, this does not
    // look at the source, so a code asked for outside the login counts too.
    if (payload.channel) {
      context.patchState({ channel: payload.channel });
    }
  }

  @Action(AuthRestartLogin)
  restartLogin(context: AuthContext): Observable<void> {
    // Back to the mode in which doLogin opens no session, since the next id will be typed and sent
    // first.
    context.patchState({ loginMode: LoginMode.NEW_USER });
    return context.dispatch([new ResetForm({ path: USER_FORM, value: { username: '' } }), ...forgetPasswords()]);
  }

  @Action(AuthSetUserIdAndEnvironment)
  setUserIdAndEnvironment(
    context: AuthContext,
    { userId: given, returningUser, updateNevisStatus }: AuthSetUserIdAndEnvironment,
  ): void {
    // The form is read where the action brings null or undefined; an empty text counts as given.
    // TST12345 is split into the environment TST and the id 12345.
    const { userId, environment } = parseUserId(given ?? context.getState().userForm?.model?.username);
    // The secret goes with the account before, so whoever logs in with one must set it after this
    // action, not ahead of it.
    context.patchState({
      userId,
      environment,
      fpc: null,
      loginMode: returningUser ? LoginMode.SAVED_USER : LoginMode.NEW_USER,
    });
    // A remembered account skips the question for the user id and goes straight to the password.
    // Callers that pass false change the account without moving the page.
    if (updateNevisStatus) {
      const nevisStatus = returningUser ? LoginStatus.PASSWORD_REQUIRED : LoginStatus.NOT_AUTHENTICATED;
      context.patchState({ nevisStatus });
    }
    this.selectEnvironment(environment);
    context.dispatch([
      ...forgetPasswords(),
      // The address that was typed for one account is nobody's business at the next.
      new UserIdentificationResetUserIdentificationForm(),
    ]);
    // Comes after the patch above, because the stored account is looked up for the user who is
    // current now.
    this.speakLanguageOfAccount(context);
  }

  @Action(AuthSendUserId)
  sendUserId(context: AuthContext): Observable<unknown> {
    // The session waits until the account is set. Opened earlier, it would go to the address and
    // with the id of the account before.
    return context
      .dispatch(new AuthSetUserIdAndEnvironment())
      .pipe(switchMap(() => context.dispatch(new AuthEstablishNewSession())));
  }

  @Action(AuthEstablishNewSession)
  establishNewSession(context: AuthContext, { skipValidation }: AuthEstablishNewSession): Observable<unknown> | void {
    // Stands before the early return, so the channel falls back to SMS even when the session
    // itself is skipped.
    context.patchState({ channel: TwoFaChannel.SMS });
    if (skipValidation) {
      return;
    }
    // Neither the access app nor the user is checked on a development server; the login goes
    // straight to the password.
    if (this.loginServer.isDevelopmentServer) {
      return context.dispatch(new AuthUpdateNevisStatus(LoginStatus.PASSWORD_REQUIRED));
    }
    // A static field, so it holds for the client as a whole, and it has to be set before the
    // requests that follow.
    NativeWebApiClient.certificatePinningMode = CertificatePinningMode.VERIFY;
    // The user is verified once the check for the access app has completed; if that fails,
    // AuthVerifyUser is not sent.
    return context
      .dispatch(new AccessAppCheckAccessAppPresenceAtLogin())
      .pipe(switchMap(() => context.dispatch(new AuthVerifyUser())));
  }

  @Action(AuthVerifyUser)
  verifyUser(context: AuthContext): Observable<unknown> {
    return this.userVerification.verify(context);
  }

  @Action(LoginMessagesInitializeDataCenterAndFetchLoginMessages)
  initializeDataCenterAndFetchLoginMessages(context: AuthContext): Observable<unknown> {
    // Read once, so that both actions speak of the same account even if another is set in between.
    // Without a stored account both get undefined.
    const account = this.store.selectSnapshot(getAccountForUser);
    return context
      .dispatch(new LoginMessagesResolveAndStoreDataCenter(account?.dataCenter))
      .pipe(switchMap(() => context.dispatch(new LoginMessagesFetchLoginMessages(account?.loginMessagesEnvironment))));
  }

  /** A typed user id has opened its session already; a remembered one does it here. */
  @Action(AuthDoLogin)
  doLogin(context: AuthContext, { ignoreCertificateCheck, isFromChangePassword }: AuthDoLogin): Observable<unknown> {
    // For a remembered user and a plain AuthDoLogin this is false || false, so the session is
    // opened. For a typed id it is false || true, and the session is skipped.
    const skipValidation = ignoreCertificateCheck || context.getState().loginMode !== LoginMode.SAVED_USER;
    // A forgotten password that has come back to mind leads here too.
    context.patchState({ isLoading: true, subFlow: AuthSubFlow.LOGIN });
    // A dispatch starts at once, even if nobody subscribes. The defer holds it back until
    // LoginCall wants the session.
    return this.loginCall.logIn(
      context,
      defer(() => context.dispatch(new AuthEstablishNewSession(skipValidation))),
      isFromChangePassword,
    );
  }

  @Action(AuthTriggerForgotPassword)
  triggerForgotPassword(context: AuthContext): Observable<unknown> {
    // A typed id has had its session opened by sendUserId, so only a remembered account needs one
    // here.
    const skipValidation = context.getState().loginMode === LoginMode.NEW_USER;
    return context.dispatch(new AuthEstablishNewSession(skipValidation)).pipe(
      switchMap(() => {
        // Set after the session, which on a development server has just put PASSWORD_REQUIRED
        // here; the other way round that status would win. The sub flow follows last, so a failure
        // on the way leaves it unchanged.
        context.patchState({ nevisStatus: LoginStatus.USER_IDENTIFICATION_REQUIRED });
        return context.dispatch(new UserIdentificationResetUserIdentificationForm());
      }),
      switchMap(() => context.dispatch(new AuthSetAuthSubFlow(AuthSubFlow.FORGOT_PASSWORD))),
    );
  }

  /** Tells the server and then restarts the app, so that nothing of the session stays in memory. */
  @Action(AuthDoLogout)
  doLogout(context: AuthContext, { logoutSource }: AuthDoLogout): void {
    context.dispatch(new SplashScreenShowSplashScreen());
    if (logoutSource) {
      context.dispatch(new ApplicationSetApplicationSource(logoutSource));
    }
    context.patchState({ isLoading: true });
    context.dispatch([new ReportPrepareSessionEntry('end'), ...forgetPasswords()]);
    // Runs in a later turn, after the synchronous work of the dispatches above, so the passwords
    // have been told to go before the server hears of the logout.
    setTimeout(() => this.webApi.get('participant', 'logout'));
    // Starts 200 milliseconds later without waiting for the first answer, so a slow or failed
    // request does not hold up the second half.
    setTimeout(() => context.dispatch(new AuthDoNevisLogout()), timeForParticipantLogout);
  }

  @Action(AuthDoNevisLogout)
  doNevisLogout(): Observable<unknown> {
    return this.loginServer.logOut();
  }

  /** An environment that this build may not use becomes production; in China that is a server of its own. */
  private selectEnvironment(environment: EnvironmentName | null): void {
    EnvironmentSelector.set(environment);
    // The name is read back after setting it, because the selector may have settled on another:
    // TST can turn into PROD here, and in China then into PROD_CN.
    if (EnvironmentSelector.name === EnvironmentName.PROD && this.isInChina()) {
      EnvironmentSelector.set(EnvironmentName.PROD_CN);
    }
    // Read after both changes, so that the address belongs to the environment finally chosen.
    this.loginServer.useAddress(EnvironmentSelector.baseUrl);
  }

  private isInChina(): boolean {
    // Whether the filing number is shown serves as the sign for China. It is a snapshot: a place
    // resolved later has no effect until an account is set again.
    return this.store.selectSnapshot(UserLocationState.showAppFilingNumber);
  }

  private speakLanguageOfAccount(context: AuthContext): void {
    const account = this.store.selectSnapshot(getAccountForUser);
    if (!account) {
      this.speakLanguageOfDevice(context);
      return;
    }
    // An account without a stored language keeps the one spoken now, but its formatting is passed
    // on in either case.
    if (account.selectedLanguage) {
      const { code, name } = account.selectedLanguage;
      context.dispatch(new TranslateSetLanguageAndUseStaticTranslations({ code, name }));
    }
    context.dispatch(new UserUpdateFormattingPreference(account.formattingLocale));
  }

  /** Somebody new has not chosen the language that the account before brought with it, and would take it into the session. */
  private speakLanguageOfDevice(context: AuthContext): void {
    const { culture } = resolveDeviceCulture();
    // Compared by code, so the same language is not set twice. Where none is selected yet,
    // undefined differs from the code and the device's language is taken.
    if (this.store.selectSnapshot(TranslateState.getLanguage)?.code !== culture.code) {
      context.dispatch(new TranslateSetLanguageAndUseStaticTranslations(culture));
    }
  }
}
