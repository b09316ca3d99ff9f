import { inject, Injectable } from '@angular/core';
import { Actions, createModelSelector, createSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { SymbolicLinksHandleTriggerLinkRequest } from '@app/server/actions/symbolic-links.actions';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import type { VestingViewType } from '@app/store/plan-groups/plan-groups';
import {
  PlanGroupsLoad,
  PlanGroupsSetSelected,
  PlanGroupsSetSelectedVestingPeriod,
} from '@app/store/plan-groups/plan-groups.actions';
import { PlanGroupsState } from '@app/store/plan-groups/plan-groups.state';

const getGroupView = createModelSelector({
  planIndex: PlanDetailsState.getPlanDetailsIndex,
  selectedPlanGroup: PlanGroupsState.getSelectedPlanGroup,
  planGroupVestingPeriodList: PlanGroupsState.getPlanGroupVestingPeriodList,
  planGroupTotal: PlanGroupsState.getPlanGroupTotal,
  vestingPeriodDetails: PlanGroupsState.getSelectedVestingPeriodDetails,
  planGroupListItems: PlanGroupsState.getPlanGroupsListItems,
  selectedVestingPeriod: PlanGroupsState.getSelectedVestingPeriod,
});

/** While the plan is loaded again there are no details, and what the group held before no longer counts. */
const getViewState = createSelector(
  [getGroupView, PlanDetailsState.getPlanDetails, PlanDetailsState.isLoading, PlanDetailsState.getFailed],
  (view, details, pageLoading, pageLoadingFailed) => ({
    ...view,
    name: details?.name,
    category: details?.category,
    planModuleId: details?.planModuleId,
    pageLoading,
    pageLoadingFailed,
  }),
);

/** One group of the open plan. */
@Injectable({ providedIn: 'root' })
export class PlanGroupFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
  /** The plan has come again, with other figures. */
  readonly planGroupsLoaded$ = inject(Actions).pipe(ofActionSuccessful(PlanGroupsLoad));

  selectPlanGroup(id: string): void {
    this.store.dispatch(new PlanGroupsSetSelected(id));
  }

  selectVestingPeriod(type: VestingViewType): void {
    this.store.dispatch(new PlanGroupsSetSelectedVestingPeriod(type));
  }

  /** The chosen group with its new figures, in the segment that was shown if there still is one. */
  selectPlanGroupAgain(): void {
    const id = this.store.selectSnapshot(PlanGroupsState.getId);
    const segment = this.store.selectSnapshot(PlanGroupsState.getSelectedVestingPeriod)?.value;
    if (id !== null) {
      this.store.dispatch(new PlanGroupsSetSelected(id)).subscribe(() => {
        const segments = this.store.selectSnapshot(PlanGroupsState.getPlanGroupVestingPeriodList);
        if (segments.some(({ value }) => value === segment)) {
          this.selectVestingPeriod(segment as VestingViewType);
        }
      });
    }
  }

  navigateToOrderEntry(planModuleId?: string | null, initProductType?: string | null): void {
    this.store.dispatch(
      new SymbolicLinksHandleTriggerLinkRequest({
        type: 'orderEntry',
        id: null,
        source: null,
        exitTo: null,
        args: { planModuleId, initProductType },
      }),
    );
  }
}
