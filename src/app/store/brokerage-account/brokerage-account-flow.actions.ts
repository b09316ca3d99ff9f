import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetBrokerageAccountFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Brokerage Account Flow Context';
}

export class FlowSetBrokerageAccountCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Brokerage Account Current Step';
}

export class FlowBrokerageAccountNext extends FlowNextAction {
  static readonly type = '[Flow] Brokerage Account Next';
}

export class FlowBrokerageAccountBack {
  static readonly type = '[Flow] Brokerage Account Back';
}

export class FlowSetBrokerageAccountExitPath {
  static readonly type = '[Flow] Set Brokerage Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
