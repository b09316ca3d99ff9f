import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';
import type { TableViewItem } from '@app/store/display/table-view-item';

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
        [primaryRowLines]="titleLines()"
        [compactSize]="3"
        [expanded]="true"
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

  /** Names of the platform may need a second line; days never do. */
  protected readonly titleLines = computed(() =>
    this.tableViewItems()?.every(({ entries }) => entries?.[0]?.value instanceof Date) ? 1 : 2,
  );
}
