import { CdkVirtualForOf, CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  effect,
  ElementRef,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { delay } from '@app/base/helpers';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { InnerHTMLDirective } from '../page/html/inner-html.directive';
import { CustomVirtualScrollDirective } from './custom-virtual-scroll.directive';
import { rowHeight } from './row-layout';
import { TableClickArea, TableViewBase } from './table-view-base';
import { TableViewCellComponent } from './table-view-cell.component';
import { TitleWidth } from './title-width';
import { ScrollingPage, VirtualScrollingElementDirective } from './virtual-scrolling-element.directive';

const MOST_LOOKS = 50;

/** A table to read, of any length: it scrolls with its page, and only the rows in view and some around them exist. */
@Component({
  selector: 'tlm-table-view',
  imports: [
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    CustomVirtualScrollDirective,
    InnerHTMLDirective,
    TableViewCellComponent,
    TranslatePipe,
    VirtualScrollingElementDirective,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './table-view.component.html',
  styleUrl: './table-view.css',
  providers: [{ provide: ScrollingPage, useExisting: TableViewComponent }],
})
export class TableViewComponent extends TableViewBase implements ScrollingPage {
  readonly clickArea = input<TableClickArea>(TableClickArea.FULL);
  /** Names of the platform may need a second line: rows without one have no gap in its place. */
  readonly fitsTitles = input(false);

  readonly scrollableElement = signal<HTMLElement | undefined>(undefined);
  protected readonly shownRows = computed(() => {
    const [rows, layout, options, width] = [
      this.rows(),
      this.itemEntryIndexMap(),
      this.rowOptions(),
      this.tableWidth(),
    ];
    return this.fitsTitles() || options.isNarrow
      ? rows.map((row) => ({ ...row, titleLines: this.titleWidth.linesOf(row, layout, options, width) }))
      : rows;
  });
  protected readonly virtualScroll = viewChild(CustomVirtualScrollDirective);
  protected readonly itemHeightFn = computed(() => {
    const [layout, options] = [this.itemEntryIndexMap(), this.rowOptions()];
    return (item: TableViewItem) => rowHeight(item, layout, options);
  });

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly titleWidth = inject(TitleWidth);

  constructor() {
    super();
    afterNextRender(() => {
      // The content of a page that is still loading is made, but stands outside the page until it can be shown.
      const observer = new ResizeObserver(([{ contentRect }]) => {
        if (contentRect.width) {
          this.tableWidth.set(contentRect.width);
        }
        if (this.scrollableElement()) {
          this.virtualScroll()?.rerenderViewport();
        } else if (this.host.isConnected) {
          void this.findScrollableElement();
        }
      });
      observer.observe(this.host);
      this.destroyRef.onDestroy(() => observer.disconnect());
    });
    effect(() => {
      this.itemEntryIndexMap();
      untracked(this.virtualScroll)?.scrollToTop();
    });
    effect((onCleanup) => {
      const [page, virtualScroll] = [this.scrollableElement(), this.virtualScroll()];
      if (!page || !virtualScroll) {
        return;
      }
      // A page under another one has no size; rows may have come meanwhile.
      const observer = new ResizeObserver(() => page.clientHeight && virtualScroll.rerenderViewport());
      observer.observe(page);
      onCleanup(() => observer.disconnect());
    });
  }

  protected readonly position = (index: number): number => index;

  /** The page's content may still be coming in when the table is made. */
  private async findScrollableElement(): Promise<void> {
    for (let look = 0; look < MOST_LOOKS && !this.destroyRef.destroyed; look++) {
      const element = await this.host.closest('ion-content')?.getScrollElement();
      if (element) {
        this.scrollableElement.set(element);
        return;
      }
      await delay(0);
    }
    if (!this.destroyRef.destroyed) {
      throw new Error(
        'scrollableElement is null. Expected a non-null value at execution time. ' +
          'Attempts at waiting for element exceeded an acceptable limit.',
      );
    }
  }
}
