export class FlowSetNpiEntryExitPath {
  static readonly type = '[Flow] Set NPI Entry Exit Path';
  constructor(public readonly exitPath: string) {}
}
