import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import type { TableViewEntry, TableViewItem } from '@app/store/display/table-view-item';
import type { ItemEntryIndexMap } from './row-layout';

/** Pixels of a row's first line that neither its title nor its main value can have: edges and gaps. */
const TAKEN_WIDTH = 2 * 20 + 12;

/** Knows without drawing it whether a row needs a second line for its title. */
@Injectable({ providedIn: 'root' })
export class TitleWidth {
  private readonly translateService = inject(TranslateService);
  private readonly pen = document.createElement('canvas').getContext('2d');

  linesOf({ entries }: TableViewItem, layout: ItemEntryIndexMap, tableWidth: number): number {
    const [title, mainValue] = [entries?.[layout.primaryEntryIndex ?? -1], entries?.[layout.mainValueIndex ?? -1]];
    const unit = mainValue?.label ? ` ${this.translateService.instant(mainValue.label)}` : '';
    return this.widthOf(title, 600) + this.widthOf(mainValue, 400, unit) + TAKEN_WIDTH <= tableWidth ? 1 : 2;
  }

  private widthOf(entry: TableViewEntry | null | undefined, weight: number, unit = ''): number {
    if (!this.pen || !entry) {
      return 0;
    }
    this.pen.font = `${weight} 16px ${getComputedStyle(document.body).fontFamily}`;
    return this.pen.measureText(formatted(entry.value) + unit).width;
  }
}
