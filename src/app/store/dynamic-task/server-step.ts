import type { TerminalStatus } from '@app/base/enums';
import type { ServerRecord } from '@app/base/types';
import type { DynamicForm } from '@app/interaction/server-form';

/** What the server tells of a step before the participant gets there. */
export interface StepDescription extends ServerRecord {
  /** The title, in the participant's language. */
  text?: string | null;
  key?: string | null;
  /** Takes the outcomes that name no action of their own. */
  action?: string | null;
}

export interface OutcomeConfirmation extends ServerRecord {
  condition?: unknown;
  title?: string;
  text?: string;
  confirmAction?: string;
  denyAction?: string;
}

/** One button of a step. */
export interface StepOutcome extends ServerRecord {
  type: string;
  /** The button's text, in the participant's language. */
  description?: string | null;
  action?: string | null;
  /** What is asked before the outcome is sent. */
  confirmation?: readonly OutcomeConfirmation[] | null;
}

/** Such an outcome leaves the task as it is, and nothing is sent. */
export const leavesTask = (outcome: StepOutcome | null | undefined): boolean =>
  outcome?.type?.toUpperCase() === 'CLOSE';

/** The content of a step. */
export interface StepDetails extends DynamicForm {
  flowId?: string | number | null;
  outcomes?: readonly StepOutcome[] | null;
  /** The step is not shown: its first outcome, or the one of this type, is sent at once. */
  fastForward?: boolean | string | null;
  /** The step that this belongs to, for flexible forms. */
  key?: string | null;
  terminalStatus?: TerminalStatus | null;
  twoFaRequired?: boolean | null;
  allowBack?: boolean | null;
}

/** The answer to the start of a task or of a flexible form. */
export interface FirstStep extends ServerRecord {
  stepsDescription: readonly StepDescription[];
  step: StepDetails;
}

/** An answer without them leads nowhere and counts as failed. */
export const hasSteps = ({ stepsDescription, step }: FirstStep): boolean => !!stepsDescription?.length && !!step;
