import type { CdkVirtualScrollViewport, VirtualScrollStrategy } from '@angular/cdk/scrolling';
import { distinctUntilChanged, Subject } from 'rxjs';

const BUFFER = 10;

/** Decides which rows of a long list exist on the page, when their heights differ but can be computed. */
export class ItemHeightScrollStrategy<T> implements VirtualScrollStrategy {
  private readonly firstVisibleIndex = new Subject<number>();
  readonly scrolledIndexChange = this.firstVisibleIndex.pipe(distinctUntilChanged());

  private viewport?: CdkVirtualScrollViewport;
  private items: readonly T[] = [];
  private itemHeightFn: (item: T) => number = () => 0;
  /** A missing height is measured when it is next needed. */
  private heights: (number | undefined)[] = [];
  /** Where each row begins, and behind them where the last one ends. */
  private offsets?: number[];
  private smallestHeight = 0;
  private lastScrollOffset = 0;

  attach(viewport: CdkVirtualScrollViewport): void {
    this.viewport = viewport;
    this.updateContent();
  }

  detach(): void {
    this.firstVisibleIndex.complete();
    this.viewport = undefined;
  }

  onContentScrolled(): void {
    const offset = this.viewport?.measureScrollOffset() ?? this.lastScrollOffset;
    if (Math.abs(offset - this.lastScrollOffset) >= this.smallestHeight) {
      this.updateRenderedRange();
      this.lastScrollOffset = offset;
    }
  }

  onDataLengthChanged(): void {
    this.updateContent();
  }

  // Heights are computed, so nothing follows from drawn rows.
  onContentRendered(): void {}
  onRenderedOffsetChanged(): void {}
  scrollToIndex(): void {}

  /** Rows of a list of the same length keep their heights, unless they are marked. */
  updateItems(items: readonly T[]): void {
    if (items.length !== this.items.length) {
      this.heights = [];
    }
    this.items.forEach((item, position) => item !== items[position] && this.markItemAsDirty(position));
    this.items = items;
    this.offsets = undefined;
    this.rerenderViewport();
  }

  setItemHeightFn(itemHeightFn: (item: T) => number): void {
    this.itemHeightFn = itemHeightFn;
    this.heights = [];
    this.offsets = undefined;
    this.rerenderViewport();
  }

  markItemAsDirty(position: number): void {
    this.heights[position] = undefined;
    this.offsets = undefined;
  }

  /** The viewport measures itself and asks for the content again. */
  rerenderViewport(): void {
    this.viewport?.checkViewportSize();
  }

  /** The page above the first row stays where it is as long as that row is in view. */
  scrollToTop(): void {
    if (this.viewport?.measureScrollOffset()) {
      this.viewport.scrollToOffset(0);
    }
  }

  private updateContent(): void {
    this.viewport?.setTotalContentSize(this.measuredOffsets()[this.items.length]);
    this.updateRenderedRange();
    this.smallestHeight = this.heights.reduce<number>((least, height) => Math.min(least, height ?? least), Infinity);
  }

  private updateRenderedRange(): void {
    if (!this.viewport) {
      return;
    }
    const first = this.indexAtOffset(this.viewport.measureScrollOffset());
    const start = Math.max(0, first - BUFFER);
    const end = Math.min(this.viewport.getDataLength(), this.endOfView(first) + BUFFER);
    const rendered = this.viewport.getRenderedRange();
    // The rows above may have grown while the range stayed.
    this.viewport.setRenderedContentOffset(this.measuredOffsets()[start]);
    if (start !== rendered.start || end !== rendered.end) {
      this.viewport.setRenderedRange({ start, end });
      this.firstVisibleIndex.next(first);
    }
  }

  /** The row at a scroll position; below the table, its last one. */
  private indexAtOffset(offset: number): number {
    const offsets = this.measuredOffsets();
    let [low, high] = [0, Math.max(0, this.items.length - 1)];
    while (low < high) {
      const middle = Math.floor((low + high) / 2);
      if (offset < offsets[middle + 1]) {
        high = middle;
      } else {
        low = middle + 1;
      }
    }
    return low;
  }

  /** The position behind the last row in view. */
  private endOfView(first: number): number {
    const offsets = this.measuredOffsets();
    const bottom = offsets[first] + (this.viewport?.getViewportSize() ?? 0);
    let end = Math.min(first + 1, this.items.length);
    while (end < this.items.length && offsets[end] < bottom) {
      end++;
    }
    return end;
  }

  private measuredOffsets(): number[] {
    if (!this.offsets) {
      const offsets = [0];
      this.items.forEach((item, position) => {
        const height = (this.heights[position] ??= this.itemHeightFn(item));
        offsets.push(offsets[position] + height);
      });
      this.offsets = offsets;
    }
    return this.offsets;
  }
}
