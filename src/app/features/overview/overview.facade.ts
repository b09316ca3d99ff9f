import { inject, Injectable } from '@angular/core';
import { Store } from '@ngxs/store';
import { combineLatest, debounceTime, map } from 'rxjs';
import { TransactionActionStatus } from '@app/base/enums';
import { PushNotificationsProcessReceivedPushNotification } from '@app/server/actions/push-notifications.actions';
import { SymbolicLinksHandleTriggerLinkRequest } from '@app/server/actions/symbolic-links.actions';
import {
  CommunicationsFetchCommunications,
  CommunicationsHandleCommunicationAction,
  CommunicationsSetActiveCommunication,
  CommunicationsToggleCommunications,
} from '@app/store/communications/communications.actions';
import { CommunicationsState, type Communication } from '@app/store/communications/communications.state';
import type { SegmentEntry } from '@app/store/display/segment-entry';
import type { TableViewItem } from '@app/store/display/table-view-item';
import { NotificationsState } from '@app/store/notifications/notifications.state';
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

/** What the overview shows of the participant's portfolio, plans, messages and share prices. */
@Injectable({ providedIn: 'root' })
export class OverviewFacade {
  private readonly store = inject(Store);

  /** The changes of one action reach the page together. */
  readonly viewState$ = combineLatest({
    portfolioKeys: this.store.select(PortfolioState.getPortfolioKeys),
    selectedPortfolioKey: this.store.select(PortfolioState.getSelectedPortfolioKey),
    selectedPortfolio: this.store.select(PortfolioState.getSelectedPortfolio),
    portfolioBreakdownComponentDataGroups: this.store.select(PortfolioState.getPortfolioBreakdownData),
    isBreakdownDataAvailable: this.store.select(PortfolioState.isPortfolioBreakdownDataAvailable),
    vestingDetails: this.store.select(PortfolioState.getVestingDetail),
    isVestingDetailsAvailable: this.store.select(PortfolioState.isVestingScheduleAvailable),
    preTradeApprovalDetails: this.store.select(PortfolioState.getPreTradeApprovalDetails),
    planSummaries: this.store.select(PlanSummaryState.getActivePlanSummaries),
    sharePriceVehicles: this.store.select(SharePriceState.getSharePriceVehicles),
    sharePriceFailed: this.store.select(SharePriceState.getFailed),
    sharePriceVisible: this.store.select(SharePriceState.isSharePriceVisible),
    sharePriceOptionsVisible: this.store.select(SharePriceState.isSharePriceOptionsVisible),
    vehicleChartData: this.store.select(SharePriceChartState.getVehicleChartData),
    communications: this.store.select(CommunicationsState.getCommunications),
    activeCommunicationIndex: this.store.select(CommunicationsState.getActiveIndex),
    communicationsVisible: this.store.select(CommunicationsState.communicationsVisible),
    unreadNotificationCount: this.store.select(NotificationsState.getUnreadNotificationCount),
    loading: combineLatest([
      this.store.select(PortfolioState.isLoading),
      this.store.select(PlanSummaryState.isLoading),
      this.store.select(CommunicationsState.isLoading),
    ]),
    failures: combineLatest([
      this.store.select(PortfolioState.getFailed),
      this.store.select(PlanSummaryState.getFailed),
      this.store.select(CommunicationsState.getFailed),
    ]),
  }).pipe(
    debounceTime(0),
    map(({ loading, failures, ...state }) => {
      const pageLoadingFailed = failures.includes(true);
      const pageLoading = !pageLoadingFailed && loading.includes(true);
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
    }),
  );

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

  navigateToOrderEntry(): void {
    const request = { type: 'orderEntry', id: null, source: null, exitTo: null, args: null };
    this.store.dispatch(new SymbolicLinksHandleTriggerLinkRequest(request));
  }

  loadSharePriceChart(vehicle: ShareVehicle): void {
    this.store.dispatch(new SharePriceChartFetchSharePriceChart(vehicle));
  }

  selectSharePriceChartVehicle(vehicle: ShareVehicle): void {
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
