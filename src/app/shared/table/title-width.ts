import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import type { TableViewEntry, TableViewItem } from '@app/ui/display/table-view-item';
import type { ItemEntryIndexMap } from './row-layout';

/** Pixels of a row's first line that neither its title nor its main value can have: edges and gaps. */
const TAKEN_WIDTH = 2 * 20 + 12;
/** The most that a box or an icon takes of it, with its gap. */
const ICON_WIDTH = 36;

/** Knows without drawing it whether a row needs a second line for its title. */
@Injectable({ providedIn: 'root' })
export class TitleWidth {
  private readonly translateService = inject(TranslateService);
  private readonly pen = document.createElement('canvas').getContext('2d');

  linesOf(row: TableViewItem, layout: ItemEntryIndexMap, tableWidth: number): number {
    const { entries, messages, children, selectable, clickable } = row;
    const [title, mainValue] = [entries?.[layout.primaryEntryIndex ?? -1], entries?.[layout.mainValueIndex ?? -1]];
    const unit = mainValue?.label ? ` ${this.translateService.instant(mainValue.label)}` : '';
    const icons = [messages?.length, children, selectable, clickable || children?.length].filter((icon) => icon).length;
    const taken = TAKEN_WIDTH + icons * ICON_WIDTH;
    return this.widthOf(title, 600) + this.widthOf(mainValue, 400, unit) + taken <= tableWidth ? 1 : 2;
  }

  private widthOf(entry: TableViewEntry | null | undefined, weight: number, unit = ''): number {
    if (!this.pen || !entry) {
      return 0;
    }
    this.pen.font = `${weight} 16px ${getComputedStyle(document.body).fontFamily}`;
    return this.pen.measureText(formatted(entry.value) + unit).width;
  }
}
