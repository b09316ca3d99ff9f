export class FlowSetBrokerageAccountExitPath {
  static readonly type = '[Flow] Set Brokerage Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
