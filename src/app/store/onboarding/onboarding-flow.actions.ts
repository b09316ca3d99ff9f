import { FlowContextAction, FlowCurrentStepAction, FlowNextAction } from '@app/interaction/flow/flow.actions';
import type { FlowStep } from '@app/interaction/flow/flow.types';

/** What a participant who can't prove the second factor while onboarding wants of it. */
export enum Skip2faStatus {
  NONE = 'none',
  TRY_LATER = 'try_later',
  SKIP = 'skip',
}

export class OnboardingFlowContext extends FlowContextAction {
  static readonly type = '[Onboarding Flow] Context';
  /** The steps come with it, as the table that makes them is loaded with the signed-in app. */
  constructor(public override readonly payload: { addOptions: boolean; steps?: FlowStep[] }) {
    super(payload);
  }
}

export class OnboardingFlowSetOnboardingCurrentState extends FlowCurrentStepAction {
  static readonly type = '[Onboarding Flow] Set Onboarding Current State';
}

export class OnboardingFlowNext extends FlowNextAction {
  static readonly type = '[Onboarding Flow] Next';
}

export class OnboardingFlowBack {
  static readonly type = '[Onboarding Flow] Back';
}

export class OnboardingFlowSetSkip2faStatus {
  static readonly type = '[Onboarding Flow] Set Skip 2FA status';
  constructor(
    public readonly skip2faStatus: Skip2faStatus,
    public readonly moveAhead = true,
  ) {}
}
