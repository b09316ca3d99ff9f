import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { FiltersApplyFilterResults, FiltersClearFilters, FiltersUpdateFilters } from './filters.actions';
import { FiltersState } from './filters.state';
import { filterTypes, type FilterChip, type FilterItem, type FilterType } from './filters.types';

export interface FilterGroup {
  type: FilterType;
  chips: readonly FilterChip[];
  hasSelection: boolean;
}

export interface FiltersViewState {
  filteredItems: readonly FilterItem[];
  /** Those that hold a choice. */
  groups: readonly FilterGroup[];
  selectedFiltersCount: number;
}

const getViewState = createSelector(
  [FiltersState.getFilteredItems, FiltersState.getFilters],
  (filteredItems, filters): FiltersViewState => ({
    filteredItems,
    groups: filterTypes
      .map((type) => filters.filter((chip) => chip.type === type))
      .filter((chips) => chips.length > 1)
      .map((chips) => ({ type: chips[0].type, chips, hasSelection: chips.some(({ isSelected }) => isSelected) })),
    selectedFiltersCount: filters.filter(({ isSelected }) => isSelected).length,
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
