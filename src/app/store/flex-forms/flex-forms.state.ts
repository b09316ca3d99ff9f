/*
 * Leads a flexible form from its first request to its closing. Loading stores the request, the
 * flow id and all steps, though only the first with details. Each outcome sends the data of a
 * step, and goOn either stores the details of the step that the answer names and has open move the
 * wizard there, or closes the form. Closing logs out or leaves the wizard, and may end in a
 * request for an app review.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Action, State, Store, type StateContext } from '@ngxs/store';
import { EMPTY, from, of, switchMap, tap, type Observable } from 'rxjs';
import { TerminalStatus } from '@app/base/enums';
import { BuildConfig } from '@app/base/settings/build-config';
import { settings } from '@app/base/settings/settings';
import { AuthDoLogout } from '@app/server/actions/auth.actions';
import { SymbolicLinksHandleExternalLinkRequest } from '@app/server/actions/symbolic-links.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { latestRequest } from '@app/server/errors/latest-request';
import { loadInto } from '@app/server/errors/load-into';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { tellOwnError } from '@app/server/errors/tell-own-error';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { SymbolicLinksHandleNotSupportedActionForAdmin } from '@app/interaction/symbolic-links/symbolic-links.actions';
import { findShownStep } from '@app/interaction/flow/base-flow.state';
import { FlowExit, FlowRequestCancellation } from '@app/interaction/flow/flow.actions';
import { getCurrentFlow, isStillWanted } from '@app/interaction/flow/flow.selectors';
import { toStepAddress } from '@app/interaction/flow/step-address';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { BrowserHistory } from '@app/interaction/navigation/browser-history';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import type { DynamicFormData } from '@app/interaction/server-form';
import { hasSteps, type FirstStep, type StepDetails } from '../dynamic-task/server-step';
import { FLEX_FORMS_FLOW, FlowFlexFormsNext } from './flex-forms-flow.state';
import {
  FlexFormsCloseFlexFormsFlow,
  FlexFormsExecuteFlexFormsCompletion,
  FlexFormsExecuteFlexFormsOutcome,
  FlexFormsGetFlexFormsSteps,
  FlexFormsInitiateTheAppReview,
} from './flex-forms.actions';
import { isStepAllowBack, shouldLogoutOnFlowComplete } from './flex-forms.selectors';
import { SATISFACTION_SURVEY, type FlexFormsStateModel } from './flex-forms.token';

type FlexFormsContext = StateContext<FlexFormsStateModel>;

/** A form of several steps that the server leads through: each answer names the step to show next, or none at the end. */
@State<FlexFormsStateModel>({ name: 'flexForms', defaults: { initInfo: null, flowId: null, steps: [] } })
@Injectable()
export class FlexFormsState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);
  private readonly navigationService = inject(NavigationService);
  private readonly history = inject(BrowserHistory);

  @Action(FlexFormsGetFlexFormsSteps)
  getFlexFormsSteps(context: FlexFormsContext, { request }: FlexFormsGetFlexFormsSteps): Observable<unknown> {
    const { type, id, source, args } = request;
    // Stored before the answer comes, so that the selectors for the look and the exit path can
    // already tell which form it is. This line leaves the steps and the flow id of an earlier form
    // alone.
    context.patchState({ initInfo: request });
    // The answer brings the details of one step only. They go to position 0; the other entries
    // start with null and get theirs in goOn.
    return this.webApi.post<FirstStep>(type, 'init', { type, id, source, context: args }).pipe(
      loadInto(
        this,
        context,
        ({ stepsDescription, step }) => ({
          steps: stepsDescription.map((stepDescription, position) => ({
            stepName: stepDescription.key ?? '',
            stepDescription,
            stepDetails: position ? null : step,
          })),
          flowId: step.flowId,
        }),
        { expects: hasSteps },
      ),
    );
  }

  @Action(FlexFormsExecuteFlexFormsOutcome)
  executeFlexFormsOutcome(
    context: FlexFormsContext,
    { payload: { outcome, stepName, data } }: FlexFormsExecuteFlexFormsOutcome,
  ): Observable<unknown> {
    // Read once at the start: this flowId is that of the form to which the answer will belong.
    const { initInfo, flowId, steps } = context.getState();
    const step = steps.find((entry) => entry.stepName === stepName);
    // An empty action of the outcome also falls back to that of the step, which ?? would not do.
    const action = outcome.action || step?.stepDescription.action;
    // Reads the state anew at each call, so it turns false as soon as another form with its own
    // flowId has been loaded.
    const isStillOpen = () => context.getState().flowId === flowId;
    const request = { type: outcome.type, flowId, data, key: stepName };
    const send = () => this.webApi.post<StepDetails | null>(initInfo?.type ?? '', action, request);
    // The order matters: handleRequestErrors sits before goOn and sees only failures of the
    // request, while the tap at the end also sees those raised while going on, and lets the error
    // pass to whoever dispatched.
    const receive = (answer$: Observable<StepDetails | null>) =>
      answer$.pipe(
        handleRequestErrors(context, { isCurrent: latestRequest(this, 'outcome', isStillOpen) }),
        switchMap((answer) => this.goOn(context, stepName, data, answer)),
        tap({ error: (error) => tellOwnError(context, error) }),
      );
    // Names the form and not the step, so all outcomes of one form share the same call.
    const call = `outcome in ${flowId}`;
    // The last page only thanks for what the one before it has sent. The server may end a form earlier.
    const isLast =
      steps.findIndex((entry) => entry === step) + 2 >= steps.length ||
      step?.stepDetails?.terminalStatus === TerminalStatus.COMPLETE;
    // Example with four steps: position 2 gives 2 + 2 >= 4, so the last but one takes the first
    // branch, while position 1 gives 3 and takes the second. A step that isn't found has position
    // -1 and gives 1, which is enough only where there is at most one step.
    return isLast
      ? this.lastingChanges.make(this, call, { send, receive, fetchAnew: () => EMPTY })
      : onceAtATime(this, call, () => receive(send()));
  }

  @Action(FlexFormsCloseFlexFormsFlow)
  closeFlexFormsFlow(context: FlexFormsContext, { stepName, data }: FlexFormsCloseFlexFormsFlow): Observable<unknown> {
    // A logout takes the place of the exit. In the other case the cancellation is dispatched ahead
    // of the exit.
    const closed = this.store.selectSnapshot(shouldLogoutOnFlowComplete(stepName))
      ? context.dispatch(new AuthDoLogout())
      : context.dispatch([new FlowRequestCancellation(), new FlowExit()]);
    // The completion waits until the logout or the exit is done, so that what it opens comes after
    // the wizard. Without data nothing has to be completed.
    return data
      ? closed.pipe(switchMap(() => context.dispatch(new FlexFormsExecuteFlexFormsCompletion(data))))
      : closed;
  }

  @Action(FlexFormsExecuteFlexFormsCompletion)
  executeFlexFormsCompletion(
    context: FlexFormsContext,
    { data }: FlexFormsExecuteFlexFormsCompletion,
  ): Observable<unknown> | void {
    const wantsToReview = data['REVIEW_US']?.value === 'Y';
    // The type is checked as well, so a REVIEW_US field in another form has no effect.
    if (wantsToReview && context.getState().initInfo?.type === SATISFACTION_SURVEY) {
      return context.dispatch(new FlexFormsInitiateTheAppReview());
    }
  }

  @Action(FlexFormsInitiateTheAppReview)
  initiateAppReview(context: FlexFormsContext): Observable<unknown> {
    if (BuildConfig.isAdminView) {
      return context.dispatch(new SymbolicLinksHandleNotSupportedActionForAdmin());
    }
    const { ios, android } = settings.storePages.app;
    // Every platform but Android gets the iOS page, the web included. The query is simply
    // appended, so the iOS setting must not bring one of its own.
    const page = Capacitor.getPlatform() === 'android' ? android : `${ios}?action=write-review`;
    return context.dispatch(new SymbolicLinksHandleExternalLinkRequest(page));
  }

  private goOn(
    context: FlexFormsContext,
    stepName: string,
    data: DynamicFormData,
    answer: StepDetails | null,
  ): Observable<unknown> {
    const key = answer?.key;
    // Not a check for falsiness: steps without a key are stored under an empty name, so an empty
    // key still names a step. Only a missing answer or key ends the form.
    if (key === null || key === undefined) {
      return context.dispatch(new FlexFormsCloseFlexFormsFlow(stepName, data));
    }
    // Read again instead of being handed over, as the state may have changed while the request was
    // under way.
    const { steps } = context.getState();
    // Must come before the selector below and before the wizard is moved, since both take
    // allowBack from these details. A key that matches no entry leaves all entries as they were.
    context.patchState({
      steps: steps.map((entry) => (entry.stepName === key ? { ...entry, stepDetails: answer } : entry)),
    });
    const canGoBack = this.store.selectSnapshot(isStepAllowBack(key));
    // Combines two steps: canGoBack is that of the step to come, the name that of the step which
    // sent the data. If the move is no longer wanted, the details stay stored but no page is
    // opened.
    const isWanted = isStillWanted({ canGoBack }, FLEX_FORMS_FLOW, { name: toStepAddress(stepName) });
    return this.store.selectSnapshot(isWanted) ? this.open(context, toStepAddress(key)) : of(undefined);
  }

  /** A step that was passed on the way here is gone back to: opened anew, its back button would lead to the later one. */
  private open(context: FlexFormsContext, step: string): Observable<unknown> {
    // A function, because after a way back the step may be entered only once the navigation is
    // done.
    const enter = () => context.dispatch(new FlowFlexFormsNext({ step }));
    const wizard = this.store.selectSnapshot(getCurrentFlow);
    const passed = this.history.addressesBefore.map((address) => wizard && findShownStep(wizard, address ?? ''));
    // Stops at the step sought or at the first page outside the wizard, whichever is nearer.
    // Example: before the current page lie B, A and a page of something else. A is found at
    // position 1, so the way back is 2 pages; C stops at position 2, where no step is, and is
    // entered directly. With no match the position is -1, which also finds nothing.
    const position = passed.findIndex((other) => !other || other.name === step);
    return passed[position]
      ? from(this.navigationService.stepBack(() => true, position + 1)).pipe(switchMap(enter))
      : enter();
  }
}
