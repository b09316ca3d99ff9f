import { Injectable } from '@angular/core';
import { Action, Selector, State, StateToken, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { FlowContextAction, FlowCurrentStepAction, FlowExit, FlowNextAction } from '@app/interaction/flow/flow.actions';
import type { FlowStateModel, FlowStep, FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardDefaults, wizardState, type WizardActions } from '@app/interaction/flow/wizard-states';
import { OnboardingStep } from './onboarding-step';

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

type FlowContext = StateContext<FlowStateModel>;

export const ONBOARDING_FLOW = 'onboardingFlow';
export const ONBOARDING_FLOW_STEPS = new StateToken<FlowStepsStateModel>('onboardingFlowSteps');

const actions: WizardActions = {
  setFlowContext: OnboardingFlowContext,
  setCurrentStep: OnboardingFlowSetOnboardingCurrentState,
  next: OnboardingFlowNext,
  back: OnboardingFlowBack,
};

/** Leads a participant through what the platform still wants before the app is theirs to use. */
@State<FlowStateModel>({
  name: ONBOARDING_FLOW,
  defaults: wizardDefaults(actions, {
    name: '/onboarding',
    flowCustomState: { skip2faStatus: null },
    exitPath: ['/final'],
  }),
})
@Injectable()
export class OnboardingFlowState extends wizardState(actions, ONBOARDING_FLOW_STEPS) {
  /** `skip2faStatus` is missing until a step has set it. */
  @Selector()
  static getFlowState({ flowCustomState }: FlowStateModel): { skip2faStatus?: Skip2faStatus | null } {
    return flowCustomState ?? {};
  }

  @Selector()
  static getCurrentStep({ flowSteps, currentStepIndex }: FlowStateModel): FlowStep | undefined {
    return flowSteps[currentStepIndex];
  }

  override startWizard(context: FlowContext, { payload }: OnboardingFlowContext): Observable<unknown> | void {
    if (payload.addOptions) {
      context.patchState({ flowSteps: payload.steps ?? [] });
    }
    return this.setFlowContext(context, ONBOARDING_FLOW_STEPS, false);
  }

  /** The last step ends the onboarding, but not before its page is open. */
  override doNext(context: FlowContext): Observable<unknown> | void {
    const { flowSteps, currentStepIndex } = context.getState();
    if (currentStepIndex < flowSteps.length - 1) {
      return super.doNext(context);
    }
    return this.isEnteringStep ? undefined : context.dispatch(new FlowExit());
  }

  /** The pages of the second factor stay alive beneath later steps, which nothing they hear may pass over. */
  @Action(OnboardingFlowSetSkip2faStatus)
  setSkip2faStatus(
    context: FlowContext,
    { skip2faStatus, moveAhead }: OnboardingFlowSetSkip2faStatus,
  ): Observable<unknown> | void {
    const { flowCustomState, flowSteps, currentStepIndex } = context.getState();
    if (!flowSteps[currentStepIndex]?.name.startsWith('security-')) {
      return;
    }
    context.patchState({ flowCustomState: { ...flowCustomState, skip2faStatus } });
    return moveAhead ? context.dispatch(new OnboardingFlowNext()) : undefined;
  }

  protected initFlow(context: FlowContext): Observable<unknown> {
    return this.enterFirstStep(context, OnboardingStep.WELCOME);
  }
}
