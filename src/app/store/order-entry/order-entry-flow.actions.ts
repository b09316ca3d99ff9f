/*
 * Declares the actions that steer the order wizard: its context, its current step, going on, going
 * back and the way out. NGXS finds the handlers of an action by its static type string, not by the
 * class name.
 */
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetOrderEntryFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Order Entry Flow Context';
}

export class FlowSetOrderEntryCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Order Entry Current Step';
}

export class FlowOrderEntryNext extends FlowNextAction {
  static readonly type = '[Flow] Order Entry Next';
}

export class FlowOrderEntryBack {
  static readonly type = '[Flow] Order Entry Back';
}

export class FlowSetOrderEntryExitPath {
  static readonly type = '[Flow] Set Order Entry Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
