/*
 * Runs a wizard that shows one closing page. FlowSetFinalFlowContext hands the token of the step
 * table to the base class, and initFlow, the hook left to that class, picks the page from the
 * prerequisites in the store. Entering a step goes through FlowSetFinalCurrentStep, which the
 * defaults name as the action for it.
 */
import { Injectable } from '@angular/core';
import { Action, Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { PrerequisiteType } from '@app/base/enums';
import { BaseFlowState } from '@app/interaction/flow/base-flow.state';
import { FlowContextAction, FlowCurrentStepAction } from '@app/interaction/flow/flow.actions';
import { flowDefaults, type FlowStateModel, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { PageTransition } from '@app/interaction/navigation/page-transition';
import { hasPrerequisitePending } from '../prerequisites/prerequisites.selectors';

export class FlowSetFinalFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Final Flow Context';
}

export class FlowSetFinalCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Final Current Step';
}

type FlowContext = StateContext<FlowStateModel>;

export const FINAL_FLOW = 'finalFlow';
/**
 * A token instead of the class, because the step table imports this module and importing it back
 * would make a cycle.
 */
export const FINAL_FLOW_STEPS = new StateToken<FlowStepsStateModel>('finalFlowSteps');

/**
 * These members name the steps in the table as well as the page to enter, so a new page needs an
 * entry in both places.
 */
export enum FinalStep {
  ALL_SET = 'all-set',
  TAX_FORMS_TERMINAL = 'tax-forms-terminal',
}

/** Ends an onboarding: the app opens, unless a tax form is missing that can't be filled in here. */
@State<FlowStateModel>({
  name: FINAL_FLOW,
  defaults: flowDefaults({
    name: '/final',
    exitPath: ['/main'],
    exitAnimation: PageTransition.SLIDE_UP_DOWN,
    setCurrentStepAction: FlowSetFinalCurrentStep,
  }),
})
@Injectable()
export class FinalFlowState extends BaseFlowState {
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): FlowStateModel['flowCustomState'] {
    return flowCustomState;
  }

  @Action(FlowSetFinalFlowContext)
  setFinalFlowContext(context: FlowContext, { payload }: FlowSetFinalFlowContext): Observable<unknown> | void {
    return this.setFlowContext(context, FINAL_FLOW_STEPS, payload.addOptions);
  }

  @Action(FlowSetFinalCurrentStep)
  setFinalCurrentStep(context: FlowContext, { payload }: FlowSetFinalCurrentStep): Promise<void> {
    return this.setCurrentStep(context, payload);
  }

  protected initFlow(context: FlowContext): Observable<unknown> {
    // A snapshot, so the choice is made once: a pending US_TAX_FORM gives TAX_FORMS_TERMINAL,
    // otherwise ALL_SET. Prerequisites that change later are not noticed here.
    const isFormMissing = this.store.selectSnapshot(hasPrerequisitePending(PrerequisiteType.US_TAX_FORM));
    return this.enterFirstStep(context, isFormMissing ? FinalStep.TAX_FORMS_TERMINAL : FinalStep.ALL_SET);
  }
}
