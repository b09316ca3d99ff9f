import { VIRTUAL_SCROLL_STRATEGY } from '@angular/cdk/scrolling';
import { Directive, inject, Input } from '@angular/core';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ItemHeightScrollStrategy } from './item-height-scroll-strategy';

/** Lets a viewport scroll over rows of different heights. */
@Directive({
  selector: 'cdk-virtual-scroll-viewport[tlmCustomVirtualScroll]',
  providers: [{ provide: VIRTUAL_SCROLL_STRATEGY, useFactory: () => new ItemHeightScrollStrategy<TableViewItem>() }],
})
export class CustomVirtualScrollDirective {
  private readonly strategy = inject<ItemHeightScrollStrategy<TableViewItem>>(VIRTUAL_SCROLL_STRATEGY, { self: true });

  @Input({ required: true }) set items(items: readonly TableViewItem[]) {
    this.strategy.updateItems(items);
  }

  @Input({ required: true }) set itemHeightFn(itemHeightFn: (item: TableViewItem) => number) {
    this.strategy.setItemHeightFn(itemHeightFn);
  }

  rerenderViewport(): void {
    this.strategy.rerenderViewport();
  }

  scrollToTop(): void {
    this.strategy.scrollToTop();
  }
}
