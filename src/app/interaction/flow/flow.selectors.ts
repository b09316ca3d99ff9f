import { createSelector } from '@ngxs/store';
import { FLOW_STATE, type FlowRootStateModel, type FlowStateModel, type FlowStep } from './flow.types';

/** What the pages, the shell and the wizards read of the running wizard. */
export const getState = createSelector([FLOW_STATE], (flow): FlowRootStateModel | undefined => flow);

export const getCurrentFlowName = createSelector([FLOW_STATE], (flow) => flow?.currentFlow ?? null);

/** Tells the running wizard from the same one started again; null when none runs. */
export const getRun = createSelector([FLOW_STATE], (flow) => (flow?.currentFlow ? flow.run : null));

export const getCurrentFlow = createSelector([FLOW_STATE], (flow) => runningFlow(flow));

/** Whether the step is the one that the wizard is at; `pathParam` tells it from its namesakes. */
export function isCurrentStep(stepName: string, pathParam?: string | null) {
  return createSelector([getCurrentFlow], (wizard) => {
    const step = wizard?.flowSteps[wizard.currentStepIndex];
    return step?.name === stepName && (pathParam == null || step.pathParam === pathParam);
  });
}

/**
 * Whether a late answer may still open its step. Not for somebody who has quit the wizard or left the step that asked in the
 * meantime; only a step without a way back is shown all the same, as it tells what cannot be taken back.
 */
export function isStillWanted(
  { canGoBack }: Pick<FlowStep, 'canGoBack'>,
  flowName: string | null,
  askingStep: Pick<FlowStep, 'name' | 'pathParam'>,
) {
  return createSelector(
    [getCurrentFlowName, isCurrentStep(askingStep.name, askingStep.pathParam)],
    (currentFlowName, isStillThere) => currentFlowName === flowName && (isStillThere || !canGoBack),
  );
}

export function getStepState(stepName: string) {
  return createSelector([getCurrentFlow], (wizard) => stepOf(wizard, stepName) ?? null);
}

export function getShowProgressBar(stepName: string) {
  return createSelector(
    [getCurrentFlow],
    (wizard) => stepOf(wizard, stepName)?.showProgressBar ?? !!wizard?.showProgressBar,
  );
}

export function getProgressValue(stepName: string) {
  return createSelector([getCurrentFlow], (wizard) => {
    const steps = wizard?.flowSteps;
    if (!steps) {
      return null;
    }
    return steps.length ? (1 + steps.findIndex(({ name }) => name === stepName)) / steps.length : 0;
  });
}

export function runningFlow(flow: FlowRootStateModel | undefined): FlowStateModel | null {
  const wizards = flow as unknown as Record<string, FlowStateModel | undefined> | undefined;
  return (flow?.currentFlow && wizards?.[flow.currentFlow]) || null;
}

function stepOf(wizard: FlowStateModel | null, stepName: string): FlowStep | undefined {
  return wizard?.flowSteps?.find(({ name }) => name === stepName);
}
