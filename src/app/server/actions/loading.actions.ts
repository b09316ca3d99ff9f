// Sent from below the state that answers it, beside which that state's other actions stand.
export class LoadingStopLoader {
  static readonly type = '[Loading] Stop Loader';
  constructor(public readonly payload: Record<string, never> = {}) {}
}
