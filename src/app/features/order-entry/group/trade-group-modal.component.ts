/*
 * Shows the rows it is given as an expanded table in a modal page, with entry 0 of a row as the
 * primary one and entry 1 as the main value.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';

/** The positions that a holding is made of. */
@Component({
  selector: 'tlm-trade-group-modal',
  imports: [ModalPageComponent, TableViewComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="orderEntry.title.Allocations">
      <tlm-table-view
        [items]="tableViewItems()"
        [primaryEntryIndex]="0"
        [mainValueIndex]="1"
        [compactSize]="2"
        [expanded]="true"
        [fitsTitles]="true"
      />
    </tlm-modal-page>
  `,
})
export class TradeGroupModalComponent {
  /**
   * TradeGroupComponent.openModal passes its copied rows under this same property name.
   */
  readonly tableViewItems = input<readonly TableViewItem[] | null>();
}
