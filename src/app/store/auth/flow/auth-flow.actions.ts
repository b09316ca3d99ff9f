import type { SetCurrentStepPayload } from '@app/interaction/flow/flow.types';
import type { AuthStep } from './auth-step';

/** Chooses the first step of the login. */
export class FlowSetAuthenticationFlowContext {
  static readonly type = '[Flow] Set Authentication Flow Context';
  /** `addOptions` takes the steps anew from their definitions. */
  constructor(public readonly payload: { addOptions: boolean }) {}
}

export class FlowSetAuthCurrentStep {
  static readonly type = '[Flow] Set Auth Current Step';
  constructor(public readonly payload: SetCurrentStepPayload & { currentStepIndex: number; replaceUrl?: boolean }) {}
}

/** Opens the named step, or without a name the one that the login status asks for. */
export class FlowAuthenticationNext {
  static readonly type = '[Flow] Authentication Next';
  constructor(public readonly payload?: { step: AuthStep }) {}
}

export class FlowAuthenticationBack {
  static readonly type = '[Flow] Authentication Back';
}

export class FlowOpenContactUs {
  static readonly type = '[Flow] Open Contact Us';
}
