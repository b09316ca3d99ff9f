import { inject, Injectable } from '@angular/core';
import { createModelSelector, createSelector, Store } from '@ngxs/store';
import { TransactionActionStatus } from '@app/base/enums';
import type { SegmentEntry } from '@app/interaction/display/segment-entry';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { PushNotificationsProcessReceivedPushNotification } from '@app/store/push-notifications/push-notifications.actions';
import {
  CommunicationsFetchCommunications,
  CommunicationsHandleCommunicationAction,
  CommunicationsSetActiveCommunication,
  CommunicationsToggleCommunications,
} from '@app/store/communications/communications.actions';
import { CommunicationsState, type Communication } from '@app/store/communications/communications.state';
import { NotificationsState } from '@app/store/notifications/notifications.state';
import { orderEntryTrigger } from '@app/store/order-entry/order-entry-trigger';
import { PENSION_CATEGORY, type PlanSummary } from '@app/store/plan-summary/plan-summary';
import { PlanSummaryFetch } from '@app/store/plan-summary/plan-summary.actions';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PortfolioKey, type PortfolioGroup } from '@app/store/portfolio/portfolio-summary';
import { PortfolioSummaryFetch, PortfolioSummarySetSelectedPortfolio } from '@app/store/portfolio/portfolio.actions';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import { QUANTITY_LABEL } from '@app/store/portfolio/vesting-schedule';
import type { ShareVehicle } from '@app/store/share-price/share-price';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import {
  SharePriceChartFetchSharePriceChart,
  SharePriceChartSetChartVehicle,
  SharePriceFetchAvailableSharePriceVehicles,
  SharePriceLoadSharePriceOptions,
} from '@app/store/share-price/share-price.actions';
import { SharePriceState } from '@app/store/share-price/share-price.state';

const PORTFOLIO_TITLE = 'portfolioSummary.title.Portfolio';
const TRANSACT_LABEL = 'portfolioSummary.button.Transact';

const getSources = createModelSelector({
  portfolioKeys: PortfolioState.getPortfolioKeys,
  selectedPortfolioKey: PortfolioState.getSelectedPortfolioKey,
  selectedPortfolio: PortfolioState.getSelectedPortfolio,
  portfolioBreakdownComponentDataGroups: PortfolioState.getPortfolioBreakdownData,
  isBreakdownDataAvailable: PortfolioState.isPortfolioBreakdownDataAvailable,
  vestingDetails: PortfolioState.getVestingDetail,
  isVestingDetailsAvailable: PortfolioState.isVestingScheduleAvailable,
  preTradeApprovalDetails: PortfolioState.getPreTradeApprovalDetails,
  planSummaries: PlanSummaryState.getActivePlanSummaries,
  sharePriceVehicles: SharePriceState.getSharePriceVehicles,
  sharePriceFailed: SharePriceState.getFailed,
  sharePriceVisible: SharePriceState.isSharePriceVisible,
  sharePriceOptionsVisible: SharePriceState.isSharePriceOptionsVisible,
  vehicleChartData: SharePriceChartState.getVehicleChartData,
  communications: CommunicationsState.getCommunications,
  activeCommunicationIndex: CommunicationsState.getActiveIndex,
  communicationsVisible: CommunicationsState.communicationsVisible,
  unreadNotificationCount: NotificationsState.getUnreadNotificationCount,
});

const isLoading = createSelector(
  [PortfolioState.isLoading, PlanSummaryState.isLoading, CommunicationsState.isLoading],
  (...areLoading) => areLoading.includes(true),
);
const hasFailed = createSelector(
  [PortfolioState.getFailed, PlanSummaryState.getFailed, CommunicationsState.getFailed],
  (...haveFailed) => haveFailed.includes(true),
);

const getViewState = createSelector([getSources, isLoading, hasFailed], (state, isLoading, pageLoadingFailed) => {
  const pageLoading = !pageLoadingFailed && isLoading;
  const entries = portfolioEntries(state.portfolioKeys);
  const planSummaries = filterSummaries(state.planSummaries, state.selectedPortfolioKey);
  return {
    ...state,
    ...totalTexts(state.portfolioKeys, state.selectedPortfolioKey, state.selectedPortfolio),
    ...transactButton(state.selectedPortfolio),
    pageLoading,
    pageLoadingFailed,
    /** There is something to show. */
    isReady: !pageLoading && !pageLoadingFailed,
    planSummaries,
    /** One plan is shown whole in place of the breakdown; several have a list of their own. */
    singlePlan: planSummaries.length === 1 ? planSummaries[0] : null,
    hasSeveralPlans: planSummaries.length > 1,
    portfolioEntries: entries,
    selectedPortfolioEntry: entries.find(({ value }) => value === state.selectedPortfolioKey),
    hasHiddenCommunications: !state.communicationsVisible && state.communications.length > 0,
    hasVisibleCommunications: state.communicationsVisible && state.communications.length > 0,
    hasSharePrices:
      state.sharePriceVisible && (state.sharePriceVehicles?.length !== 0 || state.sharePriceOptionsVisible),
    vestingQuantityIndex: quantityIndex(state.vestingDetails),
  };
});

/** What the overview shows of the participant's portfolio, plans, messages and share prices. */
@Injectable({ providedIn: 'root' })
export class OverviewFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);

  /** The overview is the first page after every login, so this is where the loading of its data begins. */
  constructor() {
    this.store.dispatch([
      new PortfolioSummaryFetch(),
      new PlanSummaryFetch(),
      new SharePriceFetchAvailableSharePriceVehicles(),
      new CommunicationsFetchCommunications(),
      new PushNotificationsProcessReceivedPushNotification(true),
    ]);
  }

  selectPortfolio(key: string): void {
    this.store.dispatch(new PortfolioSummarySetSelectedPortfolio(key));
  }

  selectCommunicationItem(index: number): void {
    this.store.dispatch(new CommunicationsSetActiveCommunication(index));
  }

  toggleCommunications(visible: boolean): void {
    this.store.dispatch(new CommunicationsToggleCommunications(visible));
  }

  triggerCommunicationAction({ actionUrl, actionType }: Communication): void {
    this.store.dispatch(new CommunicationsHandleCommunicationAction(actionUrl, actionType));
  }

  navigateToOrderEntry(target: string): void {
    this.loadingService.dispatch(orderEntryTrigger(), { target });
  }

  loadSharePriceChart(vehicle: ShareVehicle): void {
    this.store.dispatch(new SharePriceChartFetchSharePriceChart(vehicle));
  }

  /** Where several cards are in view, the one that was tapped may have no prices yet. */
  selectSharePriceChartVehicle(vehicle: ShareVehicle): void {
    this.loadSharePriceChart(vehicle);
    this.store.dispatch(new SharePriceChartSetChartVehicle(vehicle));
  }

  loadSharePriceOptions(): void {
    this.store.dispatch(new SharePriceLoadSharePriceOptions());
  }
}

/** With several portfolios the switch names the chosen one; the header has no room for a title and a second total. */
function totalTexts(keys: string[] | null, selectedKey: string | null, portfolio: PortfolioGroup | null) {
  const isOneOfSeveral = (keys?.length ?? 0) > 1;
  const name = selectedKey === null ? PORTFOLIO_TITLE : `${PORTFOLIO_TITLE}_${selectedKey}`;
  const totalTitle = isOneOfSeveral ? '' : name;
  return {
    totalTitle,
    headerTotalTitle: portfolio?.total?.[1] ? '' : totalTitle,
    totalSubtitle: isOneOfSeveral ? 'portfolioSummary.title.InTotal' : '',
  };
}

function transactButton(portfolio: PortfolioGroup | null) {
  const status = portfolio?.transactionActionStatus;
  return {
    portfolioIsTrading: !!portfolio && status !== TransactionActionStatus.HIDDEN,
    manageActions: {
      actions: [{ label: TRANSACT_LABEL, action: '' }],
      buttonLabel: TRANSACT_LABEL,
      enabled: !!portfolio && status !== TransactionActionStatus.DISABLED,
    },
  };
}

/** What the switch offers; a single portfolio needs none. */
function portfolioEntries(keys: string[] | null): SegmentEntry[] {
  return keys && keys.length > 1
    ? keys.map((value) => ({ value, label: `portfolioSummary.label.Portfolio_${value}` }))
    : [];
}

function quantityIndex(schedule: TableViewItem[] | null): number {
  const places = (schedule ?? []).map(
    ({ entries }) => entries?.findIndex((entry) => entry?.label === QUANTITY_LABEL) ?? -1,
  );
  return Math.max(-1, ...places);
}

/** Pension plans belong to the pension portfolio, all others to every other one. */
function filterSummaries(summaries: PlanSummary[], portfolioKey: string | null): PlanSummary[] {
  return portfolioKey === null
    ? summaries
    : summaries.filter(
        ({ category }) => (category === PENSION_CATEGORY) === (portfolioKey === PortfolioKey.PENSION_PLAN),
      );
}
