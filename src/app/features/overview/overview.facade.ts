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
import { NotificationsState } from '@app/store/notifications/notifications.state';
import { PENSION_CATEGORY, type PlanSummary } from '@app/store/plan-summary/plan-summary';
import { PlanSummaryFetch } from '@app/store/plan-summary/plan-summary.actions';
import { PlanSummaryState } from '@app/store/plan-summary/plan-summary.state';
import { PortfolioKey } from '@app/store/portfolio/portfolio-summary';
import { PortfolioSummaryFetch, PortfolioSummarySetSelectedPortfolio } from '@app/store/portfolio/portfolio.actions';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import type { ShareVehicle } from '@app/store/share-price/share-price';
import { SharePriceChartState } from '@app/store/share-price/share-price-chart.state';
import {
  SharePriceChartFetchSharePriceChart,
  SharePriceChartSetChartVehicle,
  SharePriceFetchAvailableSharePriceVehicles,
  SharePriceLoadSharePriceOptions,
} from '@app/store/share-price/share-price.actions';
import { SharePriceState } from '@app/store/share-price/share-price.state';

const TRANSACT_LABEL = 'portfolioSummary.button.Transact';

/** What the overview shows of the participant's portfolio, plans, messages and share prices. */
@Injectable({ providedIn: 'root' })
export class OverviewFacade {
  private readonly store = inject(Store);

  readonly portfolioSummaryFailed$ = this.store.select(PortfolioState.getFailed);
  readonly planSummaryFailed$ = this.store.select(PlanSummaryState.getFailed);
  readonly communicationsFailed$ = this.store.select(CommunicationsState.getFailed);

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
    isPortfolioLoading: this.store.select(PortfolioState.isLoading),
    arePlansLoading: this.store.select(PlanSummaryState.isLoading),
    areCommunicationsLoading: this.store.select(CommunicationsState.isLoading),
  }).pipe(
    debounceTime(0),
    map(({ isPortfolioLoading, arePlansLoading, areCommunicationsLoading, ...state }) => {
      const { selectedPortfolio } = state;
      const transacting = selectedPortfolio?.transactionActionStatus;
      return {
        ...state,
        planSummaries: filterSummaries(state.planSummaries, state.selectedPortfolioKey),
        isLoading: isPortfolioLoading || arePlansLoading || areCommunicationsLoading,
        portfolioIsTrading: !!selectedPortfolio && transacting !== TransactionActionStatus.HIDDEN,
        manageActions: {
          actions: [{ label: TRANSACT_LABEL, action: '' }],
          buttonLabel: TRANSACT_LABEL,
          enabled: !!selectedPortfolio && transacting !== TransactionActionStatus.DISABLED,
        },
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

/** Pension plans belong to the pension portfolio, all others to every other one. */
function filterSummaries(summaries: PlanSummary[], portfolioKey: string | null): PlanSummary[] {
  return portfolioKey === null
    ? summaries
    : summaries.filter(
        ({ category }) => (category === PENSION_CATEGORY) === (portfolioKey === PortfolioKey.PENSION_PLAN),
      );
}
