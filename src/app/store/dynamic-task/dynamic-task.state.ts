import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import { findShownStep } from '@app/interaction/flow/base-flow.state';
import { FlowExit, FlowNavigateForward } from '@app/interaction/flow/flow.actions';
import {
  flowDefaults,
  QUIT_WITH_CONFIRMATION,
  type FlowStateModel,
  type FlowStep,
} from '@app/interaction/flow/flow.types';
import { toStepAddress } from '@app/interaction/flow/step-address';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import {
  FlowDynamicFlowCompleted,
  FlowDynamicTasksBack,
  FlowDynamicTasksNextStep,
  FlowSetDynamicTasksCurrentStep,
  FlowSetDynamicTasksFlowContext,
} from './dynamic-task-flow.actions';
import { getExitPath, getShownSteps, getType, type DynamicTaskStepEntry } from './dynamic-tasks.selectors';

type FlowContext = StateContext<FlowStateModel>;

export const DYNAMIC_TASK_FLOW = 'dynamicTask';

/** Asked before a task or a flexible form is left. */
export const dynamicTaskQuitAlert: AlertConfig = {
  id: 'quit-dynamic-task-alert',
  headerNlsKey: 'tasks.title.QuitTask',
  subheader: 'tasks.text.QuitTask',
  actions: [
    { textKey: 'tasks.button.QuitTask', action: QUIT_WITH_CONFIRMATION, cssClass: 'destructive' },
    { textKey: 'tasks.button.Continue', action: 'cancel-quit' },
  ],
  alertLevel: MessageSeverity.WARNING,
};

/** Some tasks sell shares. Named by their type texts, as each belongs to an area of its own. */
const refreshes = [
  '[Tasks] Refresh',
  '[Tasks] Refresh Library Tasks',
  '[Transactions] Refresh',
  '[Portfolio Summary] Fetch',
  '[Plan Summary] Fetch',
  '[Plan Details] Refresh',
].map((type) => ({ type }));

/** Shows the steps of a task as a wizard. The server's answers move it, so it has no step table. */
@State<FlowStateModel>({
  name: DYNAMIC_TASK_FLOW,
  defaults: flowDefaults({
    name: '/dynamic-task',
    exitPath: [''],
    flowCustomState: { type: '' },
    quitAlert: dynamicTaskQuitAlert,
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    // The browser's own buttons lead to earlier steps by it.
    setCurrentStepAction: FlowSetDynamicTasksCurrentStep,
    backAction: FlowDynamicTasksBack,
  }),
})
@Injectable()
export class DynamicTaskState {
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly navigationService = inject(NavigationService);

  @Selector()
  static getState(state: FlowStateModel): FlowStateModel {
    return state;
  }

  @Selector()
  static getSteps({ flowSteps }: FlowStateModel): FlowStep[] {
    return flowSteps;
  }

  @Selector()
  static getCurrentStep({ flowSteps, currentStepIndex }: FlowStateModel): FlowStep | undefined {
    return flowSteps[currentStepIndex];
  }

  @Action(FlowSetDynamicTasksFlowContext)
  setFlowContext(context: FlowContext): Observable<unknown> {
    const flowSteps = this.store.selectSnapshot(getShownSteps).map(toFlowStep);
    context.patchState({
      exitPath: [this.store.selectSnapshot(getExitPath)],
      flowSteps,
      currentStepIndex: 0,
      flowCustomState: { type: this.store.selectSnapshot(getType) },
    });
    // The server may have passed over every step.
    return context.dispatch(
      flowSteps.length
        ? new FlowSetDynamicTasksCurrentStep({ path: flowSteps[0].name, currentStepIndex: 0 })
        : new FlowExit(),
    );
  }

  @Action(FlowSetDynamicTasksCurrentStep)
  setCurrentStep(context: FlowContext, { payload }: FlowSetDynamicTasksCurrentStep): Observable<unknown> {
    const { name, flowSteps } = context.getState();
    const { path, fromBack } = payload;
    const currentStepIndex = payload.currentStepIndex ?? flowSteps.findIndex((step) => step.name === path);
    context.patchState({ currentStepIndex });
    const animationDirection = fromBack ? 'back' : 'forward';
    return context.dispatch(new FlowNavigateForward([`${name}/${path}`], { animated: true, animationDirection }));
  }

  @Action(FlowDynamicTasksNextStep)
  next(context: FlowContext, { payload }: FlowDynamicTasksNextStep): Observable<unknown> | void {
    const { flowSteps, currentStepIndex } = context.getState();
    const position =
      payload.step === undefined ? currentStepIndex + 1 : flowSteps.findIndex(({ name }) => name === payload.step);
    if (position < 0) {
      return;
    }
    const step = flowSteps[position];
    return context.dispatch(
      step ? new FlowSetDynamicTasksCurrentStep({ path: step.name, currentStepIndex: position }) : new FlowExit(),
    );
  }

  @Action(FlowDynamicTasksBack)
  async back(context: FlowContext): Promise<void> {
    await this.navigationService.stepBack((address) => !!findShownStep(context.getState(), address));
    const { flowSteps, name } = context.getState();
    const step = findShownStep({ name, flowSteps }, this.router.url);
    if (step) {
      const currentStepIndex = flowSteps.indexOf(step);
      context.dispatch(new FlowSetDynamicTasksCurrentStep({ path: step.name, currentStepIndex, fromBack: true }));
    }
  }

  @Action(FlowDynamicFlowCompleted)
  refreshWhatTasksChange(context: FlowContext): Observable<unknown> {
    return context.dispatch(refreshes);
  }
}

function toFlowStep({ name }: DynamicTaskStepEntry, index: number, { length }: readonly unknown[]): FlowStep {
  const isLast = index === length - 1;
  return {
    name: toStepAddress(name),
    index,
    canGoBack: index > 0 && !isLast,
    canQuit: !isLast || length === 1,
    showProgressBar: length > 2 && !isLast,
    ignoreQuitAlert: length === 1,
  };
}
