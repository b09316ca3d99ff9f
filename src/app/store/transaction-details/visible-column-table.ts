import type { TableViewItem } from '@app/interaction/display/table-view-item';
import type { TableColumns, TableEntries } from './transaction-details.types';

/** The rows of a table whose columns the server chooses. An empty cell keeps its place, or the next would stand there. */
export function toVisibleColumnTableItems(
  entries: TableEntries | undefined,
  holder: TableColumns | null | undefined,
): TableViewItem[] | null {
  if (!entries?.length || !holder?.columns) {
    return null;
  }
  const columns = holder.columns.filter(
    ({ visible, attributeName }) => visible && entries.some((entry) => entry[attributeName] != null),
  );
  return entries.map((entry, index) => ({
    index,
    entries: columns.map(({ displayName, attributeName }) => ({ label: displayName, value: entry[attributeName] })),
  }));
}
