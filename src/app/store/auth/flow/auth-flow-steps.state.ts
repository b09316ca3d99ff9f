/*
 * Holds the ordered steps of the login and decides which one to enter when another part of the
 * login asks for the next. Most requests lead straight to enter, which looks the step up and
 * announces it with its index. Biometrics and language are checked first: biometrics passes on to
 * language when it has nothing to offer, and language leaves the flow when there is nothing to
 * choose.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { defer, EMPTY, switchMap, type Observable } from 'rxjs';
import { BiometricStatus, getAccountForUser } from '@app/server/actions/auth.actions';
import { PreferencesFetchAvailablePreferences } from '@app/server/actions/preferences.actions';
import { TranslateSetSelectedLanguage } from '@app/server/language/translate.actions';
import { isDeviceCultureSupportedBy } from '@app/server/language/cultures';
import { TranslateState } from '@app/server/language/translate.state';
import { UserState } from '@app/server/session/user.state';
import { BiometricService } from '@app/device/biometric/biometric.service';
import { FlowExit } from '@app/interaction/flow/flow.actions';
import type { FlowStep, FlowStepAction, FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { AccountsSetCompanyLanguageForUser } from '../accounts/accounts.actions';
import { getCompanyLanguages } from '../../preferences/preferences.selectors';
import { ActivatePhoneNumberSkipSecurityPhoneActivationAlert } from '../activate-phone-number/activate-phone-number.actions';
import { LOGIN_STATE, LoginMode } from '../login-state.types';
import { FlowAuthenticationNext, FlowOpenContactUs, FlowSetAuthCurrentStep } from './auth-flow.actions';
import { AuthStep } from './auth-step';

const help: FlowStepAction = { label: '', icon: 'help', stateAction: FlowOpenContactUs };
const skipActivation: FlowStepAction = {
  label: 'onboarding.button.Skip',
  icon: '',
  stateAction: ActivatePhoneNumberSkipSecurityPhoneActivationAlert,
};

/**
 * Fills in what the steps share: none can be quit, and going back has to be allowed explicitly.
 * Without a top action the actions key is left out altogether.
 */
function step(
  name: AuthStep,
  { canGoBack = false, top }: { canGoBack?: boolean; top?: FlowStepAction } = {},
): FlowStep {
  return { name, canGoBack, canQuit: false, ignoreQuitAlert: false, ...(top && { actions: { top } }) };
}

/**
 * The position is the index that enter announces, counted from zero: PASSWORD is 2 and
 * SELECT_LANGUAGE 19. Inserting a step shifts all that follow, and a step missing here can't be
 * entered.
 */
const steps = [
  step(AuthStep.PRIVACY_POLICY),
  step(AuthStep.USER_ID),
  step(AuthStep.PASSWORD, { canGoBack: true, top: help }),
  step(AuthStep.FORCED_UPGRADE),
  step(AuthStep.OUTAGE),
  step(AuthStep.USER_IDENTIFICATION, { canGoBack: true, top: help }),
  step(AuthStep.FIRST_TIME_USER_IDENTIFICATION, { canGoBack: true }),
  step(AuthStep.IDENTITY_QUESTIONNAIRE, { top: help }),
  step(AuthStep.ONE_TIME_PASSWORD, { top: help }),
  step(AuthStep.ACTIVATE_PHONE_NUMBER, { top: skipActivation }),
  step(AuthStep.ACCESS_APP),
  step(AuthStep.SECURITY_CODE),
  step(AuthStep.RESET_ACCOUNT, { canGoBack: true, top: help }),
  step(AuthStep.PASSWORD_LETTER, { top: help }),
  step(AuthStep.PASSWORD_LETTER_ACKNOWLEDGE),
  step(AuthStep.SET_PASSWORD, { canGoBack: true }),
  step(AuthStep.RECOVER_PASSWORD),
  step(AuthStep.NON_ELIGIBLE_USER),
  step(AuthStep.ENABLE_BIOMETRICS),
  // The last one: no login status leads away from it.
  step(AuthStep.SELECT_LANGUAGE),
];

type StepsContext = StateContext<FlowStepsStateModel>;

/** The steps of the login, and the two at its end that are passed over when there is nothing to ask. */
@State<FlowStepsStateModel>({
  name: 'authflowsteps',
  defaults: { setCurrentStepAction: null, nextAction: null, steps },
})
@Injectable()
export class AuthFlowStepsState {
  private readonly store = inject(Store);
  private readonly biometrics = inject(BiometricService);

  @Selector()
  static getSteps(state: FlowStepsStateModel): FlowStep[] {
    return state.steps;
  }

  @Action(FlowAuthenticationNext)
  authNext(context: StepsContext, { payload }: FlowAuthenticationNext): Observable<unknown> | void {
    switch (payload?.step) {
      // A request without a payload or step changes nothing.
      case undefined:
        return;
      case AuthStep.ENABLE_BIOMETRICS:
        return this.handleEnableBiometricStep(context);
      case AuthStep.SELECT_LANGUAGE:
        return this.handleSelectLanguageStep(context);
      default:
        return this.enter(context, payload!.step);
    }
  }

  /**
   * Offers biometrics only if the device has it, the session holds a secret to save and the
   * account hasn't decided. ENABLED and NOT_ENABLED are decisions; NONE, RENEW or no status lets
   * the page appear.
   */
  private handleEnableBiometricStep(context: StepsContext): Observable<unknown> {
    return defer(() => this.biometrics.isAvailable()).pipe(
      switchMap((isAvailable) => {
        // Read after the device has answered, so the decision rests on the account as it is then.
        const status = this.store.selectSnapshot(getAccountForUser)?.biometricEnabled;
        const isDecided = status === BiometricStatus.ENABLED || status === BiometricStatus.NOT_ENABLED;
        return isAvailable && this.store.selectSnapshot(UserState.getUserSecret) && !isDecided
          ? this.enter(context, AuthStep.ENABLE_BIOMETRICS)
          : context.dispatch(new FlowAuthenticationNext({ step: AuthStep.SELECT_LANGUAGE }));
      }),
    );
  }

  /** The company's language is asked once, and only of those whose phone speaks none that the company offers. */
  private handleSelectLanguageStep(context: StepsContext): Observable<unknown> {
    const account = this.store.selectSnapshot(getAccountForUser);
    // Spares the fetch below for an account whose company language is already set.
    if (account?.userCompanyLanguageSet) {
      return context.dispatch(new FlowExit());
    }
    // The languages are read only after this fetch has completed; an earlier snapshot could miss
    // them.
    return context.dispatch(new PreferencesFetchAvailablePreferences(true)).pipe(
      switchMap(() => {
        const languages = this.store.selectSnapshot(getCompanyLanguages);
        // With nothing to choose from, the page would be empty, so the flow ends.
        if (languages.length === 0) {
          return context.dispatch(new FlowExit());
        }
        // Both must hold: the app supports the system language, and the device's culture fits one
        // that the company offers. If either fails, the participant chooses on the page.
        const isOffered =
          this.store.selectSnapshot(TranslateState.getSystemLanguageSupported) && isDeviceCultureSupportedBy(languages);
        if (!isOffered) {
          return this.enter(context, AuthStep.SELECT_LANGUAGE);
        }
        const { code, name } = this.store.selectSnapshot(TranslateState.getLanguage);
        const language = { code, name };
        // The result isn't returned or waited for, so the flow can exit while the language is
        // still being saved.
        context.dispatch([
          new TranslateSetSelectedLanguage(language),
          new AccountsSetCompanyLanguageForUser({ userId: account?.userId, language }),
        ]);
        // The session has spoken it since its first answer, so nothing waits until the company knows of it.
        return context.dispatch(new FlowExit());
      }),
    );
  }

  /**
   * Announces a step through FlowSetAuthCurrentStep; the steps kept here don't change.
   */
  private enter(context: StepsContext, path: AuthStep): Observable<unknown> {
    const { steps } = context.getState();
    const currentStepIndex = steps.findIndex(({ name }) => name === path);
    // A name that isn't in the list completes quietly, and the current step stays.
    if (currentStepIndex < 0) {
      return EMPTY;
    }
    // Who comes by a remembered account has no page to type a user id on.
    const isRemembered = this.store.selectSnapshot(LOGIN_STATE).loginMode === LoginMode.SAVED_USER;
    const definition = steps[currentStepIndex];
    // Makes a copy for this one case and leaves the stored definition alone. PASSWORD normally
    // allows going back; with SAVED_USER it is announced with canGoBack false, while its help
    // action stays.
    const state = path === AuthStep.PASSWORD && isRemembered ? { ...definition, canGoBack: false } : definition;
    return context.dispatch(new FlowSetAuthCurrentStep({ path, currentStepIndex, state }));
  }
}
