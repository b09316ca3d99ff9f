/*
 * Leads a participant through a task whose steps come from the server one answer at a time. The
 * start loads the descriptions of the steps together with the details of the first; after that,
 * the answer to an outcome becomes the details of the step behind it. A step marked fastForward is
 * answered here without being shown, by dispatching its outcome again as an action, so one choice
 * may send a chain of requests. Steps are found by name, and flowId ties each request to the task
 * that was loaded, so the start has to come before any outcome.
 */
import { inject, Injectable } from '@angular/core';
import { Action, State, Store, type StateContext } from '@ngxs/store';
import { defaultIfEmpty, of, switchMap, tap, type Observable } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { latestRequest } from '@app/server/errors/latest-request';
import { loadInto } from '@app/server/errors/load-into';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { tellOwnError } from '@app/server/errors/tell-own-error';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { injectQuestions } from '@app/interaction/alert/questions';
import { FlowExit } from '@app/interaction/flow/flow.actions';
import { isStillWanted } from '@app/interaction/flow/flow.selectors';
import { toStepAddress } from '@app/interaction/flow/step-address';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { FlowDynamicFlowCompleted, FlowDynamicTasksNextStep } from './dynamic-task-flow.actions';
import { DYNAMIC_TASK_FLOW } from './dynamic-task.state';
import {
  DynamicTaskExecuteOutcome,
  DynamicTaskExecuteOutcomeWithConfirmation,
  DynamicTaskGetDynamicTaskSteps,
  type DynamicTaskOutcome,
} from './dynamic-task.actions';
import {
  DynamicTaskStep,
  OUTCOME_CONFIRMED,
  type DynamicTasksStateModel,
  type DynamicTaskStepEntry,
} from './dynamic-tasks.selectors';
import {
  hasSteps,
  leavesTask,
  type FirstStep,
  type StepDescription,
  type StepDetails,
  type StepOutcome,
} from './server-step';

type DynamicTasksContext = StateContext<DynamicTasksStateModel>;

/** The steps of a task that the server leads through, and the outcomes that the participant chooses. */
@State<DynamicTasksStateModel>({
  name: 'dynamicTasks',
  defaults: { steps: [], type: '', flowId: null, initInfo: null, electionOpen: true },
})
@Injectable()
export class DynamicTasksState {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly webApi = inject(WebApiService);
  private readonly questions = injectQuestions();
  private readonly lastingChanges = inject(LastingChanges);

  /** Completes when the first step to show is there. */
  @Action(DynamicTaskGetDynamicTaskSteps)
  getDynamicTaskSteps(context: DynamicTasksContext, { request }: DynamicTaskGetDynamicTaskSteps): Observable<unknown> {
    const { type, id, source } = request;
    // Kept before the request, since later calls take their controller from type and the exit path
    // comes from initInfo.
    context.patchState({ initInfo: request, type });
    return this.webApi.post<FirstStep>(type, 'init', { type, id, source }).pipe(
      loadInto(
        this,
        context,
        ({ stepsDescription, step }) => {
          const steps = toSteps(stepsDescription, step);
          // A single step without outcomes leaves nothing to choose; one step with one outcome, or
          // two steps without any, still do.
          return { steps, flowId: step.flowId, electionOpen: steps.length > 1 || !!step.outcomes?.length };
        },
        { expects: hasSteps },
      ),
      switchMap(({ step }) => {
        const { steps } = context.getState();
        // The names come from the state, where toSteps has made them unique. Nothing navigates
        // here, because the flow opens its first page after this action has completed.
        return steps.length && step.fastForward ? this.passOver(context, steps[0].name, step, false) : of(undefined);
      }),
    );
  }

  /** Completes once the answer is kept; the next page opens meanwhile. */
  @Action(DynamicTaskExecuteOutcome)
  executeOutcome(context: DynamicTasksContext, { payload }: DynamicTaskExecuteOutcome): Observable<unknown> | void {
    const { outcome, name, data } = payload;
    const { steps, type, flowId } = context.getState();
    const position = steps.findIndex((step) => step.name === name);
    // Comes before the check of the position, so leaving works even with a name that no step has.
    if (leavesTask(outcome)) {
      return context.dispatch(new FlowExit());
    }
    // Also ends a chain in which passOver found no outcome to send.
    if (!outcome || position < 0) {
      return;
    }
    // An empty action counts as none, so the step's own takes over.
    const action = outcome.action || steps[position].stepDescription.action;
    const send = () => this.webApi.post<StepDetails | null>(type, action, { type: outcome.type, flowId, data });
    // The flowId from before the request is compared with the present one, so that an answer can
    // be told from one for a task loaded since. Waiting for goOn inside the stream keeps the call
    // running until the steps passed over behind it are answered too.
    const receive = (answer$: Observable<StepDetails | null>) =>
      answer$.pipe(
        handleRequestErrors(context, {
          isCurrent: latestRequest(this, 'outcome', () => context.getState().flowId === flowId),
        }),
        switchMap((answer) =>
          // The closing page of a task of one step is the step itself.
          position + 1 < steps.length ? this.goOn(context, position + 1, answer ?? {}, payload) : of(undefined),
        ),
        tap({ error: (error) => tellOwnError(context, error) }),
      );
    // Each step has a call of its own: the answer to one may send the next. Until that is done the first runs.
    const call = `outcome of ${name} in ${flowId}`;
    // True when the answer belongs to the closing step, or when there is one step alone. Of three
    // steps, position 1 is last (1 + 2 >= 3) and position 0 is not.
    const isLast = position + 2 >= steps.length;
    return isLast
      ? this.lastingChanges.make(this, call, {
          send,
          receive,
          // The same action that goOn dispatches on reaching the closing step.
          fetchAnew: () => context.dispatch(new FlowDynamicFlowCompleted()),
        })
      : onceAtATime(this, call, () => receive(send()));
  }

  @Action(DynamicTaskExecuteOutcomeWithConfirmation)
  executeOutcomeWithConfirmation(
    context: DynamicTasksContext,
    { payload }: DynamicTaskExecuteOutcomeWithConfirmation,
  ): Observable<unknown> | void {
    // A question that carries a condition is not asked here; if all of them do, the outcome goes
    // out at once.
    const question = payload.outcome?.confirmation?.find(({ condition }) => !condition);
    if (!question) {
      return context.dispatch(new DynamicTaskExecuteOutcome(payload));
    }
    const alert: AlertConfig = {
      id: 'outcome-confirmation',
      headerNlsKey: question.title,
      subheader: question.text,
      actions: [
        { action: OUTCOME_CONFIRMED, textKey: question.confirmAction, data: payload, cssClass: 'destructive' },
        { action: 'outcome-cancel', textKey: question.denyAction },
      ],
      alertLevel: MessageSeverity.WARNING,
    };
    // The action completes without waiting for the participant, so the confirmed outcome is a
    // dispatch of its own. Any other answer sends nothing.
    void this.questions.ask(alert).then((answer) => {
      if (answer === OUTCOME_CONFIRMED) {
        this.loadingService.dispatch(new DynamicTaskExecuteOutcome(payload), { target: payload.outcome?.type });
      }
    });
  }

  private goOn(
    context: DynamicTasksContext,
    position: number,
    stepDetails: StepDetails,
    { navigateToNextStep }: DynamicTaskOutcome,
  ): Observable<unknown> {
    const { steps } = context.getState();
    const { name } = steps[position];
    // Read anew and copied, as the steps may have changed during the request. The caller makes
    // sure that the position exists; with() throws for one beyond the end.
    context.patchState({ steps: steps.with(position, { ...steps[position], stepDetails }) });
    if (name === DynamicTaskStep.CONFIRMATION) {
      context.dispatch(new FlowDynamicFlowCompleted());
    }
    // Has to come before the navigation: of a whole chain, only the step where it stops may open a
    // page.
    if (stepDetails.fastForward) {
      return this.passOver(context, name, stepDetails, navigateToNextStep);
    }
    if (navigateToNextStep && this.isStillWanted(context.getState(), position)) {
      context.dispatch(new FlowDynamicTasksNextStep({ step: toStepAddress(name) }));
    }
    return of(undefined);
  }

  /** The step that the participant saw last before this one is the one that asked. */
  private isStillWanted({ steps }: DynamicTasksStateModel, position: number): boolean {
    // With Two shown and Three and Four passed over, the step that asked for the fifth is Two, not
    // Four.
    const asking = steps.slice(0, position).findLast(({ stepDetails }) => !stepDetails?.fastForward);
    // The closing page cannot be gone back from, and it opens even for somebody who has gone back
    // meanwhile.
    const canGoBack = steps[position].name !== DynamicTaskStep.CONFIRMATION;
    const askingStep = { name: toStepAddress(asking?.name ?? '') };
    return this.store.selectSnapshot(isStillWanted({ canGoBack }, DYNAMIC_TASK_FLOW, askingStep));
  }

  private passOver(
    context: DynamicTasksContext,
    name: string,
    { fastForward, outcomes }: StepDetails,
    navigateToNextStep: boolean,
  ): Observable<unknown> {
    // With true the first outcome is taken, with a string the one of that type, which may be
    // missing.
    const outcome: StepOutcome | undefined =
      fastForward === true ? outcomes?.[0] : outcomes?.find(({ type }) => type === fastForward);
    // The nested call carries the name of another step, so the running one does not block it. A
    // dispatch that ends without a value still yields one for whoever waits.
    return context
      .dispatch(new DynamicTaskExecuteOutcome({ name, outcome, data: null, navigateToNextStep }))
      .pipe(defaultIfEmpty(undefined));
  }
}

function toSteps(descriptions: readonly StepDescription[], first: StepDetails): DynamicTaskStepEntry[] {
  // Reserved from the start, so a step titled "confirmation" at position 0 becomes "confirmation
  // 1".
  const names = new Set<string>([DynamicTaskStep.CONFIRMATION]);
  return descriptions.map((stepDescription, position) => {
    // A single step keeps its own name, because it is no closing page: One and End become One and
    // confirmation, One alone stays One.
    const isClosing = position > 0 && position === descriptions.length - 1;
    const name = isClosing ? DynamicTaskStep.CONFIRMATION : uniqueName(stepDescription.text, position, names);
    return { name, stepDescription, stepDetails: position ? null : first };
  });
}

/** Titles may be missing or repeat themselves; names must not. */
function uniqueName(title: string | null | undefined, position: number, taken: Set<string>): string {
  // A second "Details" at position 2 becomes "Details 3"; the number is the place in the task, not
  // a count of repeats.
  const name = title && !taken.has(title) ? title : `${title ?? ''} ${position + 1}`;
  taken.add(name);
  return name;
}
