import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';

/** Lists what will vest, and when. */
@Component({
  selector: 'tlm-vesting-schedule-modal',
  imports: [ModalPageComponent, TableViewComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="planDetails.title.UpcomingAsset">
      <p class="P1">{{ 'planDetails.label.AssetOverview' | translate }}</p>
      <tlm-table-view
        [items]="tableViewItems()"
        [primaryEntryIndex]="0"
        [mainValueIndex]="quantityIndex()"
        [compactSize]="3"
        [expanded]="true"
        [fitsTitles]="true"
      />
    </tlm-modal-page>
  `,
  styles: `
    p {
      margin-block-end: 16px;
    }
  `,
})
export class VestingScheduleModalComponent {
  readonly tableViewItems = input<readonly TableViewItem[] | null>();
  /** The place of the quantity in the first row, or -1. */
  readonly quantityIndex = input(-1);
}
