import { createSelector, StateToken } from '@ngxs/store';
import type { TriggerLinkRequest } from '@app/interaction/symbolic-links/symbolic-links.actions';
import type { StepDescription, StepDetails } from '../dynamic-task/server-step';

export const SATISFACTION_SURVEY = 'satisfactionSurvey';

export interface FlexFormsStepEntry {
  /** The key of the step. */
  stepName: string;
  stepDescription: StepDescription;
  stepDetails: StepDetails | null;
}

export interface FlexFormsStateModel {
  initInfo: TriggerLinkRequest | null;
  flowId: StepDetails['flowId'];
  steps: FlexFormsStepEntry[];
}

/** The shell and the wizard look at the forms before their state is loaded. */
const FLEX_FORMS_STATE = new StateToken<FlexFormsStateModel | undefined>('flexForms');

export const getSteps = createSelector([FLEX_FORMS_STATE], (state) => state?.steps ?? []);

export const getInitInformation = createSelector([FLEX_FORMS_STATE], (state) => state?.initInfo ?? null);

export const getExitPath = createSelector([getInitInformation], (initInfo) => initInfo?.exitTo ?? 'main');

export const getAllStepsDescriptions = createSelector([getSteps], (steps) =>
  steps.map(({ stepDescription }) => stepDescription),
);

/** The survey has the light look from top to bottom. */
export const displayInvertedHeader = createSelector(
  [getInitInformation],
  (initInfo) => initInfo?.type === SATISFACTION_SURVEY,
);
