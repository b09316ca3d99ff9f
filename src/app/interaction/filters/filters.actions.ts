import type { FilterChip, FilterItem, FilterResults, FilterSource, FilterType } from './filters.types';

export class FiltersInitializeFilters {
  static readonly type = '[Filters] Initialize Filters';
  constructor(
    public readonly payload: {
      items: readonly FilterItem[];
      filters: readonly FilterChip[];
      source: FilterSource | null;
    },
  ) {}
}

export class FiltersUpdateFilters {
  static readonly type = '[Filters] Update Filters';
  constructor(public readonly filter: FilterChip) {}
}

export class FiltersClearFilters {
  static readonly type = '[Filters] Clear Filters';
  constructor(public readonly type: FilterType) {}
}

/** Every filtered list hears this and takes over the results of its own source only. */
export class FiltersApplyFilterResults {
  static readonly type = '[Filters] Apply Filter Results';
  constructor(public readonly payload: FilterResults) {}
}
