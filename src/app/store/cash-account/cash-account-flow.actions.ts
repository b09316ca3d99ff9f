export class FlowSetCashAccountExitPath {
  static readonly type = '[Flow] Set Cash Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
