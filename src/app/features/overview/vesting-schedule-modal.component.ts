import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  signal,
} from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import { ModalPageComponent } from '@app/shared/modal/modal-page.component';
import { TableViewComponent } from '@app/shared/table/table-view.component';
import type { TableViewEntry, TableViewItem } from '@app/store/display/table-view-item';

/** Pixels of a row's first line that neither its title nor its quantity can have: edges and gaps. */
const TAKEN_WIDTH = 2 * 20 + 12;

/** Lists what will vest, and when. */
@Component({
  selector: 'tlm-vesting-schedule-modal',
  imports: [ModalPageComponent, TableViewComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-modal-page title="planDetails.title.UpcomingAsset">
      <p class="P1">{{ 'planDetails.label.AssetOverview' | translate }}</p>
      <tlm-table-view
        [items]="rows()"
        [primaryEntryIndex]="0"
        [mainValueIndex]="quantityIndex()"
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

  /** Days fit on one line, names of the platform may need a second: rows without one have no gap in its place. */
  protected readonly rows = computed(() =>
    this.tableViewItems()?.map((item) => ({ ...item, titleLines: this.fitsOnOneLine(item) ? 1 : 2 })),
  );

  private readonly translateService = inject(TranslateService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly pen = document.createElement('canvas').getContext('2d');
  private readonly tableWidth = signal(0);

  constructor() {
    const observer = new ResizeObserver(([{ contentRect }]) => this.tableWidth.set(contentRect.width));
    afterNextRender(() => observer.observe(this.host.querySelector('tlm-table-view')!));
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }

  private fitsOnOneLine({ entries }: TableViewItem): boolean {
    const [title, quantity] = [entries?.[0], entries?.[this.quantityIndex()]];
    const unit = quantity?.label ? ` ${this.translateService.instant(quantity.label)}` : '';
    return this.widthOf(title, 600) + this.widthOf(quantity, 400, unit) + TAKEN_WIDTH <= this.tableWidth();
  }

  private widthOf(entry: TableViewEntry | null | undefined, weight: number, unit = ''): number {
    if (!this.pen || !entry) {
      return 0;
    }
    this.pen.font = `${weight} 16px ${getComputedStyle(this.host).fontFamily}`;
    return this.pen.measureText(formatted(entry.value) + unit).width;
  }
}
