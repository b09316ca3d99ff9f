/*
 * Declares the NGXS actions that steer the wizard from page to page: three extend the shared flow
 * actions, stepping back carries nothing, and the exit path brings one string. The store finds
 * their handlers by the static type text.
 */
import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetNpiEntryFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set NPI Entry Flow Context';
}

export class FlowSetNpiEntryCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set NPI Entry Current Step';
}

export class FlowNpiEntryNext extends FlowNextAction {
  static readonly type = '[Flow] NPI Entry Next';
}

export class FlowNpiEntryBack {
  static readonly type = '[Flow] NPI Entry Back';
}

export class FlowSetNpiEntryExitPath {
  static readonly type = '[Flow] Set NPI Entry Exit Path';
  constructor(public readonly exitPath: string) {}
}
