export class LoadingStartLoading {
  static readonly type = '[Loading] Start Loading';
  constructor(public readonly payload: { target?: string }) {}
}

export class LoadingStopLoader {
  static readonly type = '[Loading] Stop Loader';
  constructor(public readonly payload: Record<string, never> = {}) {}
}
