import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { formatted } from '@app/base/formatting';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import type { ItemEntryIndexMap, RowOptions } from './row-layout';

/** Pixels of a row's first line that neither its title nor its main value can have: edges and gaps. */
const TAKEN_WIDTH = 2 * 20 + 12;
/** The most that a box or an icon takes of it, with its gap. */
const ICON_WIDTH = 36;

/** Knows without drawing it how many lines a row needs for its title. */
@Injectable({ providedIn: 'root' })
export class TitleWidth {
  private readonly translateService = inject(TranslateService);
  private readonly pen = document.createElement('canvas').getContext('2d');
  private readonly typeface = getComputedStyle(document.body).fontFamily;

  linesOf(
    { entries, messages, children, selectable, clickable }: TableViewItem,
    layout: ItemEntryIndexMap,
    { letterSize, isNarrow }: RowOptions,
    tableWidth: number,
  ): number {
    const [title, mainValue] = [entries?.[layout.primaryEntryIndex ?? -1], entries?.[layout.mainValueIndex ?? -1]];
    const icons = [messages?.length, children, selectable, clickable || children?.length].filter((icon) => icon).length;
    const room = (tableWidth - TAKEN_WIDTH - icons * ICON_WIDTH) / letterSize;
    const titleText = this.translated(formatted(title?.value));
    if (isNarrow) {
      return this.linesFor(titleText, room);
    }
    const unit = mainValue?.label ? ` ${this.translated(mainValue.label)}` : '';
    const mainText = formatted(mainValue?.value) + unit;
    return this.widthOf(titleText, 600) + this.widthOf(mainText, 400) <= room ? 1 : 2;
  }

  /** A word that doesn't fit beside those before it begins a line; one that is longer than a line takes several. */
  private linesFor(text: string, room: number): number {
    const space = this.widthOf(' ', 600);
    let [lines, taken] = [1, 0];
    for (const word of text.split(/\s+/)) {
      const width = this.widthOf(word, 600);
      if (taken && taken + space + width > room) {
        lines++;
        taken = 0;
      }
      taken += (taken && space) + width;
      lines += Math.floor(taken / room);
      taken %= room;
    }
    return lines;
  }

  private translated(text: string): string {
    return text && this.translateService.instant(text);
  }

  /** In pixels of ordinary letters. */
  private widthOf(text: string, weight: number): number {
    if (!this.pen || !text) {
      return 0;
    }
    this.pen.font = `${weight} 16px ${this.typeface}`;
    return this.pen.measureText(text).width;
  }
}
