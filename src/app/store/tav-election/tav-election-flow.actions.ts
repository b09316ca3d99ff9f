import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetTavElectionFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set TAV Election Flow Context';
}

export class FlowSetTavElectionCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set TAV Election Current Step';
}

export class FlowTavElectionNext extends FlowNextAction {
  static readonly type = '[Flow] TAV Election Next';
}

export class FlowTavElectionBack {
  static readonly type = '[Flow] TAV Election Back';
}

export class FlowSetTavElectionExitPath {
  static readonly type = '[Flow] Set TAV Election Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
