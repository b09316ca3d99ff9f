import { inject, Injectable } from '@angular/core';
import { createModelSelector, createSelector, Store } from '@ngxs/store';
import { TriggerSource } from '@app/base/enums';
import {
  SymbolicLinksHandleLinkRequest,
  SymbolicLinksHandleTriggerLinkRequest,
  SymbolicLinkType,
  type TriggerLinkRequest,
} from '@app/interaction/symbolic-links/symbolic-links.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { orderEntryTrigger } from '@app/store/order-entry/order-entry-trigger';
import { PlanDetailsFetch, PlanDetailsSetIndex } from '@app/store/plan-details/plan-details.actions';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';
import { PlanEventsFetch } from '@app/store/plan-events/plan-events.actions';
import { PlanEventsState } from '@app/store/plan-events/plan-events.state';
import type { PlanActionEvent } from '@app/store/plan-summary/plan-summary';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';

export type PlanEventAction = NonNullable<PlanActionEvent['actions']>[number];

const getSources = createModelSelector({
  planDetails: PlanDetailsState.getPlanDetails,
  planTotal: PlanDetailsState.getPlanTotal,
  planTotalSet: PlanDetailsState.getPlanTotalSet,
  planBreakdownDataGroups: PlanDetailsState.getPlanBreakdownData,
  isBreakdownDataAvailable: PlanDetailsState.isBreakdownDataAvailable,
  planDiscountPercentage: PlanDetailsState.getDiscountPercentage,
  purchaseCycles: PlanDetailsState.getPurchaseCycles,
  planActiveContributions: PlanDetailsState.getPlanGroupActiveContributions,
  compactContributionWidget: PlanDetailsState.isAllContributionHistoryAcrossPlanGroups,
  planGroups: PlanDetailsState.getPlanGroupItems,
  futureEvents: PlanEventsState.getFutureEvents,
  upcomingEvents: PlanEventsState.getUpcomingEvents,
  pastEvents: PlanEventsState.getPastEvents,
  recentEvents: PlanEventsState.getRecentEvents,
  planActionEvents: PlanDetailsState.getPlanActionEvents,
  vehiclePrices: PlanDetailsState.getVehiclePrices,
  isTransactionActionVisible: PlanDetailsState.getTransactionActionVisibility,
  transactionActionList: PlanDetailsState.getTransactionActionList,
  planPerformanceEntry: PlanDetailsState.getPlanPerformanceEntry,
  selectedPerformanceRange: PlanDetailsState.getSelectedPerformanceRange,
  messages: PlanDetailsState.getMessages,
});

/** The total comes with the summaries: an old one must not stand above new holdings. */
const isLoading = createSelector(
  [PlanDetailsState.isLoading, PlanEventsState.isLoading, PlanSummaryState.isLoading],
  (...areLoading) => areLoading.includes(true),
);
const hasFailed = createSelector(
  [PlanDetailsState.getFailed, PlanEventsState.getFailed, PlanSummaryState.getFailed],
  (...haveFailed) => haveFailed.includes(true),
);

const getViewState = createSelector([getSources, isLoading, hasFailed], (sources, pageLoading, pageLoadingFailed) => ({
  ...sources,
  firstUpcomingEvent: sources.upcomingEvents[0] ?? null,
  firstRecentEvent: sources.recentEvents[0] ?? null,
  pageLoading,
  pageLoadingFailed,
}));

export type PlanModuleViewState = ReturnType<typeof getViewState>;

/** What the page of a plan shows, and where it leads. */
@Injectable({ providedIn: 'root' })
export class PlanModuleFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);

  getPlanDetails(id: string): void {
    this.store.dispatch([new PlanDetailsFetch(id), new PlanEventsFetch(id)]);
  }

  setCurrentSelectedPlanIndex(index: number): void {
    this.store.dispatch(new PlanDetailsSetIndex(index));
  }

  handlePlanEventRequest({ navigateTo, navigationType }: PlanEventAction): void {
    const kind = navigationType && Object.hasOwn(SymbolicLinkType, navigationType) ? navigationType : null;
    const type = kind ? SymbolicLinkType[kind as keyof typeof SymbolicLinkType] : undefined;
    this.store.dispatch(new SymbolicLinksHandleLinkRequest(navigateTo ?? '', type, true));
  }

  navigateToOrderEntry(target: string, planModuleId?: string | null): void {
    this.loadingService.dispatch(orderEntryTrigger({ planModuleId }, TriggerSource.PLAN_DETAILS), { target });
  }

  navigateToManageAction(target: string, request: TriggerLinkRequest): void {
    this.loadingService.dispatch(new SymbolicLinksHandleTriggerLinkRequest(request), { target });
  }
}
