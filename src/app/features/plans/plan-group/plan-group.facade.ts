/*
 * Joins the plan details and plan groups states into one view state for the page of a group, and
 * turns the choices made there into store actions. Data flows out through viewState$, where
 * withKnownPlan fills in the last known details of the same plan while a load leaves them empty.
 * After a reload, planGroupsLoaded$ tells a subscriber that it can call selectPlanGroupAgain,
 * which the facade does not do by itself. The facade is a root singleton, so the remembered
 * details outlive the components that use it.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createModelSelector, ofActionSuccessful, Store } from '@ngxs/store';
import { map } from 'rxjs';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { orderEntryTrigger } from '@app/store/order-entry/order-entry-trigger';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import type { VestingViewType } from '@app/store/plan-groups/plan-groups';
import {
  PlanGroupsLoad,
  PlanGroupsSetSelected,
  PlanGroupsSetSelectedVestingPeriod,
} from '@app/store/plan-groups/plan-groups.actions';
import { PlanGroupsState } from '@app/store/plan-groups/plan-groups.state';

const getViewState = createModelSelector({
  planIndex: PlanDetailsState.getPlanDetailsIndex,
  selectedPlanGroup: PlanGroupsState.getSelectedPlanGroup,
  planGroupVestingPeriodList: PlanGroupsState.getPlanGroupVestingPeriodList,
  planGroupTotal: PlanGroupsState.getPlanGroupTotal,
  vestingPeriodDetails: PlanGroupsState.getSelectedVestingPeriodDetails,
  planGroupListItems: PlanGroupsState.getPlanGroupsListItems,
  selectedVestingPeriod: PlanGroupsState.getSelectedVestingPeriod,
  planId: PlanDetailsState.getId,
  planDetails: PlanDetailsState.getPlanDetails,
  pageLoading: PlanDetailsState.isLoading,
  pageLoadingFailed: PlanDetailsState.getFailed,
});

type PlanGroupViewState = ReturnType<typeof getViewState>;

/** One group of the open plan. */
@Injectable({ providedIn: 'root' })
export class PlanGroupFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  /**
   * Last view that had plan details, shared by all subscribers of viewState$ and replaced whenever
   * newer details come through.
   */
  private known?: Pick<PlanGroupViewState, 'planId' | 'planDetails'>;

  readonly viewState$ = this.store.select(getViewState).pipe(map((view) => this.withKnownPlan(view)));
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
    // Group and segment are both read before the dispatch, because selecting the group again can
    // change the segment.
    const id = this.store.selectSnapshot(PlanGroupsState.getId);
    const segment = this.store.selectSnapshot(PlanGroupsState.getSelectedVestingPeriod)?.value;
    if (id !== null) {
      // The callback runs once the action is handled, so the list read in it belongs to the new
      // figures.
      this.store.dispatch(new PlanGroupsSetSelected(id)).subscribe(() => {
        const segments = this.store.selectSnapshot(PlanGroupsState.getPlanGroupVestingPeriodList);
        // A segment that has vanished is not forced: with LOCKED chosen and only AVAILABLE left,
        // the choice made by PlanGroupsSetSelected stands.
        if (segments.some(({ value }) => value === segment)) {
          this.selectVestingPeriod(segment as VestingViewType);
        }
      });
    }
  }

  navigateToOrderEntry(target: string, planModuleId?: string | null, initProductType?: string | null): void {
    this.loadingService.dispatch(orderEntryTrigger({ planModuleId, initProductType }), { target });
  }

  /** While the plan is loaded again there are no details, but the page stays, and an order from it is about this plan. */
  private withKnownPlan(view: PlanGroupViewState): PlanGroupViewState {
    if (view.planDetails) {
      this.known = view;
    }
    // Comparing the ids keeps the details of one plan from showing under another. Only planDetails
    // is replaced, so the loading flags and the group data stay current.
    return this.known?.planId === view.planId ? { ...view, planDetails: this.known.planDetails } : view;
  }
}
