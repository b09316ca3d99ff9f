export class FlowSetFsaExitPath {
  static readonly type = '[Flow] Set FSA Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
