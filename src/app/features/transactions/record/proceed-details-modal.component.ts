/*
 * Shows the rows it is given as a table, expanded from the start, under a title set by whoever
 * opens the modal.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';

/** The allocations of a transaction, or how it was executed on the market. */
@Component({
  selector: 'tlm-proceed-details-modal',
  imports: [ModalPageComponent, TableViewComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page [title]="title()">
      @if (tableViewItems()?.length) {
        <tlm-table-view [items]="tableViewItems()" [primaryEntryIndex]="null" [expanded]="true" />
      }
    </tlm-modal-page>
  `,
})
export class ProceedDetailsModalComponent {
  /**
   * Null, not set and an empty list all leave out the table. The names of both inputs match the
   * componentProps that TransactionProceedsComponent passes, so they must change together.
   */
  readonly tableViewItems = input<readonly TableViewItem[] | null>();
  readonly title = input<string | null>();
}
