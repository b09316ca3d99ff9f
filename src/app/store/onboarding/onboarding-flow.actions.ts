/** What a participant who can't prove the second factor while onboarding wants of it. */
export enum Skip2faStatus {
  NONE = 'none',
  TRY_LATER = 'try_later',
  SKIP = 'skip',
}

export class OnboardingFlowSetSkip2faStatus {
  static readonly type = '[Onboarding Flow] Set Skip 2FA status';
  constructor(
    public readonly skip2faStatus: Skip2faStatus,
    public readonly moveAhead = true,
  ) {}
}
