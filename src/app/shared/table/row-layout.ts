import type { TableViewEntry, TableViewItem } from '@app/interaction/display/table-view-item';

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
  /** How much larger than ordinary the letters are. */
  letterSize: number;
  /** So few letters fit beside each other that every value stands below its label or title. */
  isNarrow: boolean;
}

/** Pixels that the space around the letters takes, whatever their size. */
const EDGES = 16.5 + 16;
const TITLE_GAP = 8;
const GROUP_GAP = 8;
/** Pixels of lines in ordinary letters. */
const TITLE_LINE = 20;
const LINE = 22;
const GROUP_LINE = 20;
/** Rems of a table below which it is narrow; the styles of the cell have the same number. */
const NARROW = 14;

export const isNarrow = (tableWidth: number, letterSize: number): boolean => tableWidth < NARROW * 16 * letterSize;

export function createEntryLayout(
  rows: readonly TableViewItem[],
  { expanded, compactSize }: Pick<RowOptions, 'expanded' | 'compactSize'>,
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

/** The most lines that a title may take. */
export const mostTitleLines = ({ primaryRowLines, isNarrow }: RowOptions): number => primaryRowLines + Number(isNarrow);

/** The pixels of a row's title in ordinary letters, and of the main value where that stands below it. */
export function titleHeight(item: TableViewItem, layout: ItemEntryIndexMap, options: RowOptions): number {
  const most = mostTitleLines(options);
  const hasMainLine = options.isNarrow && !!item.entries?.[layout.mainValueIndex ?? -1];
  return TITLE_LINE * (Math.min(item.titleLines ?? most, most) + Number(hasMainLine));
}

/** The height of a row in pixels, known without drawing it. The styles of the cell keep to it. */
export function rowHeight(item: TableViewItem, layout: ItemEntryIndexMap, options: RowOptions): number {
  const hasTitle = hasTitleLine(item, layout);
  const entries = secondaryEntries(item, layout);
  const labelLines = options.isNarrow ? entries.filter(({ label }) => label).length : 0;
  const lines = entries.length + labelLines + Number(hidesEntries(item, layout, options));
  const hasGroup = !!item.groupItem?.title;
  const letters =
    (hasTitle ? titleHeight(item, layout, options) : 0) +
    (lines ? LINE * lines - (hasTitle ? 2 : 0) : 0) +
    (hasGroup ? GROUP_LINE : 0);
  return EDGES + (hasTitle ? TITLE_GAP : 0) + (hasGroup ? GROUP_GAP : 0) + letters * options.letterSize;
}
