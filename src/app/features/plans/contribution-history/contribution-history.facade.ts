/*
 * Joins contribution history and plan details from the store into one view state, and passes
 * selections back as actions. The history page shows that state, the list inside it selects a
 * single contribution, and both share this one root instance.
 */
import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import {
  ContributionHistorySelectContribution,
  ContributionHistorySetSelectedPlanGroups,
} from '@app/store/contribution-history/contribution-history.actions';
import { ContributionHistoryState } from '@app/store/contribution-history/contribution-history.state';
import type { ContributionColumns, ContributionRow } from '@app/store/plan-details/plan-details';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';

/**
 * Plan groups are turned into code and title pairs for the select. A missing id or name becomes an
 * empty string, so both fields are strings throughout.
 */
const getViewState = createSelector(
  [
    ContributionHistoryState.getContributionHistory,
    PlanDetailsState.getPlanDetailsIndex,
    PlanDetailsState.getPlanGroupItemsForContributions,
  ],
  ({ contributionGroups, selectedPlanGroup, selectedContribution }, planIndex, planGroups) => ({
    contributions: contributionGroups,
    planIndex,
    // While the plan is loaded again it has no groups, but the page stays.
    planGroupItemsForContribution: (planGroups ?? []).map(({ planGroupId, name }) => ({
      code: planGroupId ?? '',
      title: name ?? '',
    })),
    selectedPlanGroup,
    selectedContribution,
  }),
);

/** What the participant has paid into a group of the open plan. */
@Injectable({ providedIn: 'root' })
export class ContributionHistoryFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  /**
   * The result is not returned; callers see the effect through viewState$.
   */
  selectPlanGroupForContribution(id: string): void {
    this.store.dispatch(new ContributionHistorySetSelectedPlanGroups(id));
  }

  /**
   * The columns go along with the row, so that the action holds both from the same contribution
   * group.
   */
  selectContribution(contribution: ContributionRow, columns?: ContributionColumns | null): void {
    this.store.dispatch(new ContributionHistorySelectContribution(contribution, columns));
  }
}
