export class FlowSetOrderEntryExitPath {
  static readonly type = '[Flow] Set Order Entry Exit Path';
  constructor(public readonly payload?: { exitPath?: string[] }) {}
}
