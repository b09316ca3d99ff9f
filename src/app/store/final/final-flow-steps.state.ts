/*
 * Registers the step table of the final wizard: two pages that are entered through
 * FlowSetFinalCurrentStep, with no next action, so that neither leads on to the other.
 */
import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { BaseFlowStepsState } from '@app/interaction/flow/base-flow-steps.state';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { FINAL_FLOW_STEPS, FinalStep, FlowSetFinalCurrentStep } from './final-flow.state';

/**
 * Shared by both steps: neither has a page to return to.
 */
const onlyPage = { canGoBack: false, canQuit: false, showProgressBar: false };

@State<FlowStepsStateModel>({
  name: FINAL_FLOW_STEPS,
  defaults: {
    setCurrentStepAction: FlowSetFinalCurrentStep,
    nextAction: null,
    steps: [flowStep(FinalStep.ALL_SET, onlyPage), flowStep(FinalStep.TAX_FORMS_TERMINAL, onlyPage)],
  },
})
@Injectable()
export class FinalFlowStepsState extends BaseFlowStepsState {}
