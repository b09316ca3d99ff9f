import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Action, Actions, ofActionSuccessful, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { NgxsOnInit } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { PlanGroup } from '../plan-details/plan-details';
import { PlanDetailsFetch } from '../plan-details/plan-details.actions';
import { PlanDetailsState } from '../plan-details/plan-details.state';
import {
  ContributionHistoryGetContributions,
  ContributionHistorySelectContribution,
  ContributionHistorySetSelectedPlanGroups,
} from './contribution-history.actions';
import {
  groupByYear,
  toSelectedContribution,
  type ContributionGroup,
  type SelectedContribution,
} from './contributions';

export interface ContributionHistoryStateModel {
  selectedPlanGroup: PlanGroup | null;
  contributionGroups: ContributionGroup[];
  selectedContribution: SelectedContribution | null;
}

type ContributionHistoryContext = StateContext<ContributionHistoryStateModel>;

/** The contributions to one group of the open plan, and the one contribution that the participant looks at. */
@State<ContributionHistoryStateModel>({
  name: 'contributionHistory',
  defaults: { selectedPlanGroup: null, contributionGroups: [], selectedContribution: null },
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
    context.patchState({
      contributionGroups: groupByYear(
        contribution?.participantContributionHistory ?? [],
        contribution?.participantContributionHistoryConfig,
        contribution?.vestingPeriod,
      ),
    });
  }

  @Action(ContributionHistorySelectContribution)
  SetSelectedContribution(
    context: ContributionHistoryContext,
    { contribution, contributionConfig }: ContributionHistorySelectContribution,
  ): void {
    context.patchState({ selectedContribution: toSelectedContribution(contribution, contributionConfig) });
  }
}
