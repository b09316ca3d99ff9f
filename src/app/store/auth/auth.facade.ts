import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createModelSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { combineLatest, filter, map, type Observable } from 'rxjs';
import { ApplicationReloadApp, ApplicationUpgradeApp } from '@app/server/session/application.actions';
import { AuthDoLogout, AuthUpdateNevisStatus, LoginStatus } from '@app/server/actions/auth.actions';
import { BootFetchBootInfo, BootSetBootInfo } from '@app/server/boot/boot.actions';
import { TranslateSetSelectedLanguage, type Culture } from '@app/server/language/translate.actions';
import { TranslateState } from '@app/server/language/translate.state';
import { ApplicationState } from '@app/server/session/application.state';
import { SecureStorageState } from '@app/device/secure-storage/secure-storage.state';
import { AlertCloseQuestion } from '@app/interaction/alert/alert.actions';
import { FlowExit, FlowInitContext } from '@app/interaction/flow/flow.actions';
import { FlowFacade } from '@app/interaction/flow/flow.facade';
import { getCurrentFlowName } from '@app/interaction/flow/flow.selectors';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { ModalService } from '@app/interaction/modal/modal.service';
import { AccountsSetCompanyLanguageForUser } from './accounts/accounts.actions';
import {
  AuthDoLogin,
  AuthRestartLogin,
  AuthSendUserId,
  AuthSetUserIdAndEnvironment,
  AuthTriggerForgotPassword,
} from './auth.actions';
import { arePreferencesLoading, getCompanyLanguages } from '../preferences/preferences.selectors';
import { AccountsState } from './accounts/accounts.state';
import { maskUserId } from './accounts/user-id-mask';
import { AuthTwoFaState } from './auth-two-fa/auth-two-fa.state';
import { AuthState } from './auth.state';
import { FlowAuthenticationNext, FlowSetAuthenticationFlowContext } from './flow/auth-flow.actions';
import { AuthFlowState } from './flow/auth-flow.state';
import { authFlowName, type AuthStep } from './flow/auth-step';
import { stepOfStatus } from './flow/step-of-status';
import { LoginMode } from './login-state.types';
import { LogoutService } from './logout.service';

const getLanguageViewState = createModelSelector({
  languages: getCompanyLanguages,
  selectedLanguage: TranslateState.getLanguage,
  isPreferencesLoading: arePreferencesLoading,
});

/** How the pages use the login. It also moves them on whenever the status of the login changes. */
@Injectable({ providedIn: 'root' })
export class AuthFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly actions = inject(Actions);
  private readonly flowFacade = inject(FlowFacade);
  private readonly router = inject(Router);
  private readonly modalService = inject(ModalService);
  private lastStatus = LoginStatus.NOT_AUTHENTICATED;

  /** The step on screen. */
  currentStepName?: AuthStep;

  readonly nevisStatus$ = this.store.select(AuthState.getNevisStatus);
  readonly loginMode$ = this.store.select(AuthState.loginMode);
  readonly isLoggedIn$ = this.store.select(AuthState.isLoggedIn);
  readonly isLoading$ = this.store.select(AuthState.isLoading);
  readonly getNevisResponse$ = this.store.select(AuthState.getNevisResponse);
  readonly callCenterContacts$ = this.store.select(AuthState.getCallCenterContacts);
  /** With the environment's prefix. */
  readonly getSelectUserId$ = this.store.select(AuthState.getCurrentAccountInfo);
  /** The same for the pages to show: a remembered one is nobody else's business. */
  readonly shownUserId$ = combineLatest([this.getSelectUserId$, this.loginMode$]).pipe(
    map(([userId, loginMode]) => (loginMode === LoginMode.NEW_USER ? userId : maskUserId(userId))),
  );
  /** The security phone, all but its last digits hidden. */
  readonly getPhoneNumber$ = this.store.select(AuthTwoFaState.getPhoneNumber);
  readonly hasStoredAccounts$ = this.store.select(AccountsState.hasStoredAccounts);
  readonly currentStepName$ = this.store.select(AuthFlowState.getCurrentStepName);
  /** Whole hours that the app was last in the background. */
  readonly getBackgroundTime$ = this.store.select(ApplicationState.getBackgroundTimeDurationInHours);
  readonly isSecureStorageAvailable$ = this.store.select(SecureStorageState.secureStorageAvailable);
  readonly getIsSettingCompanyLanguageInProgress = this.store.select(
    TranslateState.getIsSettingCompanyLanguageInProgress,
  );
  readonly languageViewState$ = this.store.select(getLanguageViewState);
  readonly successOfSetUserIdAndEnvironment$ = this.actions.pipe(ofActionSuccessful(AuthSetUserIdAndEnvironment));
  readonly successOfBeginAddAccount$ = this.actions.pipe(ofActionSuccessful(AuthRestartLogin));

  constructor() {
    // From the first page on it answers the buttons of all alerts that log out.
    inject(LogoutService);
    this.currentStepName$.pipe(filter(Boolean)).subscribe((name) => {
      this.currentStepName = name;
      this.closeWhatLiesOverPage();
    });
    this.nevisStatus$.subscribe((status) => {
      const hasChanged = status !== this.lastStatus;
      this.lastStatus = status;
      if (hasChanged) {
        void this.authNext();
      }
    });
    this.actions.pipe(ofActionSuccessful(BootSetBootInfo)).subscribe(() => {
      this.closeWhatLiesOverPage();
      this.updateNevisStatus(LoginStatus.BOOT_COMPLETE);
    });
    this.actions
      .pipe(ofActionSuccessful(TranslateSetSelectedLanguage))
      .subscribe(() => this.navigateBackToOnboarding());
  }

  initAuthFlow(addOptions = true): void {
    this.store.dispatch([new FlowInitContext(authFlowName), new FlowSetAuthenticationFlowContext({ addOptions })]);
  }

  restartAuthFlow(): void {
    this.initAuthFlow(false);
  }

  /** Without a step the status of the login decides. */
  async authNext(step?: AuthStep): Promise<void> {
    await this.flowFacade.clearExceptionsAndKeyboardStatus();
    this.store.dispatch(new FlowAuthenticationNext(step && { step }));
  }

  async authExit(): Promise<void> {
    await this.flowFacade.clearExceptionsAndKeyboardStatus();
    this.store.dispatch(new FlowExit());
  }

  sendUserId(target: string): Observable<void> {
    return this.loadingService.dispatch(new AuthSendUserId(), { target });
  }

  loginWithUserIdAndPassword(): Observable<void> {
    return this.store.dispatch(new AuthDoLogin());
  }

  triggerForgotPassword(): Observable<void> {
    return this.loadingService.dispatch(new AuthTriggerForgotPassword());
  }

  /** The administrator view boots without a login. */
  loginAdmin(): Observable<void> {
    return this.store.dispatch(new BootFetchBootInfo());
  }

  updateNevisStatus(status: LoginStatus): void {
    this.store.dispatch(new AuthUpdateNevisStatus(status));
  }

  /**
   * Lets a step that has come in ask for the same next step as at an earlier try, also when the browser's own back button
   * has led to it. Whoever has gone on already must not be called back. A step that no status leads to has none.
   */
  enterStep(step: AuthStep, status?: LoginStatus): void {
    const { isLoading, isLoggedIn } = this.store.selectSnapshot(AuthState.getState);
    const isShown = this.router.url.split(/[?#]/)[0] === `/${authFlowName}/${step}`;
    if (isShown && !isLoading && !isLoggedIn) {
      if (status) {
        this.updateNevisStatus(status);
      }
      if (this.currentStepName !== step) {
        this.store.dispatch(new FlowAuthenticationNext({ step }));
      }
    }
  }

  updateValidation(path?: string): Observable<void> {
    return this.store.dispatch(new FormUpdateFormValidation(path));
  }

  doLogout(): void {
    this.store.dispatch(new AuthDoLogout());
  }

  reloadApp(showSplashScreen = false): void {
    this.store.dispatch(new ApplicationReloadApp(null, showSplashScreen));
  }

  upgradeApp(): void {
    this.store.dispatch(new ApplicationUpgradeApp());
  }

  setUserCompanyLanguage({ code, name }: Culture): void {
    const userId = this.store.selectSnapshot(AuthState.getAccountForUser)?.userId;
    const language = { code, name };
    this.store.dispatch([
      new TranslateSetSelectedLanguage(language),
      new AccountsSetCompanyLanguageForUser({ userId, language }),
    ]);
  }

  hasUserStoredAccounts(): boolean {
    return this.store.selectSnapshot(AccountsState.hasStoredAccounts);
  }

  /** Whether the status of the login opens another page than this step's. */
  leadsAwayFrom(step: AuthStep): boolean {
    const next = stepOfStatus[this.store.selectSnapshot(AuthState.getNevisStatus)];
    return !!next && next !== step;
  }

  /** Help and questions of a page that the login has left by itself would act on the next one, or on the session. */
  private closeWhatLiesOverPage(): void {
    this.store.dispatch(new AlertCloseQuestion());
    void this.modalService.dismissAll();
  }

  /** The choice of the company's language is the last that a login asks. */
  private navigateBackToOnboarding(): void {
    if (this.store.selectSnapshot(getCurrentFlowName) === authFlowName) {
      void this.authExit();
    }
  }
}
