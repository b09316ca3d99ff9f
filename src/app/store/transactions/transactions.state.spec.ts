/*
 * Checks when the list of transactions is fetched and how its filters are built and applied, with
 * the real state and a mocked web API. The load helper queues one immediate answer and fetches;
 * the timing test holds back a Subject instead. NavigationService is an empty object, as no test
 * here navigates.
 */
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { of, Subject } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FiltersApplyFilterResults } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { NavigationService } from '@app/interaction/navigation/navigation.service';
import { TransactionsFetch, TransactionsRefresh } from './transactions.actions';
import { TransactionsState, type TransactionsStateModel } from './transactions.state';

/**
 * Month 0 is January, so only the year differs between dates; null stands for a transaction
 * without a date.
 */
const transaction = (id: number, name: string, year: number | null) => ({
  id,
  transactionType: { name },
  date: year === null ? null : new Date(year, 0, 1),
});

describe('the transactions', () => {
  const webApi = { get: vi.fn() };
  let store: Store;

  // Reads the slice by its name in the store, since the tests need the whole model and not a
  // single selector.
  const state = () =>
    store.selectSnapshot(({ transactions }: { transactions: TransactionsStateModel }) => transactions);
  const load = (answer: object) => {
    webApi.get.mockReturnValueOnce(of(answer));
    store.dispatch(new TransactionsFetch());
  };

  beforeEach(() => {
    webApi.get.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: WebApiService, useValue: webApi },
        { provide: NavigationService, useValue: {} },
        provideStore([TransactionsState]),
      ],
    });
    store = TestBed.inject(Store);
  });

  it('are refreshed only once they have been shown', () => {
    store.dispatch(new TransactionsRefresh());
    expect(webApi.get).not.toHaveBeenCalled();
    load({});
    expect(state()).toMatchObject({ openTransactions: [], completedTransactions: [], showFilters: false });
    webApi.get.mockReturnValueOnce(of({}));
    store.dispatch(new TransactionsRefresh());
    // One call comes from load and one from the second refresh; the refresh before the first fetch
    // added none.
    expect(webApi.get).toHaveBeenCalledTimes(2);
  });

  it('that are on their way are asked for again when something has changed meanwhile', () => {
    const outdated = new Subject();
    webApi.get.mockReturnValueOnce(outdated);
    store.dispatch(new TransactionsFetch());
    webApi.get.mockReturnValueOnce(of({ openTransactions: [transaction(2, 'sale', 2025)] }));
    store.dispatch(new TransactionsRefresh());
    // The older request answers last and with an empty list. The one sale from the newer request
    // has to remain, so the length is 1 and not 0.
    outdated.next({ openTransactions: [] });
    expect(state().openTransactions).toHaveLength(1);
  });

  it('offer their types and years, and are narrowed by the results of their own page only', () => {
    load({
      completedTransactions: [
        transaction(1, 'sale', 2024),
        transaction(2, 'Sale', 2025),
        transaction(3, 'sale', 2023),
        transaction(4, 'sale', null),
        { id: 5, transactionType: null },
      ],
    });
    // Types come first, then the years from newest to oldest. Sale and sale count as two types,
    // the repeated sale is offered once, and an entry without a type or a date adds no filter for
    // it.
    expect(state().filters.map(({ fieldName }) => fieldName)).toEqual(['Sale', 'sale', 2025, 2024, 2023]);
    const shown = (source: FilterSource) => {
      store.dispatch(new FiltersApplyFilterResults({ source, filters: [], filteredItems: [{ id: 3 }, { id: 1 }] }));
      return store.selectSnapshot(TransactionsState.getFilteredCompletedTransactions).map(({ id }) => id);
    };
    // Results of another page are ignored, so all five stay visible.
    expect(shown(FilterSource.PLAN_TASKS)).toEqual([1, 2, 3, 4, 5]);
    // The results name 3 before 1, yet the transactions keep the order in which the server listed
    // them.
    expect(shown(FilterSource.TRANSACTION_HISTORY)).toEqual([1, 3]);
  });
});
