import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, input, output, signal, type TemplateRef } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TemplateListItem } from '@app/interaction/display/template-list-item';
import { AmountComponent } from '../amount/amount.component';
import { AnimationDirective } from '../animations/animation.directive';
import { ButtonComponent } from '../button/button.component';
import { IconComponent } from '../icon/icon.component';
import { LongListComponent } from '../long-list/long-list.component';
import { RowsInView } from '../long-list/rows-in-view';
import { FormattedPipe } from '../pipes/formatted.pipe';

/** A card with a short list of records, of which all but the first few wait behind a button. */
@Component({
  selector: 'tlm-template-list',
  imports: [
    AmountComponent,
    AnimationDirective,
    ButtonComponent,
    FormattedPipe,
    IconComponent,
    LongListComponent,
    NgTemplateOutlet,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './template-list.component.html',
  styleUrl: './template-list.component.css',
})
export class TemplateListComponent<T = TemplateListItem> {
  readonly list = input<readonly T[] | null>();
  /** How many rows are always shown; without it, all. */
  readonly compactSize = input<number | null>();
  /** Draws the rows as buttons; taps are reported in any case. */
  readonly clickable = input(false);
  /** A row of the page's own, which gets the record as `item`. */
  readonly itemTemplate = input<TemplateRef<{ item: T }> | null>();
  /** Gets the whole list as `list`. */
  readonly footerTemplate = input<TemplateRef<{ list: readonly T[] | null | undefined }> | null>();
  readonly tlmClick = output<{ item: T }>();

  protected readonly expanded = signal(false);
  private readonly firstCount = computed(() => this.compactSize() ?? Infinity);
  protected readonly firstRows = computed(() => (this.list() ?? []).slice(0, this.firstCount()));
  protected readonly furtherRows = computed(() => (this.list() ?? []).slice(this.firstCount()));

  protected isLong(rows: readonly T[]): boolean {
    return rows.length > RowsInView.fewRows;
  }

  protected asListItem(item: T): TemplateListItem {
    return item as TemplateListItem;
  }
}
