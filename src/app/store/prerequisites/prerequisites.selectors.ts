import { createSelector, StateToken } from '@ngxs/store';
import { PrerequisiteStatus, PrerequisiteType } from '@app/base/enums';
import type { PrerequisitesStateModel } from './prerequisites.state';

/** What a start loads reads the state by this name. */
export const PREREQUISITES_STATE = new StateToken<PrerequisitesStateModel>('prerequisites');

/** Onboarding wants something of the participant, be it mandatory or not. */
export const isOnboardingPending = createSelector([PREREQUISITES_STATE], ({ prerequisites }): boolean =>
  prerequisites.some(({ status }) => status === PrerequisiteStatus.PENDING),
);

/** An open security step counts even when it may be skipped; everything else only when it is mandatory. */
export function hasPrerequisitePending(type: string) {
  return createSelector([PREREQUISITES_STATE], ({ prerequisites }): boolean =>
    prerequisites.some(
      (prerequisite) =>
        prerequisite.type === type &&
        prerequisite.status === PrerequisiteStatus.PENDING &&
        (prerequisite.mandatory || type === PrerequisiteType.SECURITY),
    ),
  );
}
