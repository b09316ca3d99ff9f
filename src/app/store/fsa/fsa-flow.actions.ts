import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetFsaFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set FSA Flow Context';
}

export class FlowSetFsaCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set FSA Current Step';
}

export class FlowFsaNext extends FlowNextAction {
  static readonly type = '[Flow] FSA Next';
}

export class FlowFsaBack {
  static readonly type = '[Flow] FSA Back';
}

export class FlowSetFsaExitPath {
  static readonly type = '[Flow] Set FSA Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
