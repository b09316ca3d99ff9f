import { createSelector, StateToken } from '@ngxs/store';
import type { TriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import type { DynamicForm } from '@app/interaction/server-form';
import type { StepDescription, StepDetails, StepOutcome } from './server-step';

/** The name of the closing step of a task with several. */
export enum DynamicTaskStep {
  CONFIRMATION = 'confirmation',
}

/** The button of an outcome's question that sends the outcome. */
export const OUTCOME_CONFIRMED = 'outcome-confirmed';

export interface DynamicTaskStepEntry {
  name: string;
  stepDescription: StepDescription;
  /** Comes with the answer to the outcome of the step before. */
  stepDetails: StepDetails | null;
}

export interface DynamicTasksStateModel {
  steps: DynamicTaskStepEntry[];
  /** The type of the task, which is also the controller of its calls. */
  type: string;
  flowId: StepDetails['flowId'];
  initInfo: TriggerLinkRequest | null;
  /** The task leaves something to choose. */
  electionOpen: boolean;
}

/** The shell and the wizard look at the tasks before their state is loaded. */
const DYNAMIC_TASKS_STATE = new StateToken<DynamicTasksStateModel | undefined>('dynamicTasks');

export const getType = createSelector([DYNAMIC_TASKS_STATE], (state) => state?.type ?? '');

export const electionOpen = createSelector([DYNAMIC_TASKS_STATE], (state) => !!state?.electionOpen);

export const getExitPath = createSelector([DYNAMIC_TASKS_STATE], (state) => state?.initInfo?.exitTo ?? 'main');

export const getShownSteps = createSelector([DYNAMIC_TASKS_STATE], (state) =>
  (state?.steps ?? []).filter(({ stepDetails }) => !stepDetails?.fastForward),
);

export const getStepsDescription = createSelector([getShownSteps], (steps) =>
  steps.map(({ stepDescription }) => stepDescription),
);

export function getStepDetails(name: string) {
  return createSelector(
    [DYNAMIC_TASKS_STATE],
    (state): DynamicTaskStepEntry | null => state?.steps.find((step) => step.name === name) ?? null,
  );
}

export function getStepTitle(name: string) {
  return createSelector([getStepDetails(name)], (step) => step?.stepDescription.text ?? null);
}

export function getStepForm(name: string) {
  return createSelector([getStepDetails(name)], (step): DynamicForm | null => {
    const { sections, financialInstitution, messages } = step?.stepDetails ?? {};
    return step?.stepDetails ? { sections, financialInstitution, messages } : null;
  });
}

export function getStepOutcomes(name: string) {
  return createSelector([getStepDetails(name)], (step): readonly StepOutcome[] => step?.stepDetails?.outcomes ?? []);
}

/** An earlier choice that only the website can show. */
export function isLegacySnapshot(name: string) {
  return createSelector([getStepDetails(name)], (step) => {
    const sections = step?.stepDetails?.sections;
    return sections ? Object.values(sections).some((section) => section?.legacySnapshot === true) : null;
  });
}
