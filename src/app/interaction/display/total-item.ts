import { From } from '@app/base/sequences';
import { ToString } from '@app/base/formatting';
import { GetType, type DescriptiveData } from '@app/base/types';
import type { TableViewEntry, TableViewItem } from './table-view-item';

type Rows = readonly TableViewItem[] | null | undefined;

const TOTAL_KEY = 'global.label.Total';

/** The total row of a table: the sums of the given columns and the word for "total"; none when nothing adds up. */
export function createTotalItem(
  rows: Rows,
  columns: readonly number[] | null | undefined,
  labelPosition?: number | null,
): TableViewItem | null {
  const firstEntries = rows?.[0]?.entries;
  if (!rows || !firstEntries || rows.some((row) => row.totalItem)) {
    return null;
  }
  const summable = (columns ?? []).filter((column) => isSummable(firstEntries[column]?.value));
  if (!summable.length) {
    return null;
  }

  const entries = firstEntries.map((entry, position): TableViewEntry | null => {
    if (position === labelPosition) {
      return { value: TOTAL_KEY };
    }
    return summable.includes(position) ? { label: entry?.label, value: sumOfColumn(rows, position) } : null;
  });
  return { totalItem: true, entries };
}

/** The rows in groups of equal text in one column, each under its heading, and the total row last. */
export function groupAndTotalItems(
  rows: Rows,
  columns?: readonly number[] | null,
  labelPosition?: number | null,
  groupPosition?: number | null,
): TableViewItem[] | undefined {
  if (!rows) {
    return undefined;
  }
  const newTotal = createTotalItem(rows, columns, labelPosition);
  if (!rows.length || groupPosition === null || groupPosition === undefined || groupPosition < 0) {
    return newTotal ? [...rows, newTotal] : [...rows];
  }
  const groups = new Map<string | null, TableViewItem[]>();
  for (const row of rows.filter(({ totalItem }) => !totalItem)) {
    const title = textAt(row, groupPosition);
    const group = groups.get(title);
    if (group) {
      group.push(row);
    } else {
      groups.set(title, [{ ...row, groupItem: title === null ? null : { title } }]);
    }
  }
  const total = rows.find(({ totalItem }) => totalItem) ?? newTotal;
  return [...[...groups.values()].flat(), ...(total ? [total] : [])];
}

function textAt({ entries }: TableViewItem, position: number): string | null {
  const value = entries?.[position]?.value;
  return value === null || value === undefined ? null : ToString(value);
}

/** Numbers, values and quantities add up, prices do not. */
function isSummable(value: unknown): boolean {
  if (value === null || value === undefined) {
    return false;
  }
  const kind = GetType(value);
  if (/^Number$|Quantity|Value/.test(kind)) {
    return true;
  }
  const { data } = value as DescriptiveData;
  return data !== null && data !== undefined && /^Number$|Quantity/.test(GetType(data));
}

function sumOfColumn(rows: readonly TableViewItem[], column: number): unknown {
  const values = rows
    .map(({ entries }) => entries?.[column]?.value)
    .map((value) => (value && GetType(value) === 'DescriptiveData' ? (value as DescriptiveData).data : value));
  return From(values).Sum();
}
