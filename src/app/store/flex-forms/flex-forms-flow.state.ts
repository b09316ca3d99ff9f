/*
 * Runs a loaded flexible form as a wizard. Setting its context first has the step table filled
 * from the stored descriptions and only then hands the table to the base class; initFlow gives the
 * wizard its address and exit path and enters the first step. The form's type, source and steps
 * are read by snapshot, so they must be in the store before the context is set.
 */
import { Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext, StateToken } from '@ngxs/store';
import { of, switchMap, type Observable } from 'rxjs';
import { flexFormsPath } from '@app/base/helpers';
import { BaseFlowState } from '@app/interaction/flow/base-flow.state';
import {
  flowDefaults,
  type FlowNextPayload,
  type FlowStateModel,
  type FlowStepsStateModel,
  type SetCurrentStepPayload,
} from '@app/interaction/flow/flow.types';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { dynamicTaskQuitAlert } from '../dynamic-task/dynamic-task.state';
import type { StepDescription } from '../dynamic-task/server-step';
import { displayInvertedHeader, getInitInformation, getAllStepsDescriptions, getExitPath } from './flex-forms.token';

/** What the steps of the wizard are made of. */
export interface FlexFormsFlowStepsConfig {
  /**
   * The first entry becomes the step with which initFlow starts.
   */
  stepDescriptions: readonly StepDescription[];
  source?: string | null;
  showProgressBar: boolean;
  ignoreQuitAlert: boolean;
}

export class FlowSetFlexFormsFlowContext {
  static readonly type = '[Flow] Set Flex Forms Flow Context';
  constructor(public readonly payload: { addOptions: boolean }) {}
}

export class FlowSetFlexFormsCurrentStep {
  static readonly type = '[Flow] Set Flex Forms Current Step';
  constructor(public readonly payload: SetCurrentStepPayload) {}
}

/** Steps are named here as in their addresses. */
export class FlowFlexFormsNext {
  static readonly type = '[Flow] Flex Forms Next';
  /**
   * Optional because two states share the action, and its presence decides which of them acts.
   */
  constructor(public readonly payload?: FlowNextPayload) {}
}

export class FlowFlexFormsBack {
  static readonly type = '[Flow] Flex Forms Back';
}

export class FlowSetFlexFormsExitPath {
  static readonly type = '[Flow] Set Flex Forms Exit Path';
  constructor(public readonly payload: { exitPath?: string[] | null }) {}
}

export class FlowSetFlexFormsFlowSteps {
  static readonly type = '[Flow] Set Flex Forms Flow Steps';
  constructor(public readonly flexFormsFlowStepsConfig: FlexFormsFlowStepsConfig) {}
}

type FlowContext = StateContext<FlowStateModel>;

export const FLEX_FORMS_FLOW = 'flexFormsFlow';

/**
 * The string must equal the name in the decorator of FlexFormsFlowStepsState. That class takes its
 * actions from this module, so it is referred to by token and not imported.
 */
const STEPS = new StateToken<FlowStepsStateModel>('flexFormsFlowSteps');

/** Shows a flexible form as a wizard, under an address of the form's own. */
@State<FlowStateModel>({
  name: FLEX_FORMS_FLOW,
  defaults: flowDefaults({
    name: '/flex-forms',
    showProgressBar: true,
    exitPath: [''],
    quitAlert: dynamicTaskQuitAlert,
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    setCurrentStepAction: FlowSetFlexFormsCurrentStep,
    nextAction: FlowFlexFormsNext,
    backAction: FlowFlexFormsBack,
  }),
})
@Injectable()
export class FlexFormsFlowState extends BaseFlowState {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  @Action(FlowSetFlexFormsFlowContext)
  setFlexFormsFlowContext(context: FlowContext, { payload }: FlowSetFlexFormsFlowContext): Observable<unknown> {
    // True for the satisfaction survey alone, so the look of the header also decides that the
    // survey has no progress bar and skips the quit alert.
    const isSurvey = this.store.selectSnapshot(displayInvertedHeader);
    // Descriptions that are loaded after this moment don't reach the table until the context is
    // set again.
    const steps = new FlowSetFlexFormsFlowSteps({
      stepDescriptions: this.store.selectSnapshot(getAllStepsDescriptions),
      source: this.store.selectSnapshot(getInitInformation)?.source,
      showProgressBar: !isSurvey,
      ignoreQuitAlert: isSurvey,
    });
    // The dispatch emits once the step table has handled the action, so setFlowContext finds the
    // new steps and not those of an earlier form. It may return nothing, and switchMap would throw
    // on undefined, hence the fallback.
    return context
      .dispatch(steps)
      .pipe(switchMap(() => this.setFlowContext(context, STEPS, payload.addOptions) ?? of(undefined)));
  }

  @Action(FlowSetFlexFormsCurrentStep)
  setFlexFormsCurrentStep(context: FlowContext, { payload }: FlowSetFlexFormsCurrentStep) {
    return this.setCurrentStep(context, payload);
  }

  /** The server's answers move the wizard by a payload, which is the step table's business. */
  @Action(FlowFlexFormsNext)
  next(context: FlowContext, { payload }: FlowFlexFormsNext) {
    // Returning undefined leaves the move to flexFormsNext of the step table; calling doNext here
    // as well would have both states move the wizard.
    return payload ? undefined : this.doNext(context);
  }

  @Action(FlowFlexFormsBack)
  back(context: FlowContext) {
    return this.doBack(context);
  }

  @Action(FlowSetFlexFormsExitPath)
  setFlexFormsExitPath(context: FlowContext, { payload }: FlowSetFlexFormsExitPath): void {
    this.setExitPath(context, payload);
  }

  protected initFlow(context: FlowContext): Observable<unknown> | void {
    // Patched before the first step is entered, so that the default address '/flex-forms' is
    // replaced by the form's own in time. Without an exitTo in the request the exit path becomes
    // ['main'].
    context.patchState({
      name: flexFormsPath(this.store.selectSnapshot(getInitInformation)?.type ?? ''),
      exitPath: [this.store.selectSnapshot(getExitPath)],
    });
    // Taken from the flow's own state, not from the step table, so flowSteps must be filled by the
    // time this runs. With no steps nothing is dispatched and no page is entered.
    const [first] = context.getState().flowSteps;
    if (first) {
      return context.dispatch(new FlowSetFlexFormsCurrentStep({ path: first.name, currentStepIndex: first.index }));
    }
  }
}
