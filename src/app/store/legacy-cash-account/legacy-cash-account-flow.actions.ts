import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetLegacyCashAccountFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Legacy Cash Account Flow Context';
}

export class FlowSetLegacyCashAccountCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Legacy Cash Account Current Step';
}

export class FlowLegacyCashAccountNext extends FlowNextAction {
  static readonly type = '[Flow] Legacy Cash Account Next';
}

export class FlowLegacyCashAccountBack {
  static readonly type = '[Flow] Legacy Cash Account Back';
}

export class FlowSetLegacyCashAccountExitPath {
  static readonly type = '[Flow] Set Legacy Cash Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
