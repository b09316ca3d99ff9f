import { From } from '@app/base/sequences';
import type { FilterChip, FilterType } from './filters.types';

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
