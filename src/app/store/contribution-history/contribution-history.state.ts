import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Action, Actions, ofActionSuccessful, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { NgxsOnInit } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { Equals } from '@app/base/types';
import type { ContributionRow, PlanGroup } from '../plan-details/plan-details';
import { PlanDetailsFetch } from '../plan-details/plan-details.actions';
import { PlanDetailsState } from '../plan-details/plan-details.state';
import {
  ContributionHistoryGetContributions,
  ContributionHistorySelectContribution,
  ContributionHistorySetSelectedPlanGroups,
} from './contribution-history.actions';
import {
  CONTRIBUTION_DATE,
  groupByYear,
  toSelectedContribution,
  type ContributionGroup,
  type SelectedContribution,
} from './contributions';

export interface ContributionHistoryStateModel {
  selectedPlanGroup: PlanGroup | null;
  contributionGroups: ContributionGroup[];
  selectedContribution: SelectedContribution | null;
  /** What the selected contribution was made of. */
  selectedRow: ContributionRow | null;
}

type ContributionHistoryContext = StateContext<ContributionHistoryStateModel>;

/** The contributions to one group of the open plan, and the one contribution that the participant looks at. */
@State<ContributionHistoryStateModel>({
  name: 'contributionHistory',
  defaults: { selectedPlanGroup: null, contributionGroups: [], selectedContribution: null, selectedRow: null },
})
@Injectable()
export class ContributionHistoryState implements NgxsOnInit {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly destroyRef = inject(DestroyRef);

  @Selector()
  static getContributionHistory(state: ContributionHistoryStateModel): ContributionHistoryStateModel {
    return state;
  }

  @Selector()
  static getSelectedPlanGroup({ selectedPlanGroup }: ContributionHistoryStateModel): PlanGroup | null {
    return selectedPlanGroup;
  }

  /** The contributions come with the plan, so they change whenever it is loaded again. */
  ngxsOnInit(context: ContributionHistoryContext): void {
    this.actions.pipe(ofActionSuccessful(PlanDetailsFetch), takeUntilDestroyed(this.destroyRef)).subscribe(() => {
      const { selectedPlanGroup } = context.getState();
      if (selectedPlanGroup) {
        context.dispatch(new ContributionHistoryGetContributions(selectedPlanGroup.planGroupId));
      }
    });
  }

  @Action(ContributionHistorySetSelectedPlanGroups)
  SetSelectedPlanGroupForContribution(
    context: ContributionHistoryContext,
    { payload: id }: ContributionHistorySetSelectedPlanGroups,
  ): Observable<unknown> | void {
    const groups = this.store.selectSnapshot(PlanDetailsState.getPlanGroupItemsForContributions);
    const selectedPlanGroup = groups?.find(({ planGroupId }) => planGroupId === id) ?? null;
    context.patchState({ selectedPlanGroup, contributionGroups: [] });
    return selectedPlanGroup ? context.dispatch(new ContributionHistoryGetContributions(id)) : undefined;
  }

  @Action(ContributionHistoryGetContributions)
  getContributions(context: ContributionHistoryContext, { planGroupId }: ContributionHistoryGetContributions): void {
    const contribution = this.store
      .selectSnapshot(PlanDetailsState.getPlanGroupActiveContributions)
      ?.findLast((card) => card.planGroupId === planGroupId);
    const rows = contribution?.participantContributionHistory ?? [];
    const columns = contribution?.participantContributionHistoryConfig;
    const { contributionGroups: former, selectedRow } = context.getState();
    context.patchState({ contributionGroups: groupByYear(rows, columns, contribution?.vestingPeriod) });

    // The page of the contribution stays open while its figures come anew.
    const position = rowsOf(former).indexOf(selectedRow!);
    const row = rowsOf(context.getState().contributionGroups)[position];
    if (row && Equals(row[CONTRIBUTION_DATE], selectedRow![CONTRIBUTION_DATE])) {
      context.dispatch(new ContributionHistorySelectContribution(row, columns));
    }
  }

  @Action(ContributionHistorySelectContribution)
  SetSelectedContribution(
    context: ContributionHistoryContext,
    { contribution, contributionConfig }: ContributionHistorySelectContribution,
  ): void {
    context.patchState({
      selectedContribution: toSelectedContribution(contribution, contributionConfig),
      selectedRow: contribution,
    });
  }
}

function rowsOf(groups: readonly ContributionGroup[]): ContributionRow[] {
  return groups.flatMap(({ contributionsDetails }) => contributionsDetails);
}
