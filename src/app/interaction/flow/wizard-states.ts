import type { Type } from '@angular/core';
import { Action, type StateContext, type StateToken } from '@ngxs/store';
import { BaseFlowStepsState } from './base-flow-steps.state';
import { BaseFlowState } from './base-flow.state';
import type { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from './flow.actions';
import {
  flowDefaults,
  type FlowActionClass,
  type FlowNextPayload,
  type FlowStateModel,
  type FlowStep,
  type FlowStepsStateModel,
  type SetCurrentStepPayload,
} from './flow.types';

/** The actions of one wizard, each a class of its own. */
export interface WizardActions {
  setFlowContext: FlowActionClass<[{ addOptions: boolean }], FlowContextAction>;
  setCurrentStep: FlowActionClass<[SetCurrentStepPayload], FlowCurrentStepAction>;
  next: FlowActionClass<[FlowNextPayload?], FlowNextAction>;
  back: FlowActionClass;
  setExitPath?: FlowActionClass<never[], ExitPathAction>;
}

/** Some wizards are given a list of route commands and others a bare address. */
interface ExitPathAction {
  payload?: { exitPath?: string[] };
  exitPath?: string;
}

type FlowContext = StateContext<FlowStateModel>;
type FlowStepsContext = StateContext<FlowStepsStateModel>;

/**
 * The base of a wizard's state: it answers the wizard's actions and leaves only the choice of the first step. Every start
 * loads it, so it names its step table by a token: the class comes with the signed-in app.
 */
export function wizardState(
  actions: WizardActions,
  stepsState: Type<BaseFlowStepsState> | StateToken<FlowStepsStateModel>,
) {
  abstract class WizardState extends BaseFlowState {
    @Action(actions.setFlowContext)
    startWizard(context: FlowContext, { payload }: FlowContextAction) {
      return this.setFlowContext(context, stepsState, payload.addOptions);
    }

    @Action(actions.setCurrentStep)
    enterStep(context: FlowContext, { payload }: FlowCurrentStepAction) {
      return this.setCurrentStep(context, payload);
    }

    /** With a payload it is the step table's turn. */
    @Action(actions.next)
    goOn(context: FlowContext, { payload }: FlowNextAction) {
      return payload ? undefined : this.doNext(context);
    }

    @Action(actions.back)
    goBack(context: FlowContext) {
      return this.doBack(context);
    }

    @Action(actions.setExitPath ?? [])
    returnTo(context: FlowContext, { payload, exitPath }: ExitPathAction) {
      this.setExitPath(context, exitPath == null ? (payload ?? {}) : { exitPath: [exitPath] });
    }
  }
  return WizardState;
}

/** The base of a wizard's step table. */
export function wizardStepsState(actions: WizardActions) {
  abstract class WizardStepsState extends BaseFlowStepsState {
    @Action(actions.next)
    openStep(context: FlowStepsContext, { payload }: FlowNextAction) {
      return this.doNext(context, payload);
    }
  }
  return WizardStepsState;
}

export function wizardDefaults(
  { setCurrentStep, next, back }: WizardActions,
  own: Pick<FlowStateModel, 'name'> & Partial<FlowStateModel>,
): FlowStateModel {
  return flowDefaults({ setCurrentStepAction: setCurrentStep, nextAction: next, backAction: back, ...own });
}

export function wizardStepsDefaults({ setCurrentStep, next }: WizardActions, steps: FlowStep[]): FlowStepsStateModel {
  return { setCurrentStepAction: setCurrentStep, nextAction: next, steps };
}
