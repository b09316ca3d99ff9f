import type { TriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import type { DynamicFormData } from '@app/interaction/server-form';
import type { StepOutcome } from './server-step';

export interface DynamicTaskOutcome {
  /** Missing when a step is passed over by an outcome that it doesn't have. */
  outcome?: StepOutcome;
  /** Name of the step. */
  name: string;
  data: DynamicFormData | null;
  navigateToNextStep: boolean;
}

export class DynamicTaskGetDynamicTaskSteps {
  static readonly type = '[Dynamic-Task] Get Dynamic Task Steps';
  constructor(public readonly request: TriggerLinkRequest) {}
}

export class DynamicTaskExecuteOutcome {
  static readonly type = '[Dynamic-Task] Execute Outcome';
  constructor(public readonly payload: DynamicTaskOutcome) {}
}

/** Asks first where the outcome wants so; complete then once the question is there. */
export class DynamicTaskExecuteOutcomeWithConfirmation {
  static readonly type = '[Dynamic-Task] Execute Outcome With Confirmation';
  constructor(public readonly payload: DynamicTaskOutcome) {}
}
