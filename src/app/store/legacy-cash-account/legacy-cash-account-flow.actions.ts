export class FlowSetLegacyCashAccountExitPath {
  static readonly type = '[Flow] Set Legacy Cash Account Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
