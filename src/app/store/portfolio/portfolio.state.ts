/*
 * Keeps the last portfolio answer, the key of the selected portfolio and the table rows made from
 * the upcoming assets. A fetch sets all three in one mapping given to loadInto, so they stem from
 * the same answer; choosing a portfolio changes the key alone and needs no request. The selectors
 * build on one another, from the selected group to the compensation plan, its total, its breakdown
 * and whether that can be shown.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { BreakdownDataEntry, BreakdownDataGroup } from '@app/interaction/display/breakdown-data';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import {
  PortfolioKey,
  type PortfolioGroup,
  type PortfolioLine,
  type PortfolioSummary,
  type PreTradeApprovalDetails,
} from './portfolio-summary';
import { PortfolioSummaryFetch, PortfolioSummarySetSelectedPortfolio } from './portfolio.actions';
import { generateVestingScheduleTableItem } from './vesting-schedule';

export interface PortfolioStateModel extends LoadableModel {
  portfolio?: PortfolioSummary | null;
  /**
   * COMPENSATION_PLAN until the first answer, then the first key of each answer, or null when it
   * has no groups.
   */
  selectedPortfolioKey: string | null;
  /**
   * Worked out once when the answer arrives; null when there are no columns or no entries.
   */
  vestingDetails?: TableViewItem[] | null;
}

type PortfolioContext = StateContext<PortfolioStateModel>;

/** What the participant owns in all plans together. */
@State<PortfolioStateModel>({
  name: 'portfolio',
  defaults: { selectedPortfolioKey: PortfolioKey.COMPENSATION_PLAN, isLoading: false, failed: false },
})
@Injectable()
export class PortfolioState extends ReloadableState<PortfolioStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getSelectedPortfolio({ portfolio, selectedPortfolioKey }: PortfolioStateModel): PortfolioGroup | null {
    // Null before the first answer and whenever the key names none of the groups, so a key that is
    // not there does no harm to the selectors built on this one.
    return portfolio?.portfolioGroups?.[selectedPortfolioKey ?? ''] ?? null;
  }

  @Selector()
  static getSelectedPortfolioKey(state: PortfolioStateModel): string | null {
    return state.selectedPortfolioKey;
  }

  @Selector()
  static getPortfolioKeys({ portfolio }: PortfolioStateModel): string[] | null {
    // Null says that no groups are there, an empty list that the answer held an empty object. The
    // order is that of the object, whose first key a fetch selects.
    return portfolio?.portfolioGroups ? Object.keys(portfolio.portfolioGroups) : null;
  }

  @Selector()
  static isLoading(state: PortfolioStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: PortfolioStateModel): boolean {
    return state.failed;
  }

  /** The selected portfolio when it is the one that divides into available and locked. */
  @Selector([PortfolioState.getSelectedPortfolio, PortfolioState.getSelectedPortfolioKey])
  static getPortfolioGroupData(portfolio: PortfolioGroup | null, key: string | null): PortfolioGroup | null {
    return key === PortfolioKey.COMPENSATION_PLAN ? portfolio : null;
  }

  @Selector([PortfolioState.getPortfolioGroupData])
  static portfolioTotalAmount(portfolio: PortfolioGroup | null): number | null {
    // Takes the first line only, since a second one is not the total. An amount of 0 stays 0 and
    // does not become null.
    return portfolio?.total?.[0]?.total?.amount ?? null;
  }

  /**
   * The arguments arrive in the order of the selectors in the decorator, so the two lists must be
   * changed together.
   */
  @Selector([PortfolioState.getPortfolioGroupData, PortfolioState.portfolioTotalAmount])
  static getPortfolioBreakdownData(portfolio: PortfolioGroup | null, total: number | null): BreakdownDataGroup[] {
    if (!portfolio) {
      return [];
    }
    const breakdownDataEntries = [
      ...mapToTotalBreakdownData(portfolio.available, total, 'available'),
      ...mapToTotalBreakdownData(portfolio.locked, total, 'locked'),
    ];
    return [{ breakdownDataEntries }];
  }

  /**
   * The list of groups is empty unless the compensation plan is selected, hence the check for a
   * missing group. A total of null or 0 also hides the breakdown, even if it has lines, because
   * their shares would all be 0.
   */
  @Selector([PortfolioState.portfolioTotalAmount, PortfolioState.getPortfolioBreakdownData])
  static isPortfolioBreakdownDataAvailable(total: number | null, [group]: BreakdownDataGroup[]): boolean {
    return (total ?? 0) > 0 && !!group?.breakdownDataEntries?.length;
  }

  @Selector()
  static getVestingDetail(state: PortfolioStateModel): TableViewItem[] | null {
    return state.vestingDetails ?? null;
  }

  @Selector()
  static isVestingScheduleAvailable({ selectedPortfolioKey, vestingDetails }: PortfolioStateModel): boolean {
    // The schedule belongs to the whole answer and not to one group, so the key has to be checked
    // as well.
    return selectedPortfolioKey === PortfolioKey.COMPENSATION_PLAN && !!vestingDetails;
  }

  @Selector()
  static getPreTradeApprovalDetails({ portfolio }: PortfolioStateModel): PreTradeApprovalDetails | null {
    return portfolio?.preTradeApprovalDetails ?? null;
  }

  @Action(PortfolioSummaryFetch)
  fetchPortfolioSummary(context: PortfolioContext): Observable<unknown> {
    // Selecting the first key here means that every successful fetch, a reload included, gives up
    // an earlier choice. With the groups PENSION_PLAN and COMPENSATION_PLAN the first is selected;
    // without groups the key becomes null.
    return this.webApi.get<PortfolioSummary>('portfolioSummary', 'get').pipe(
      loadInto(this, context, (portfolio) => ({
        portfolio,
        vestingDetails: generateVestingScheduleTableItem(portfolio.upcomingAssets),
        selectedPortfolioKey: Object.keys(portfolio.portfolioGroups ?? {})[0] ?? null,
      })),
    );
  }

  @Action(PortfolioSummarySetSelectedPortfolio)
  setSelectedPortfolio(context: PortfolioContext, { key }: PortfolioSummarySetSelectedPortfolio): void {
    // The key is stored as it comes; the figures follow because the selectors read it.
    context.patchState({ selectedPortfolioKey: key });
  }

  protected loadAgain(context: PortfolioContext): Observable<unknown> {
    return context.dispatch(new PortfolioSummaryFetch());
  }
}

/** The shares are those of the whole portfolio, so they need not add up to 100. */
function mapToTotalBreakdownData(
  lines: PortfolioLine[] | null | undefined,
  portfolioTotal: number | null,
  kind: 'available' | 'locked',
): BreakdownDataEntry[] {
  // Filtering comes before mapping for two reasons: the index counts only the lines that are kept,
  // and their total is sure to exist, which the "!" relies on. With a total of 1000, the amounts
  // 500, 0 and 300 become available-0 with 50 and available-1 with 30. A total of null or 0 gives
  // a share of 0 instead of a division by zero.
  return (lines ?? [])
    .filter(({ total }) => (total?.amount ?? 0) > 0)
    .map(({ title, text, total }, index) => ({
      title: title ?? '',
      subtitle: text,
      value: total,
      volumePct: portfolioTotal ? (total!.amount / portfolioTotal) * 100 : 0,
      cssClass: `${kind}-${index}`,
    }));
}
