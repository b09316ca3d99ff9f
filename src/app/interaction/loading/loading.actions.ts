export class LoadingStartLoading {
  static readonly type = '[Loading] Start Loading';
  constructor(public readonly payload: { target?: string }) {}
}
