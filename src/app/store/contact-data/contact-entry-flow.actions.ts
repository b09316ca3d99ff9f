export class FlowSetContactEntryExitPath {
  static readonly type = '[Flow] Set Contact Entry Exit Path';
  constructor(public readonly exitPath: string) {}
}
