import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';

/** The positions that an order is taken from. */
@Component({
  selector: 'tlm-order-entry-summary-allocations',
  imports: [ModalPageComponent, TableViewComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="orderEntry.title.Allocations">
      <tlm-table-view
        [items]="allocationData()"
        [primaryEntryIndex]="0"
        [mainValueIndex]="1"
        [compactSize]="2"
        [expanded]="true"
        [fitsTitles]="true"
      />
    </tlm-modal-page>
  `,
})
export class OrderEntrySummaryAllocationsComponent {
  readonly allocationData = input<readonly TableViewItem[] | null>();
}
