/*
 * Builds the step table of a flexible form from the server's descriptions and moves along it. The
 * table is empty until FlowSetFlexFormsFlowSteps fills it; after that, a FlowFlexFormsNext with a
 * payload refreshes the target step and has doNext of the base class enter it.
 */
import { Injectable } from '@angular/core';
import { Action, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { TriggerSource } from '@app/base/enums';
import { BaseFlowStepsState } from '@app/interaction/flow/base-flow-steps.state';
import type { FlowStep, FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { fromStepAddress, toStepAddress } from '@app/interaction/flow/step-address';
import {
  FlowFlexFormsNext,
  FlowSetFlexFormsCurrentStep,
  FlowSetFlexFormsFlowSteps,
  type FlexFormsFlowStepsConfig,
} from './flex-forms-flow.state';
import { isStepAllowBack } from './flex-forms.selectors';

type FlowStepsContext = StateContext<FlowStepsStateModel>;

/** The steps of a flexible form, as the server told them at its start. */
@State<FlowStepsStateModel>({
  name: 'flexFormsFlowSteps',
  defaults: { steps: [], setCurrentStepAction: FlowSetFlexFormsCurrentStep, nextAction: FlowFlexFormsNext },
})
@Injectable()
export class FlexFormsFlowStepsState extends BaseFlowStepsState {
  @Action(FlowSetFlexFormsFlowSteps)
  setFlexFormsFlowSteps(context: FlowStepsContext, { flexFormsFlowStepsConfig }: FlowSetFlexFormsFlowSteps): void {
    context.patchState({ steps: formatSteps(flexFormsFlowStepsConfig) });
  }

  /** Only the answer that brings a step tells whether there is a way back from it. */
  @Action(FlowFlexFormsNext)
  flexFormsNext(context: FlowStepsContext, { payload }: FlowFlexFormsNext): Observable<unknown> | void {
    // FlexFormsFlowState listens to the same action and answers it when there is no payload, so
    // just one of the two states acts.
    if (!payload) {
      return;
    }
    // The payload names the step by its address, the selector by the server's key. The details of
    // the step must be stored before this action is dispatched, as goOn does.
    const canGoBack = this.store.selectSnapshot(isStepAllowBack(fromStepAddress(payload.step)));
    const { steps } = context.getState();
    // Must come before doNext, which reads the table again and passes the step it finds to the
    // page; patched later, the page would open with the old canGoBack.
    context.patchState({ steps: steps.map((step) => (step.name === payload.step ? { ...step, canGoBack } : step)) });
    return this.doNext(context, payload);
  }
}

/**
 * Example of three steps outside the onboarding, with showProgressBar true: the first can be quit
 * but not gone back from, the second allows both, the last neither, and only the first two show
 * the bar. A lone step is first and last at once: it can still be quit, without an alert.
 */
function formatSteps(config: FlexFormsFlowStepsConfig): FlowStep[] {
  const { stepDescriptions, source, showProgressBar, ignoreQuitAlert } = config;
  const { length } = stepDescriptions;
  return stepDescriptions.map(({ key }, index) => {
    const isLast = index === length - 1;
    return {
      name: toStepAddress(key ?? ''),
      index,
      canGoBack: index > 0 && !isLast,
      canQuit: (!isLast || length === 1) && source !== TriggerSource.ONBOARDING,
      showProgressBar: length > 2 && !isLast && showProgressBar,
      ignoreQuitAlert: length === 1 || ignoreQuitAlert,
    };
  });
}
