import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';

export class FlowSetOrderCancellationFlowContext extends FlowContextAction {
  static readonly type = '[Flow] Set Order Cancellation Flow Context';
}

export class FlowSetOrderCancellationCurrentStep extends FlowCurrentStepAction {
  static readonly type = '[Flow] Set Order Cancellation Current Step';
}

export class FlowOrderCancellationNext extends FlowNextAction {
  static readonly type = '[Flow] Order Cancellation Next';
}

export class FlowOrderCancellationBack {
  static readonly type = '[Flow] Order Cancellation Back';
}

export class FlowSetOrderCancellationExitPath {
  static readonly type = '[Flow] Set Order Cancellation Exit Path';
  constructor(public readonly exitPath: string) {}
}
