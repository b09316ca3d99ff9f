import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetContactEntryFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Contact Entry Flow Context';
}

export class FlowSetContactEntryCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Contact Entry Current Step';
}

export class FlowContactEntryNext extends FlowNextAction {
  static readonly type = '[Flow] Contact Entry Next';
}

export class FlowContactEntryBack {
  static readonly type = '[Flow] Contact Entry Back';
}

export class FlowSetContactEntryExitPath {
  static readonly type = '[Flow] Set Contact Entry Exit Path';
  constructor(public readonly exitPath: string) {}
}
