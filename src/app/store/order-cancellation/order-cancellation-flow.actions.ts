export class FlowSetOrderCancellationExitPath {
  static readonly type = '[Flow] Set Order Cancellation Exit Path';
  constructor(public readonly exitPath: string) {}
}
