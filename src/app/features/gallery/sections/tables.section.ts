/*
 * Shows four tables: one with groups and totals, one without titles, one without quantities and
 * one to fill in. The last belongs to a reactive form whose value is printed below it as JSON, so
 * that input can be followed. Taps in the first and the last table end up in the same status line.
 * A change of a checkbox goes through `select()`, which hands the table an updated item.
 */
import { JsonPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { groupAndTotalItems } from '@app/interaction/display/total-item';
import { FieldFormArray } from '@app/shared/forms/model';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InputTableViewComponent } from '@app/shared/table/input-table-view.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';
import { francs } from './table-rows';

/**
 * The order of the entries matters, as callers point at them by position: 0 is the title, 1 the
 * shares, 2 the value and 3 the plan. `more` is spread last and could even replace the entries.
 * Months count from 0, so the release is on 1 March 2026.
 */
const allocation = (plan: string, shares: number, value: number, more: Partial<TableViewItem> = {}): TableViewItem => ({
  entries: [
    { value: `Allocation of ${shares} shares` },
    { value: shares, label: 'shares' },
    { label: 'Value', value: francs(value) },
    { label: 'Plan', value: plan },
    { label: 'Released', value: new Date(2026, 2, 1) },
  ],
  ...more,
});

@Component({
  selector: 'tlm-tables-section',
  imports: [ButtonComponent, InputTableViewComponent, JsonPipe, ReactiveFormsModule, TableViewComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-button size="small" (tlmClick)="expanded.set(!expanded())">{{
      expanded() ? 'Compact' : 'Expanded'
    }}</tlm-button>
    <p class="P2" role="status">{{ tapped() }}</p>
    <tlm-table-view
      tableLabel="Groups and total"
      [items]="grouped"
      [mainValueIndex]="1"
      [expanded]="expanded()"
      [compactSize]="1"
      (tlmClick)="tapped.set('Tapped: ' + $event.item.id)"
    />
    <tlm-table-view tableLabel="No titles" [items]="plain" [primaryEntryIndex]="null" />
    <tlm-table-view tableLabel="No quantities" [items]="unmeasured" [mainValueIndex]="1" [primaryRowLines]="1" />
    <form [formGroup]="form">
      <tlm-input-table-view
        #table
        tableLabel="To fill in"
        name="order.rows"
        [items]="fields"
        [mainValueIndex]="1"
        [primaryRowLines]="1"
        (tlmClick)="tapped.set('Tapped: ' + $event.item.id)"
        (tlmCheckboxSelectionChange)="select(table, $event)"
      />
    </form>
    <pre class="P3">{{ form.value | json }}</pre>
  `,
  styles: `
    pre {
      white-space: pre-wrap;
    }
  `,
})
export class TablesSection {
  protected readonly expanded = signal(true);
  protected readonly tapped = signal('');
  /**
   * The nesting mirrors the table's name in the template, `order.rows`: a group `order` with an
   * array `rows`. Renaming one side means renaming the other. The array starts empty.
   */
  protected readonly form = new FormGroup({ order: new FormGroup({ rows: new FieldFormArray([], 'rows') }) });

  /**
   * The numbers after the list are positions in the entries of `allocation()`: 1 and 2 are the
   * shares and the value, 3 is the plan. The plans alternate in the list, so grouping has to bring
   * their rows together. By plan they add up to 200 shares worth 14900.6 and 447 shares worth
   * 33301.55, in total 647 and 48202.15. The rows also differ in state: clickable, disabled, with
   * a message and with a child.
   */
  protected readonly grouped = groupAndTotalItems(
    [
      allocation('Share Purchase Plan', 120, 8940.5, { id: 'a', clickable: true }),
      allocation('Restricted Stock Units', 397, 29576.55, { id: 'b', disabled: true }),
      allocation('Share Purchase Plan', 80, 5960.1, { id: 'c', messages: ['These shares are locked.'] }),
      allocation('Restricted Stock Units', 50, 3725, { id: 'd', children: [{}] }),
    ],
    [1, 2],
    0,
    3,
  );
  /**
   * Both entries have a label and neither is a title, which is why the template passes null as
   * `primaryEntryIndex`. The fee shows a negative amount.
   */
  protected readonly plain: TableViewItem[] = [
    {
      entries: [
        { label: 'Gross amount', value: francs(8940) },
        { label: 'Fee', value: francs(-25) },
      ],
    },
  ];
  /**
   * The null keeps position 1 taken, where `mainValueIndex` looks for the quantity. One row can be
   * tapped and the other cannot.
   */
  protected readonly unmeasured: TableViewItem[] = [true, false].map((clickable) => ({
    entries: [{ value: clickable ? 'Change of address' : 'Change of name' }, null],
    clickable,
  }));
  /**
   * Three combinations: a checkbox with a required number, a checkbox alone and a list without a
   * checkbox. The list's value `b` is the code of one of its `lookupItems`, so it starts with the
   * savings account.
   */
  protected readonly fields: TableViewItem[] = [
    allocation('Share Purchase Plan', 120, 8940, {
      selectable: true,
      selected: true,
      clickable: true,
      inputField: { type: 'input', inputType: 'number', label: 'Shares to sell', visible: true, required: true },
    }),
    allocation('Share Purchase Plan', 80, 5960, { selectable: true }),
    allocation('Restricted Stock Units', 50, 3725, {
      inputField: {
        type: 'select',
        label: 'Pay out to',
        visible: true,
        value: 'b',
        lookupItems: [
          { code: 'a', title: 'Salary account' },
          { code: 'b', title: 'Savings account' },
        ],
      },
    }),
  ];

  /**
   * The item is copied with its selection turned round, not changed in place. The second row has
   * no `selected` at first, and `!undefined` makes it true. `??` falls back to 0 only when the
   * index is missing, so a real index is kept.
   */
  protected select(table: InputTableViewComponent, item: TableViewItem): void {
    table.updateItem({ ...item, selected: !item.selected }, item.index ?? 0);
  }
}
