/*
 * Drives the strategy through a small in-memory viewport, so ranges, offsets and sizes can be
 * checked as plain numbers without a page. A row is nothing but its height. Handing over rows
 * makes the strategy ask the viewport to check itself, which calls straight back into the
 * strategy, so results are there when the call returns.
 */
import type { ListRange } from '@angular/cdk/collections';
import type { CdkVirtualScrollViewport } from '@angular/cdk/scrolling';
import { ItemHeightScrollStrategy } from './item-height-scroll-strategy';

interface Row {
  height: number;
}

/** Keeps what the strategy tells it, and answers `checkViewportSize` as the real one does. */
class Viewport {
  offset = 0;
  size = 600;
  length = 0;
  contentSize?: number;
  contentOffset?: number;
  /**
   * Starts empty, so the first range with rows in it counts as a change and is announced.
   */
  range: ListRange = { start: 0, end: 0 };

  constructor(private readonly strategy: ItemHeightScrollStrategy<Row>) {}

  checkViewportSize = () => this.strategy.onDataLengthChanged();
  measureScrollOffset = () => this.offset;
  getViewportSize = () => this.size;
  getDataLength = () => this.length;
  getRenderedRange = () => this.range;
  setTotalContentSize = (size: number) => (this.contentSize = size);
  setRenderedContentOffset = (offset: number) => (this.contentOffset = offset);
  setRenderedRange = (range: ListRange) => (this.range = range);
  scrollToOffset = (offset: number) => this.scrollTo(offset);

  scrollTo(offset: number): void {
    this.offset = offset;
    this.strategy.onContentScrolled();
  }
}

const rowsOf = (...heights: number[]): Row[] => heights.map((height) => ({ height }));

describe('rows of different heights', () => {
  let strategy: ItemHeightScrollStrategy<Row>;
  let viewport: Viewport;
  const heightOf = vi.fn(({ height }: Row) => height);

  const show = (rows: Row[]) => {
    // The length has to be set first: `updateItems` computes the range at once and cuts its end
    // off at this number.
    viewport.length = rows.length;
    strategy.updateItems(rows);
  };

  beforeEach(() => {
    heightOf.mockClear();
    strategy = new ItemHeightScrollStrategy<Row>();
    viewport = new Viewport(strategy);
    strategy.setItemHeightFn(heightOf);
    strategy.attach(viewport as unknown as CdkVirtualScrollViewport);
  });

  it('renders the rows in view and ten on each side', () => {
    const seen: number[] = [];
    // Subscribed before the rows arrive, as the subject behind it doesn't replay the first index.
    strategy.scrolledIndexChange.subscribe((index) => seen.push(index));
    show(rowsOf(...Array<number>(100).fill(80)));
    viewport.scrollTo(1000);
    // 1000 / 80 puts row 12 at the top. The view reaches from its start at 960 to 1560, so row 19
    // is the last in it; ten more on each side give 2 to 30.
    expect(viewport).toMatchObject({ contentSize: 8000, range: { start: 2, end: 30 }, contentOffset: 160 });
    expect(seen).toEqual([0, 12]);
  });

  it.each([
    ['without rows', [], 0, { start: 0, end: 0 }, 0],
    ['with fewer rows than fit', [50, 50], 0, { start: 0, end: 2 }, 0],
    ['at the end', Array<number>(40).fill(100), 3400, { start: 24, end: 40 }, 2400],
    ['with heights that differ', [10, 1000, ...Array<number>(20).fill(60)], 1009, { start: 0, end: 12 }, 0],
    ['below the last row', Array<number>(30).fill(20), 5000, { start: 19, end: 30 }, 380],
  ])('keeps within the list %s', (_, heights, offset, range, contentOffset) => {
    // In the case of differing heights, 1009 is the last pixel of row 1, which begins at 10. The
    // view is counted from there to 610, so only that row is in it, and ten more follow.
    show(rowsOf(...heights));
    viewport.scrollTo(offset);
    expect(viewport).toMatchObject({ range, contentOffset });
  });

  it('leaves the rows alone until the page has moved by the smallest of them', () => {
    show(rowsOf(...Array<number>(100).fill(80)));
    viewport.scrollTo(1000);
    // Row 13 already begins at 1040, but 79 pixels are less than the smallest height of 80, so
    // nothing is computed.
    viewport.scrollTo(1079);
    expect(viewport.range.start).toBe(2);
    viewport.scrollTo(1080);
    expect(viewport.range.start).toBe(3);
  });

  it('measures only the rows that are new, and moves what lies below them', () => {
    const rows = rowsOf(...Array<number>(100).fill(80));
    show(rows);
    viewport.scrollTo(4000);
    heightOf.mockClear();
    // Rows are compared by identity: only position 3 holds another object. The 100 extra pixels
    // push down every row after it.
    show(rows.with(3, { height: 180 }));
    expect(heightOf).toHaveBeenCalledTimes(1);
    expect(viewport).toMatchObject({ contentSize: 8100, contentOffset: viewport.range.start * 80 + 100 });
  });

  it('measures everything again for another number of rows or another layout', () => {
    show(rowsOf(10, 20, 30));
    // Another length drops all known heights, even for positions that exist in both lists.
    show(rowsOf(10, 20));
    expect(viewport.contentSize).toBe(30);
    strategy.setItemHeightFn(({ height }) => 2 * height);
    expect(viewport.contentSize).toBe(60);
  });

  it('scrolls back to the first row only when it is out of view', () => {
    show(rowsOf(...Array<number>(100).fill(80)));
    const scroll = vi.spyOn(viewport, 'scrollToOffset');
    strategy.scrollToTop();
    expect(scroll).not.toHaveBeenCalled();
    viewport.scrollTo(900);
    // The spy still calls through, so this really scrolls to 0, where 8 rows fit and ten follow.
    strategy.scrollToTop();
    expect(viewport.range).toEqual({ start: 0, end: 18 });
  });
});
