/*
 * Keeps the login wizard's list of steps together with the index of the current one, and turns
 * login actions into page changes. The first step is chosen from the stored privacy, version,
 * outage and login mode data, while going back follows the address that the router shows after the
 * pop. Both paths end in `FlowSetAuthCurrentStep`, whose handler updates the list and the index
 * first and then navigates. The router's address is the second source of truth: it corrects the
 * index when a navigation fails.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { ResetForm } from '@ngxs/form-plugin';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, throwError, type Observable } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { getCurrentAccountInfo } from '@app/server/actions/auth.actions';
import { FileProxyLogExceptionEntryToFileProxy, LogSeverity } from '@app/server/logging/backend-logging.actions';
import { SymbolicLinksHandleInternalLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import { flowDefaults, type FlowStateModel } from '@app/interaction/flow/flow.types';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { maskUserId } from '../accounts/user-id-mask';
import { LOGIN_STATE, LoginMode, PASSWORD_FORM } from '../login-state.types';
import { LoginMessagesState } from '../login-messages/login-messages.state';
import { UserLocationState } from '../user-location/user-location.state';
import {
  FlowAuthenticationBack,
  FlowAuthenticationNext,
  FlowOpenContactUs,
  FlowSetAuthCurrentStep,
  FlowSetAuthenticationFlowContext,
} from './auth-flow.actions';
import { AuthFlowStepsState } from './auth-flow-steps.state';
import { authFlowName, AuthStep } from './auth-step';
import { stepOfStatus } from './step-of-status';

type AuthFlowContext = StateContext<FlowStateModel>;

/** The login as a wizard. Its steps follow the login status and not one another. */
@State<FlowStateModel>({
  name: authFlowName,
  defaults: flowDefaults({
    name: authFlowName,
    exitPath: ['branding'],
    exitAnimation: PageTransition.FLIP,
    backAction: FlowAuthenticationBack,
  }),
})
@Injectable()
export class AuthFlowState {
  private readonly store = inject(Store);
  private readonly navigationService = inject(NavigationService);
  private readonly router = inject(Router);

  @Selector()
  static getState(state: FlowStateModel): FlowStateModel {
    return state;
  }

  @Selector()
  static getCurrentStepName(state: FlowStateModel): AuthStep | undefined {
    return currentStepOf(state);
  }

  /**
   * Without `addOptions` the list of steps stays as it is, including the `canGoBack` flags that
   * were changed on the way. If the chosen step is not in the list, the index remains 0 and no
   * navigation follows.
   */
  @Action(FlowSetAuthenticationFlowContext)
  setAuthFlowContext(context: AuthFlowContext, { payload }: FlowSetAuthenticationFlowContext): Observable<void> {
    if (payload.addOptions) {
      context.patchState({ flowSteps: [...this.store.selectSnapshot(AuthFlowStepsState.getSteps)] });
    }
    context.patchState({ currentStepIndex: 0 });
    const path = this.chooseFirstStep();
    // The index is looked up in the state as it is after the patches above, so it fits a list that
    // has just been replaced.
    return context.dispatch(
      new FlowSetAuthCurrentStep({
        path,
        currentStepIndex: indexOf(context.getState(), path),
        state: { canGoBack: false },
        replaceUrl: true,
      }),
    );
  }

  /**
   * The step to change is found by its name, but `currentStepIndex` is stored as given, so a
   * caller has to pass the index that belongs to `path`. A path that is not in the list changes
   * neither state nor page.
   */
  @Action(FlowSetAuthCurrentStep)
  setAuthCurrentStep(context: AuthFlowContext, { payload }: FlowSetAuthCurrentStep): Observable<void> | void {
    const state = context.getState();
    const index = indexOf(state, payload.path);
    if (index < 0) {
      return;
    }
    const formerStep = currentStepOf(state);
    // `with` and the spread build a new array and a new step, as NGXS state must not be changed in
    // place. `state` therefore still holds the old list and index afterwards.
    context.patchState({
      flowSteps: state.flowSteps.with(index, { ...state.flowSteps[index], ...payload.state }),
      currentStepIndex: payload.currentStepIndex,
    });
    if (formerStep === AuthStep.FORCED_UPGRADE) {
      const text = `Authentication terminal Page: ${formerStep}`;
      // This dispatch is not part of the returned observable, so the navigation does not wait for
      // the log entry.
      context.dispatch(new FileProxyLogExceptionEntryToFileProxy(text, LogSeverity.INFO));
    }
    const { replaceUrl, fromBack } = payload;
    const animationDirection = fromBack ? 'back' : 'forward';
    // The name 'auth' and the path 'password' give '/auth/password', the form that `shownStep`
    // takes apart again.
    const address = `/${state.name}/${payload.path}`;
    // The index already points to the new step when the navigation starts. On a failure it is set
    // back to the page still shown, and the error is passed on to whoever dispatched the action.
    return context
      .dispatch(new FlowNavigateForward([address], { replaceUrl, animated: true, animationDirection }))
      .pipe(
        catchError((failure) => {
          this.stayOnPage(context);
          return throwError(() => failure);
        }),
      );
  }

  /** Opens the step that the login status asks for. */
  @Action(FlowAuthenticationNext)
  authNext(context: AuthFlowContext, { payload }: FlowAuthenticationNext): Observable<void> | void {
    const state = context.getState();
    // An action that names its step is passed over here, which also keeps the one dispatched below
    // from being resolved a second time. Nothing happens either while the list is empty or once
    // its last step is current.
    if (payload || !state.flowSteps.length || state.currentStepIndex === state.flowSteps.length - 1) {
      return;
    }
    // A status without an entry gives undefined and is ignored, as is one that asks for the
    // current step: PASSWORD_REQUIRED does nothing while 'password' is current.
    const step = stepOfStatus[this.store.selectSnapshot(LOGIN_STATE).nevisStatus];
    if (step && step !== currentStepOf(state)) {
      return context.dispatch(new FlowAuthenticationNext({ step }));
    }
  }

  @Action(FlowAuthenticationBack)
  async authBack(context: AuthFlowContext): Promise<void> {
    // State and address are read only after the pop has finished, since the address decides which
    // step is set.
    await this.navigationService.pop();
    const state = context.getState();
    const path = this.shownStep();
    const index = indexOf(state, path);
    if (index < 0) {
      return;
    }
    // If the address still names the current step, the pop has not led to another one, and the
    // login starts again at the user ID. With 'security-code' current and '/auth/password' shown,
    // the other branch makes 'password' current.
    if (path === currentStepOf(state) || path === AuthStep.USER_ID) {
      this.returnToUserId(context);
    } else {
      // The step's own flag is handed back to it, so the merge leaves it unchanged.
      const { canGoBack } = state.flowSteps[index];
      context.dispatch(
        new FlowSetAuthCurrentStep({ path, currentStepIndex: index, state: { canGoBack }, fromBack: true }),
      );
    }
  }

  @Action(FlowOpenContactUs)
  openContactUs(context: AuthFlowContext): Observable<void> {
    return context.dispatch(new SymbolicLinksHandleInternalLinkRequest('LOGIN-HELP'));
  }

  /**
   * The order of the checks is their priority: an app that is too old during an outage gets
   * FORCED_UPGRADE and not OUTAGE. The admin view starts at the password whatever the login mode
   * is.
   */
  private chooseFirstStep(): AuthStep {
    if (this.store.selectSnapshot(UserLocationState.isPrivacyPolicyPending)) {
      return AuthStep.PRIVACY_POLICY;
    }
    if (!this.store.selectSnapshot(LoginMessagesState.isCurrentAppVersionSupported)) {
      return AuthStep.FORCED_UPGRADE;
    }
    if (this.store.selectSnapshot(LoginMessagesState.getCriticalMessage)) {
      return AuthStep.OUTAGE;
    }
    const isKnown = this.store.selectSnapshot(LOGIN_STATE).loginMode === LoginMode.SAVED_USER;
    return isKnown || BuildConfig.isAdminView ? AuthStep.PASSWORD : AuthStep.USER_ID;
  }

  /** After a page that could not be loaded, the same answer of the server has to lead there again. */
  private stayOnPage(context: AuthFlowContext): void {
    const currentStepIndex = indexOf(context.getState(), this.shownStep());
    if (currentStepIndex >= 0) {
      context.patchState({ currentStepIndex });
    }
  }

  /**
   * '/auth/password?x=1' splits into '', 'auth', 'password' and 'x=1', so index 2 is the step. The
   * result may be undefined or no step at all, in spite of the cast; callers notice it by the
   * index -1.
   */
  private shownStep(): AuthStep {
    return this.router.url.split(/[/?#]/)[2] as AuthStep;
  }

  /**
   * The password is emptied and the masked user ID filled in before the step changes.
   */
  private returnToUserId(context: AuthFlowContext): void {
    const username = maskUserId(this.store.selectSnapshot(getCurrentAccountInfo));
    context.dispatch(new ResetForm({ path: PASSWORD_FORM, value: { password: '', username } }));
    const path = AuthStep.USER_ID;
    context.dispatch(
      new FlowSetAuthCurrentStep({
        path,
        currentStepIndex: indexOf(context.getState(), path),
        state: { canGoBack: false },
        fromBack: true,
      }),
    );
  }
}

function indexOf({ flowSteps }: FlowStateModel, step: string): number {
  return flowSteps.findIndex(({ name }) => name === step);
}

function currentStepOf({ flowSteps, currentStepIndex }: FlowStateModel): AuthStep | undefined {
  return flowSteps[currentStepIndex]?.name as AuthStep | undefined;
}
