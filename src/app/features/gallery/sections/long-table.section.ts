import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';
import { francs, tableRows } from './table-rows';

const changedRow = 5000;

/** As many rows as nobody has: the measure of how smoothly tables scroll. */
@Component({
  selector: 'tlm-long-table-section',
  imports: [ButtonComponent, TableViewComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <div class="actions">
      <tlm-button size="small" (tlmClick)="changeAmount()">Change row 5001</tlm-button>
      <tlm-button size="small" (tlmClick)="rows.set(rows().slice(0, -1))">Drop a row</tlm-button>
    </div>
    <p class="P2" role="status">{{ tapped() }}</p>
    <tlm-table-view [items]="rows()" [mainValueIndex]="1" [primaryRowLines]="1" (tlmClick)="tap($event.item.id)" />
  `,
  styles: `
    .actions {
      position: sticky;
      inset-block-start: 0;
      z-index: 1;
      display: flex;
      gap: 8px;
    }
  `,
})
export class LongTableSection {
  protected readonly rows = signal(tableRows(10_000));
  protected readonly tapped = signal('');

  /** As after a refresh: every row is a new object, and one says something else. */
  protected changeAmount(): void {
    const rows = tableRows(this.rows().length);
    rows[changedRow].entries = rows[changedRow].entries?.with(1, { value: francs(15.2) });
    this.rows.set(rows);
  }

  protected tap(id: string | number | undefined): void {
    this.tapped.set(`Tapped: ${id}`);
  }
}
