import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { FiltersApplyFilterResults, FiltersClearFilters, FiltersUpdateFilters } from './filters.actions';
import { FiltersState } from './filters.state';
import type { FilterChip, FilterItem, FilterType } from './filters.types';

export interface FiltersViewState {
  filteredItems: readonly FilterItem[];
  typeFilters: readonly FilterChip[];
  statusFilters: readonly FilterChip[];
  yearFilters: readonly FilterChip[];
  selectedTypeFilters: readonly FilterChip[];
  selectedStatusFilters: readonly FilterChip[];
  selectedYearFilters: readonly FilterChip[];
  selectedFiltersCount: number;
}

const getViewState = createSelector(
  [
    FiltersState.getFilteredItems,
    FiltersState.getTypeFilters,
    FiltersState.getStatusFilters,
    FiltersState.getYearFilters,
    FiltersState.getSelectedTypeFilters,
    FiltersState.getSelectedStatusFilters,
    FiltersState.getSelectedYearFilters,
  ],
  (
    filteredItems,
    typeFilters,
    statusFilters,
    yearFilters,
    selectedTypeFilters,
    selectedStatusFilters,
    selectedYearFilters,
  ): FiltersViewState => ({
    filteredItems,
    typeFilters,
    statusFilters,
    yearFilters,
    selectedTypeFilters,
    selectedStatusFilters,
    selectedYearFilters,
    selectedFiltersCount: selectedTypeFilters.length + selectedStatusFilters.length + selectedYearFilters.length,
  }),
);

@Injectable({ providedIn: 'root' })
export class FiltersFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  filterSelected(chip: FilterChip): void {
    this.store.dispatch(new FiltersUpdateFilters(chip));
  }

  clearFilters(type: FilterType): void {
    this.store.dispatch(new FiltersClearFilters(type));
  }

  /** Hands the remaining entries to the list they belong to. */
  applyFilterResults(): void {
    this.store.dispatch(
      new FiltersApplyFilterResults({
        filters: this.store.selectSnapshot(FiltersState.getFilters),
        filteredItems: this.store.selectSnapshot(FiltersState.getFilteredItems),
        source: this.store.selectSnapshot(FiltersState.getFilterSource),
      }),
    );
  }
}
