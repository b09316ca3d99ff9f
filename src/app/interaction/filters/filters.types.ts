interface FilterKind {
  /** The field of a list's entries that it compares. */
  field: string;
  /** Translation key, unless a list has a title of its own. */
  title: string;
  /** A list to tick, or a row of buttons with the highest value first. */
  look: 'list' | 'row';
}

/** The kinds of filters, in the order in which they are shown. */
export const filterKinds = {
  YEAR: { field: 'year', title: 'global.title.YearFilter', look: 'row' },
  TYPE: { field: 'type', title: 'global.title.TypeFilter', look: 'list' },
  STATUS: { field: 'status', title: 'global.title.StatusFilter', look: 'list' },
} as const satisfies Record<string, FilterKind>;
export type FilterType = keyof typeof filterKinds;

export const filterTypes = Object.keys(filterKinds) as FilterType[];

/** The lists that can be filtered. */
export const FilterSource = {
  LIBRARY_DOCUMENTS: 'LIBRARY_DOCUMENTS',
  PLAN_DOCUMENTS: 'PLAN_DOCUMENTS',
  LIBRARY_TASKS: 'LIBRARY_TASKS',
  PLAN_TASKS: 'PLAN_TASKS',
  PLAN_PAST_EVENTS: 'PLAN_PAST_EVENTS',
  TRANSACTION_HISTORY: 'TRANSACTION_HISTORY',
} as const;
export type FilterSource = (typeof FilterSource)[keyof typeof FilterSource];

export interface FilterChip {
  /** The value the chip stands for and its label; a number where the list's values are numbers. */
  fieldName: string | number;
  isSelected: boolean;
  type: FilterType;
}

/** One entry of a list, as far as the chips are concerned. */
export interface FilterItem extends Partial<Record<(typeof filterKinds)[FilterType]['field'], string | number | null>> {
  id: string | number;
}

export interface FilterResults {
  filters: readonly FilterChip[];
  filteredItems: readonly FilterItem[];
  source: FilterSource | null;
}
