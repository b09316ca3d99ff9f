import { From } from '@app/base/sequences';
import type { FilterChip, FilterItem, FilterType } from './filters.types';

/** One chip for each value that occurs in a list, in ascending order. */
export function buildFilters<T>(
  entries: readonly T[],
  valueOf: (entry: T) => string | number | null | undefined,
  type: FilterType,
): FilterChip[] {
  const values = entries.map(valueOf).filter((value) => value !== null && value !== undefined);
  return From(values)
    .Distinct()
    .OrderBy()
    .map((fieldName) => ({ fieldName, isSelected: false, type }));
}

/** What a list offers to choose from: all its chips, and whether any group of them holds a choice. */
export function offerFilters(...groups: FilterChip[][]): { filters: FilterChip[]; showFilters: boolean } {
  return { filters: groups.flat(), showFilters: groups.some((chips) => chips.length > 1) };
}

/** The entries that the chosen chips leave, in the order of the list. */
export function keepFiltered<T extends Pick<FilterItem, 'id'>>(
  entries: readonly T[] | null | undefined,
  filteredItems: readonly FilterItem[],
): T[] {
  const ids = new Set(filteredItems.map(({ id }) => id));
  return (entries ?? []).filter(({ id }) => ids.has(id));
}
