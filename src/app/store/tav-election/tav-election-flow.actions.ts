export class FlowSetTavElectionExitPath {
  static readonly type = '[Flow] Set TAV Election Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
