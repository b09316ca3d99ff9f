/*
 * Holds the participant's transactions in an NGXS state and prepares them for tables. A fetch asks
 * the server for both lists, puts them into the state, and then has the filters for the completed
 * ones built from what the state now holds. The selectors read that state and turn entries into
 * table items where a table shows them. Choosing filters happens outside this class: it hands the
 * filters and items over by one action and takes the outcome back by another, both marked with the
 * source for the transaction history.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { switchMap, type Observable } from 'rxjs';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { keepFiltered, offerFilters, type OfferedFilters } from '@app/interaction/filters/build-filters';
import { FiltersApplyFilterResults, FiltersInitializeFilters } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { PageTransition, PageTransitionAnimation } from '@app/interaction/navigation/page-transition';
import { addQuantityDetail, toTransactionTableItem, type TransactionEntry } from './transaction-entry';
import {
  TransactionsCreateCompletedTransactionsFilters,
  TransactionsFetch,
  TransactionsRefresh,
  TransactionsResetCompletedTransactionsFilters,
  TransactionsStartOrderCancellation,
} from './transactions.actions';

export interface TransactionsStateModel extends LoadableModel, OfferedFilters {
  /** Null until the first answer. */
  openTransactions: TransactionEntry[] | null;
  /**
   * Null until the first answer as well, and an empty list afterwards if there are none. Filtering
   * starts from this list and leaves it untouched.
   */
  completedTransactions: TransactionEntry[] | null;
  /** The completed ones that pass the chosen filters. */
  filteredCompletedTransactions: TransactionEntry[];
}

/**
 * Either list may be missing or null in an answer. The fetch turns both cases into empty lists, so
 * that null in the state keeps meaning that nothing has been loaded.
 */
interface TransactionsAnswer {
  openTransactions?: TransactionEntry[] | null;
  completedTransactions?: TransactionEntry[] | null;
}

type TransactionsContext = StateContext<TransactionsStateModel>;

/**
 * Taken from the front of the completed list as it stands, without sorting: of ten entries, those
 * at index 0 to 6 are shown.
 */
const RECENT_COUNT = 7;

/** What happened to the participant's orders and money, and what is still under way. */
@State<TransactionsStateModel>({
  name: 'transactions',
  defaults: {
    openTransactions: null,
    completedTransactions: null,
    filteredCompletedTransactions: [],
    filterItems: [],
    filters: [],
    showFilters: false,
    isLoading: false,
    failed: false,
  },
})
@Injectable()
export class TransactionsState extends ReloadableState<TransactionsStateModel> {
  private readonly webApi = inject(WebApiService);
  private readonly navigationService = inject(NavigationService);

  @Selector()
  static getOpenTransactions(state: TransactionsStateModel): TransactionEntry[] | null {
    return state.openTransactions;
  }

  @Selector()
  static getCompletedTransactions(state: TransactionsStateModel): TransactionEntry[] | null {
    return state.completedTransactions;
  }

  /**
   * Builds on the other selector and not on the whole state, so the table items are made anew only
   * when the completed list changes. Before the first answer it gives an empty table instead of
   * null.
   */
  @Selector([TransactionsState.getCompletedTransactions])
  static getRecentTransactionList(completed: TransactionEntry[] | null): TableViewItem[] {
    return (completed ?? []).slice(0, RECENT_COUNT).map(toTransactionTableItem);
  }

  @Selector()
  static getFilteredCompletedTransactions({ filteredCompletedTransactions }: TransactionsStateModel): TableViewItem[] {
    return filteredCompletedTransactions.map(toTransactionTableItem);
  }

  @Selector()
  static getSelectedFiltersCount({ filters }: TransactionsStateModel): number {
    return filters.filter(({ isSelected }) => isSelected).length;
  }

  @Selector()
  static showFilter(state: TransactionsStateModel): boolean {
    return state.showFilters;
  }

  @Selector()
  static getFailed(state: TransactionsStateModel): boolean {
    return state.failed;
  }

  @Selector()
  static isLoading(state: TransactionsStateModel): boolean {
    return state.isLoading;
  }

  /**
   * The filters are created behind loadInto because that action reads the completed list from the
   * state and not from the answer. Only open transactions go through addQuantityDetail.
   */
  @Action(TransactionsFetch)
  fetchTransactions(context: TransactionsContext): Observable<unknown> {
    return this.webApi.get<TransactionsAnswer>('transactions', 'library').pipe(
      loadInto(this, context, ({ openTransactions, completedTransactions }) => ({
        openTransactions: (openTransactions ?? []).map(addQuantityDetail),
        completedTransactions: completedTransactions ?? [],
      })),
      switchMap(() => context.dispatch(new TransactionsCreateCompletedTransactionsFilters())),
    );
  }

  /**
   * Fetches only if something has been loaded or is being loaded, so a refresh does not load
   * transactions that nobody has asked for yet. An empty list is truthy and therefore counts as
   * loaded.
   */
  @Action(TransactionsRefresh)
  reloadTransactions(context: TransactionsContext): Observable<unknown> | void {
    const { openTransactions, completedTransactions, isLoading } = context.getState();
    return openTransactions || completedTransactions || isLoading
      ? context.dispatch(new TransactionsFetch())
      : undefined;
  }

  /**
   * Goes through the action rather than calling fetchTransactions, so a repeated load takes the
   * same path as any other, filters included.
   */
  protected loadAgain(context: TransactionsContext): Observable<unknown> {
    return context.dispatch(new TransactionsFetch());
  }

  /**
   * Starts over with every completed transaction showing. Each one is reduced to its type name,
   * its year and its id: a date in March 2024 gives 2024, while a missing type or date gives
   * undefined for that value.
   */
  @Action(TransactionsCreateCompletedTransactionsFilters)
  createCompletedTransactionsFilters(context: TransactionsContext): void {
    const completed = context.getState().completedTransactions ?? [];
    context.patchState({
      filteredCompletedTransactions: completed,
      ...offerFilters(
        completed.map(({ id, transactionType, date }) => ({
          type: transactionType?.name,
          year: date?.getFullYear(),
          id,
        })),
        'TYPE',
        'YEAR',
      ),
    });
  }

  @Action(FiltersApplyFilterResults)
  applyCompletedTransactionsFilterResults(
    context: TransactionsContext,
    { payload: { source, filters, filteredItems } }: FiltersApplyFilterResults,
  ): void {
    // The action carries results for whichever list was filtered. Without this check, the outcome
    // for another source would overwrite the transaction history.
    if (source !== FilterSource.TRANSACTION_HISTORY) {
      return;
    }
    // Filters the full list and not the one filtered before, so that entries come back when a
    // filter is loosened.
    const filteredCompletedTransactions = keepFiltered(context.getState().completedTransactions, filteredItems);
    context.patchState({ filters, filteredCompletedTransactions });
  }

  /**
   * Changes nothing in this state by itself. It passes on the filters and items held here, and the
   * list changes only when FiltersApplyFilterResults arrives with the same source.
   */
  @Action(TransactionsResetCompletedTransactionsFilters)
  resetCompletedTransactionsFilters(context: TransactionsContext): Observable<unknown> {
    const { filters, filterItems } = context.getState();
    return context.dispatch(
      new FiltersInitializeFilters({ filters, items: filterItems, source: FilterSource.TRANSACTION_HISTORY }),
    );
  }

  /**
   * Leaves the state alone and hands only the id to the page, as a query parameter. The action is
   * done once the returned promise has settled.
   */
  @Action(TransactionsStartOrderCancellation)
  startOrderCancellation(
    _: TransactionsContext,
    { transactionId }: TransactionsStartOrderCancellation,
  ): Promise<unknown> {
    return this.navigationService.navigateForward('/order-cancellation', {
      queryParams: { transactionId },
      animated: true,
      animationDirection: 'forward',
      animation: PageTransitionAnimation[PageTransition.SLIDE_UP_DOWN],
    });
  }
}
