/*
 * Declares the two actions of the final wizard; NGXS finds their handlers by the type string.
 */
import { FlowContextAction, FlowCurrentStepAction } from '@app/interaction/flow/flow.actions';

export class FlowSetFinalFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Final Flow Context';
}

export class FlowSetFinalCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Final Current Step';
}
