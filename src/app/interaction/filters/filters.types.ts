/** The groups of chips. */
export const FilterType = { TYPE: 'TYPE', STATUS: 'STATUS', YEAR: 'YEAR' } as const;
export type FilterType = (typeof FilterType)[keyof typeof FilterType];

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
export interface FilterItem {
  id: string | number;
  type?: string | number | null;
  status?: string | number | null;
  year?: string | number | null;
}

export interface FilterResults {
  filters: readonly FilterChip[];
  filteredItems: readonly FilterItem[];
  source: FilterSource | null;
}
