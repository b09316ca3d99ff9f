import type { TableViewEntry, TableViewItem } from '@app/ui/display/table-view-item';

/** The positions of a row's entries, the same for all rows of a table. */
export interface ItemEntryIndexMap {
  primaryEntryIndex: number | null;
  mainValueIndex: number | null;
  /** The lines below the title. */
  secondaryIndexes: readonly number[];
  /** How many positions the title and the main value take. */
  totalPrimaryEntries: number;
}

/** What decides how much of its entries a row shows. */
export interface RowOptions {
  expanded: boolean;
  /** How many lines below the title a row shows that is not expanded. */
  compactSize: number;
  primaryRowLines: number;
}

const TITLE_LINE = 20;
const TITLE_GAP = 8;
const LINE = 22;
const EDGES = 16.5 + 16;
const GROUP_HEADER = 28;

export function createEntryLayout(
  rows: readonly TableViewItem[],
  { expanded, compactSize }: RowOptions,
  primaryEntryIndex: number | null,
  mainValueIndex: number | null,
): ItemEntryIndexMap {
  const width = rows.reduce((widest, { entries }) => Math.max(widest, entries?.length ?? 0), 0);
  if (!width) {
    return { primaryEntryIndex: null, mainValueIndex: null, secondaryIndexes: [], totalPrimaryEntries: 0 };
  }
  const others = Array.from({ length: width }, (_, position) => position).filter(
    (position) => position !== primaryEntryIndex && position !== mainValueIndex,
  );
  return {
    primaryEntryIndex,
    mainValueIndex,
    secondaryIndexes: expanded ? others : others.slice(0, compactSize),
    totalPrimaryEntries: width - others.length,
  };
}

export function isPosition(index: number | null): index is number {
  return index !== null && index >= 0;
}

function hasTitleLine(item: TableViewItem, layout: ItemEntryIndexMap): boolean {
  return isPosition(layout.primaryEntryIndex) || !!item.totalItem;
}

/** The entries that a row shows below its title. */
export function secondaryEntries({ entries }: TableViewItem, layout: ItemEntryIndexMap): TableViewEntry[] {
  return layout.secondaryIndexes.map((position) => entries?.[position]).filter((entry) => !!entry);
}

export function hidesEntries({ entries }: TableViewItem, layout: ItemEntryIndexMap, options: RowOptions): boolean {
  return !options.expanded && (entries?.length ?? 0) - layout.totalPrimaryEntries > options.compactSize;
}

export const titleHeight = ({ titleLines }: TableViewItem, { primaryRowLines }: RowOptions): number =>
  TITLE_LINE * Math.min(titleLines ?? primaryRowLines, primaryRowLines);

/** The height of a row in pixels, known without drawing it. The styles of the cell keep to it. */
export function rowHeight(item: TableViewItem, layout: ItemEntryIndexMap, options: RowOptions): number {
  const hasTitle = hasTitleLine(item, layout);
  const lines = secondaryEntries(item, layout).length + Number(hidesEntries(item, layout, options));
  return (
    EDGES +
    (hasTitle ? titleHeight(item, options) + TITLE_GAP : 0) +
    (lines ? LINE * lines - (hasTitle ? 2 : 0) : 0) +
    (item.groupItem?.title ? GROUP_HEADER : 0)
  );
}
