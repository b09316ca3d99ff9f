import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetCashAccountFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Cash Account Flow Context';
}

export class FlowSetCashAccountCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Cash Account Current Step';
}

export class FlowCashAccountNext extends FlowNextAction {
  static readonly type = '[Flow] Cash Account Next';
}

export class FlowCashAccountBack {
  static readonly type = '[Flow] Cash Account Back';
}

export class FlowSetCashAccountExitPath {
  static readonly type = '[Flow] Set Cash Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
