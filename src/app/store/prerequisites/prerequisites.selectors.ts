import { createSelector, StateToken } from '@ngxs/store';
import { PrerequisiteStatus, PrerequisiteType } from '@app/base/enums';
import type { PrerequisitesStateModel } from './prerequisites.state';

/** What a start loads reads the state by this name. */
export const PREREQUISITES_STATE = new StateToken<PrerequisitesStateModel>('prerequisites');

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
