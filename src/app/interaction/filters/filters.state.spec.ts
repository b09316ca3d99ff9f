import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { offerFilters } from './build-filters';
import { FiltersApplyFilterResults, FiltersInitializeFilters } from './filters.actions';
import { FiltersFacade, type FiltersViewState } from './filters.facade';
import { FiltersState } from './filters.state';
import { FilterSource } from './filters.types';

const items = [
  { id: 1, type: 'Sale', year: 2025 },
  { id: 2, type: 'Sale', year: 2024 },
  { id: 3, type: 'purchase', year: 2024 },
  { id: 4, type: 'purchase', year: 2023 },
  { id: 5, type: 'Sale', year: null },
];

describe('filters', () => {
  let facade: FiltersFacade;
  let view: FiltersViewState;
  const applied: FiltersApplyFilterResults[] = [];

  const toggle = (...fieldNames: (string | number)[]) =>
    fieldNames.forEach((fieldName) =>
      facade.filterSelected(view.groups.flatMap(({ chips }) => chips).find((chip) => chip.fieldName === fieldName)!),
    );
  const remaining = () => view.filteredItems.map(({ id }) => id);

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideStore([FiltersState])] });
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(FiltersApplyFilterResults))
      .subscribe((action) => applied.push(action));
    TestBed.inject(Store).dispatch(
      new FiltersInitializeFilters({
        items,
        filters: offerFilters(items, 'TYPE', 'YEAR').filters,
        source: FilterSource.TRANSACTION_HISTORY,
      }),
    );
    facade = TestBed.inject(FiltersFacade);
    facade.viewState$.subscribe((state) => (view = state));
  });

  it('offer each value once, capitals first and the newest year first', () => {
    expect(view.groups.map(({ type, chips }) => [type, chips.map(({ fieldName }) => fieldName)])).toEqual([
      ['YEAR', [2025, 2024, 2023]],
      ['TYPE', ['Sale', 'purchase']],
    ]);
  });

  it('widen within a group and narrow across groups', () => {
    expect(remaining()).toEqual([1, 2, 3, 4, 5]);
    toggle(2025, 2024);
    expect(remaining()).toEqual([1, 2, 3]);
    toggle('Sale');
    expect(remaining()).toEqual([1, 2]);
    expect(view.selectedFiltersCount).toBe(3);
    facade.clearFilters('YEAR');
    expect(remaining()).toEqual([1, 2, 5]);
    toggle('Sale');
    expect(remaining()).toEqual([1, 2, 3, 4, 5]);
  });

  it('hand the remaining entries and the chips to their list', () => {
    toggle(2023);
    facade.applyFilterResults();
    const { payload } = applied.at(-1)!;
    expect(payload).toMatchObject({ source: 'TRANSACTION_HISTORY', filteredItems: [{ id: 4 }] });
    expect(payload.filters.filter(({ isSelected }) => isSelected)).toEqual([
      { fieldName: 2023, isSelected: true, type: 'YEAR' },
    ]);
  });
});
