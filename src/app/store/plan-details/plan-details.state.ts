import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { switchMap, tap, type Observable } from 'rxjs';
import { PlanSummaryEntryType, type AvailabilityStatus } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { CapabilityName } from '@app/server/session/capabilities.actions';
import { expectData } from '@app/server/errors/expect-data';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { latestRequest } from '@app/server/errors/latest-request';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { CapabilitiesState } from '@app/server/session/capabilities.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { BreakdownDataGroup } from '@app/interaction/display/breakdown-data';
import type { TemplateListItem } from '@app/interaction/display/template-list-item';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { PlanGroupsLoad } from '../plan-groups/plan-groups.actions';
import type { PlanActionEvent, PlanSummary, PlanSummaryEntry } from '../plan-summary/plan-summary';
import { PlanSummaryState } from '../plan-summary/plan-summary.state';
import type { ShareVehicle } from '../share-price/share-price';
import {
  buildActiveContributions,
  ContributionStatus,
  isPurchaseCycleEntry,
  type ActiveContribution,
} from './active-contributions';
import { availabilityOf, breakdownByType, breakdownByValue } from './plan-breakdown';
import {
  hasHoldings,
  type PlanDetails,
  type PlanGroup,
  type PlanPerformanceRange,
  type PlanVehicleEntry,
} from './plan-details';
import {
  PlanDetailsFetch,
  PlanDetailsRefresh,
  PlanDetailsSetIndex,
  PlanDetailsSetPerformanceRangeType,
} from './plan-details.actions';
import { buildPurchaseCycles, type PurchaseCycleEntry } from './purchase-cycles';
import { isTransactionActionVisible, transactionActionsOf, type TransactionActionList } from './transaction-actions';

export interface PlanDetailsStateModel extends LoadableModel {
  /** The plan asked for last. */
  id: string | null;
  planDetails: PlanDetails | null;
  /** Chooses the plan's colour. */
  index: number;
  vehiclePrices: ShareVehicle[] | null;
}

/** A row that opens a group of the plan. */
export interface PlanGroupListItem extends TemplateListItem {
  id: string;
}

type PlanDetailsContext = StateContext<PlanDetailsStateModel>;

/** The one plan that the participant has opened. */
@State<PlanDetailsStateModel>({
  name: 'planDetails',
  defaults: { id: null, planDetails: null, index: 0, vehiclePrices: null, isLoading: false, failed: false },
})
@Injectable()
export class PlanDetailsState extends ReloadableState<PlanDetailsStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getId({ id }: PlanDetailsStateModel): string | null {
    return id;
  }

  @Selector()
  static getPlanDetails({ planDetails }: PlanDetailsStateModel): PlanDetails | null {
    return planDetails;
  }

  @Selector()
  static getVehiclePrices({ vehiclePrices }: PlanDetailsStateModel): ShareVehicle[] | null {
    return vehiclePrices;
  }

  @Selector()
  static getPlanDetailsIndex({ index }: PlanDetailsStateModel): number {
    return index;
  }

  @Selector()
  static isLoading(state: PlanDetailsStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: PlanDetailsStateModel): boolean {
    return state.failed;
  }

  @Selector([PlanDetailsState.getId, PlanSummaryState.getPlanSummary])
  static getSummary(id: string | null, find: (id: string) => PlanSummary | undefined): PlanSummary | undefined {
    return id === null ? undefined : find(id);
  }

  @Selector([PlanDetailsState.getSummary])
  static getPlanTotal(summary?: PlanSummary): PlanSummaryEntry | undefined {
    return summary?.entries?.find(({ type }) => type === PlanSummaryEntryType.TOTAL);
  }

  @Selector([PlanDetailsState.getPlanTotal])
  static getPlanTotalAmount(total?: PlanSummaryEntry): number | null {
    return total?.value?.amount ?? null;
  }

  @Selector([PlanDetailsState.getSummary])
  static getPlanTotalSet(summary?: PlanSummary): AvailabilityStatus | null {
    return availabilityOf(summary);
  }

  @Selector([PlanDetailsState.getSummary])
  static getDiscountPercentage(summary?: PlanSummary): PlanSummary['discountPercentage'] {
    return summary?.discountPercentage;
  }

  @Selector([PlanDetailsState.getSummary])
  static getPlanActionEvents(summary?: PlanSummary): PlanActionEvent[] | null | undefined {
    return summary?.events;
  }

  @Selector([PlanDetailsState.getSummary, PlanDetailsState.getPlanTotalAmount])
  static getByValuePlanBreakdownData(
    summary: PlanSummary | undefined,
    total: number | null,
  ): BreakdownDataGroup | null {
    return breakdownByValue(summary?.entries, total);
  }

  @Selector([PlanDetailsState.getPlanDetails, PlanDetailsState.getPlanDetailsIndex])
  static getByTypePlanBreakdownData(details: PlanDetails | null, index: number): BreakdownDataGroup | null {
    return breakdownByType(details, index);
  }

  @Selector([PlanDetailsState.getByValuePlanBreakdownData, PlanDetailsState.getByTypePlanBreakdownData])
  static getPlanBreakdownData(...groups: (BreakdownDataGroup | null)[]): BreakdownDataGroup[] {
    return groups.filter((group) => group !== null);
  }

  @Selector([PlanDetailsState.getPlanTotalAmount, PlanDetailsState.getByValuePlanBreakdownData])
  static isBreakdownDataAvailable(total: number | null, byValue: BreakdownDataGroup | null): boolean {
    return (total ?? 0) > 0 && !!byValue?.breakdownDataEntries?.length;
  }

  @Selector([PlanDetailsState.getSummary])
  static getTransactionActionVisibility(summary?: PlanSummary): boolean {
    return isTransactionActionVisible(summary);
  }

  @Selector([PlanDetailsState.getSummary])
  static getTransactionActionList(summary?: PlanSummary): TransactionActionList {
    return transactionActionsOf(summary);
  }

  @Selector([PlanDetailsState.getPlanDetails])
  static getPlanGroupItems(details: PlanDetails | null): PlanGroupListItem[] | null {
    const items = details?.entries?.filter(hasHoldings).map(({ id, name, totals }) => ({
      id,
      title: name,
      value: totals?.find(({ type }) => type === PlanSummaryEntryType.TOTAL)?.value,
    }));
    return items ?? null;
  }

  @Selector([PlanDetailsState.getPlanDetails])
  static getPlanPerformanceEntry(details: PlanDetails | null): PlanVehicleEntry | null {
    const entry = details?.entries?.[0]?.entries?.[0];
    return entry && 'performance' in entry ? entry : null;
  }

  @Selector([PlanDetailsState.getPlanPerformanceEntry])
  static getSelectedPerformanceRange(entry: PlanVehicleEntry | null): PlanPerformanceRange | undefined {
    return entry?.performance?.find(({ selected }) => selected);
  }

  @Selector([PlanDetailsState.getPlanDetails])
  static getMessages(details: PlanDetails | null): ServerMessage[] | null | undefined {
    return details?.messages?.entries;
  }

  @Selector([PlanDetailsState.getPlanDetails])
  static getPlanGroupActiveContributions(details: PlanDetails | null): ActiveContribution[] | null {
    return details?.entries ? buildActiveContributions(details.entries, details.category) : null;
  }

  @Selector([PlanDetailsState.getPlanGroupActiveContributions])
  static isAllContributionHistoryAcrossPlanGroups(contributions: ActiveContribution[] | null): boolean {
    return !!contributions?.every(({ status }) => status === ContributionStatus.HISTORY);
  }

  @Selector([PlanDetailsState.getPlanDetails, CapabilitiesState.isCapabilityEnabled])
  static getPurchaseCycles(
    details: PlanDetails | null,
    isEnabled: (name: CapabilityName) => boolean,
  ): PurchaseCycleEntry[] | null {
    return isEnabled(CapabilityName.PURCHASE_CYCLE_CONTRIBUTION_DISPLAY)
      ? buildPurchaseCycles(details?.entries, details?.category)
      : null;
  }

  @Selector([PlanDetailsState.getPlanDetails])
  static getPlanGroupItemsForContributions(details: PlanDetails | null): PlanGroup[] | null {
    return details?.entries?.filter(({ entries }) => entries?.some(isPurchaseCycleEntry)) ?? null;
  }

  @Action(PlanDetailsFetch)
  fetchPlanDetails(context: PlanDetailsContext, { id }: PlanDetailsFetch): Observable<unknown> {
    context.patchState({ id, planDetails: null });
    return this.webApi.post<PlanDetails>('planDetails', 'get', { id }).pipe(
      loadInto(this, context, (planDetails) => ({ planDetails, vehiclePrices: planDetails.vehiclePrices ?? null }), {
        expects: tellsOfPlan,
        isStillWanted: () => context.getState().id === id,
      }),
      switchMap(({ entries }) => context.dispatch(new PlanGroupsLoad(entries ?? []))),
    );
  }

  @Action(PlanDetailsRefresh)
  refreshPlanDetails(context: PlanDetailsContext): Observable<unknown> | void {
    const { id } = context.getState();
    return id === null ? undefined : context.dispatch(new PlanDetailsFetch(id));
  }

  protected loadAgain(context: PlanDetailsContext): Observable<unknown> | void {
    return this.refreshPlanDetails(context);
  }

  @Action(PlanDetailsSetIndex)
  setSelectedPlanIndex(context: PlanDetailsContext, { index }: PlanDetailsSetIndex): void {
    context.patchState({ index });
  }

  /** The page keeps what it shows until the figures of the other range are there. */
  @Action(PlanDetailsSetPerformanceRangeType)
  setPerformanceRange(
    context: PlanDetailsContext,
    { type, range }: PlanDetailsSetPerformanceRangeType,
  ): Observable<unknown> {
    const { id, planDetails: shown } = context.getState();
    // Another plan, or newer figures of this one, may have come meanwhile.
    const isCurrent = latestRequest(this, 'performance range', () => context.getState().planDetails === shown);
    return this.webApi
      .post<PlanDetails>('planDetails', 'get', { $type: 'PlanPerformanceOption', id, type, range })
      .pipe(
        expectData(tellsOfPlan),
        handleRequestErrors(context, { isCurrent }),
        tap((planDetails) => context.patchState({ planDetails })),
      );
  }
}

/** A page without either would say that the plan holds nothing. */
const tellsOfPlan = ({ name, entries }: PlanDetails) => name || entries;
