/*
 * Declares the actions that set up the flexible form's wizard and move through it, with the
 * configuration from which its step table is built.
 */
import type { FlowNextPayload, SetCurrentStepPayload } from '@app/interaction/flow/flow.types';
import type { StepDescription } from '../dynamic-task/server-step';

/** What the steps of the wizard are made of. */
export interface FlexFormsFlowStepsConfig {
  /**
   * In the order of the wizard: the position here becomes the index of the step.
   */
  stepDescriptions: readonly StepDescription[];
  /**
   * TriggerSource.ONBOARDING keeps every step from being quit.
   */
  source?: string | null;
  /**
   * Takes effect only in forms of more than two steps, and not on the last one.
   */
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
   * With a payload the step table enters the named step; without one the flow state goes on from
   * the current step.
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
