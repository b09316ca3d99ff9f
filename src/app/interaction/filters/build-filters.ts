import { From } from '@app/base/sequences';
import { filterKinds, type FilterChip, type FilterItem, type FilterType } from './filters.types';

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

export interface OfferedFilters {
  filterItems: readonly FilterItem[];
  filters: readonly FilterChip[];
  /** At least one kind of chips holds a choice. */
  showFilters: boolean;
}

/** What a list offers to choose from, by the kinds of filters that it names. */
export function offerFilters(filterItems: readonly FilterItem[], ...types: FilterType[]): OfferedFilters {
  const groups = types.map((type) => {
    const { field, look } = filterKinds[type];
    const chips = buildFilters(filterItems, (item) => item[field], type);
    return look === 'row' ? chips.reverse() : chips;
  });
  return { filterItems, filters: groups.flat(), showFilters: groups.some((chips) => chips.length > 1) };
}

/** The entries that the chosen chips leave, in the order of the list. */
export function keepFiltered<T extends Pick<FilterItem, 'id'>>(
  entries: readonly T[] | null | undefined,
  filteredItems: readonly FilterItem[],
): T[] {
  const ids = new Set(filteredItems.map(({ id }) => id));
  return (entries ?? []).filter(({ id }) => ids.has(id));
}
