import { computed, Directive, inject, input, linkedSignal, output, signal, untracked } from '@angular/core';
import { isSameContent } from '@app/interaction/display/is-same-content';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { LetterSize } from './letter-size';
import { createEntryLayout, isNarrow, type RowOptions } from './row-layout';

/** The part of a row that reports a tap. */
export const TableClickArea = { FULL: 'full', BUTTON: 'button' } as const;
export type TableClickArea = (typeof TableClickArea)[keyof typeof TableClickArea];

/** What both tables share: they hold copies of the rows and replace only those that say something else. */
@Directive()
export abstract class TableViewBase {
  readonly items = input<readonly TableViewItem[] | null>();
  /** The position of the entry that is the title of its row. */
  readonly primaryEntryIndex = input<number | null>(0);
  /** The position of the entry at the end of the title line. */
  readonly mainValueIndex = input<number | null>();
  /** Shows every entry; otherwise `compactSize` of them below the title. */
  readonly expanded = input(true);
  readonly compactSize = input(0);
  /** How many lines a title may take. */
  readonly primaryRowLines = input(2);
  readonly tableLabel = input<string | null>();
  readonly tlmClick = output<{ item: TableViewItem }>();

  /** The table's own copies; those of unchanged rows stay the same objects, so that only changed rows are redrawn. */
  readonly rows = linkedSignal<readonly TableViewItem[] | null | undefined, readonly TableViewItem[]>({
    source: this.items,
    computation: (items, previous) => {
      const held = previous?.value.length === items?.length ? previous?.value : undefined;
      return (items ?? []).map((item, position) => this.copyUnlessSame(item, position, held?.[position]));
    },
  });

  protected readonly letterSize = inject(LetterSize).factor;
  /** Infinite until it is known. */
  protected readonly tableWidth = signal(Infinity);
  protected readonly isNarrow = computed(() => isNarrow(this.tableWidth(), this.letterSize()));

  protected readonly rowOptions = computed<RowOptions>(() => ({
    expanded: this.expanded(),
    compactSize: this.compactSize(),
    primaryRowLines: this.primaryRowLines(),
    letterSize: this.letterSize(),
    isNarrow: this.isNarrow(),
  }));

  private readonly rowCount = computed(() => this.rows().length);

  /** Rows that change while their number stays keep the layout. */
  readonly itemEntryIndexMap = computed(() => {
    this.rowCount();
    return createEntryLayout(
      untracked(this.rows),
      { expanded: this.expanded(), compactSize: this.compactSize() },
      this.primaryEntryIndex(),
      this.mainValueIndex() ?? null,
    );
  });

  /** Replaces one row when it says something else, and tells whether it did. */
  updateItem(item: TableViewItem, position: number): boolean {
    const rows = this.rows();
    const row = this.copyUnlessSame(item, position, rows[position]);
    if (row === rows[position]) {
      return false;
    }
    this.rows.set(rows.with(position, row));
    return true;
  }

  /** Tables write into their copies only, never into the rows they were given. */
  protected copyItem(item: TableViewItem, _position: number): TableViewItem {
    return { ...item, ...(item.inputField && { inputField: { ...item.inputField } }) };
  }

  private copyUnlessSame(item: TableViewItem, position: number, held?: TableViewItem): TableViewItem {
    const copy = this.copyItem(item, position);
    return held && isSameContent(copy, held) ? held : copy;
  }
}
