import { Injectable } from '@angular/core';
import type { LongListBlockComponent } from './long-list-block.component';

/** Rows this far above and below the view are there already when they come into it. */
const margin = '800px 0px';

/** Brings the rows of one long list in and out, a few in each frame, so that scrolling never has to wait. */
@Injectable()
export class RowsInView {
  static readonly blockSize = 2;
  /** A list of so many rows is left alone. */
  static readonly fewRows = 100;
  /** So many rows of a longer list are there from the start; they fill a screen. */
  static readonly firstRows = 20;

  private readonly blocks = new Map<Element, LongListBlockComponent>();
  /** Blocks that have to appear or disappear, the latest last. */
  private readonly waiting = new Map<LongListBlockComponent, boolean>();
  private observer?: IntersectionObserver;
  private frame = 0;
  private isStopped = false;

  add(block: LongListBlockComponent): void {
    this.blocks.set(block.element, block);
    this.observer?.observe(block.element);
  }

  remove(block: LongListBlockComponent): void {
    this.blocks.delete(block.element);
    this.waiting.delete(block);
    this.observer?.unobserve(block.element);
  }

  async start(list: HTMLElement): Promise<void> {
    const root = await list.closest('ion-content')?.getScrollElement();
    if (!this.isStopped) {
      this.observer = new IntersectionObserver((entries) => this.follow(entries), { root, rootMargin: margin });
      this.blocks.forEach(({ element }) => this.observer?.observe(element));
    }
  }

  stop(): void {
    this.isStopped = true;
    this.observer?.disconnect();
    cancelAnimationFrame(this.frame);
  }

  private follow(entries: IntersectionObserverEntry[]): void {
    const isLong = this.blocks.size * RowsInView.blockSize > RowsInView.fewRows;
    for (const { target, isIntersecting, boundingClientRect, rootBounds } of entries) {
      const block = this.blocks.get(target);
      // A page beneath another one has no size, and must be as it was when it comes back.
      if (!block || !rootBounds?.width) {
        continue;
      }
      this.waiting.delete(block);
      // What is being typed into a row must not go with it.
      if (!isIntersecting && target.contains(document.activeElement)) {
        continue;
      }
      if (isIntersecting !== block.isShown() && (isIntersecting || isLong)) {
        if (!isIntersecting) {
          block.drawnHeight.set(boundingClientRect.height);
        }
        this.waiting.set(block, isIntersecting);
      }
    }
    this.frame ||= requestAnimationFrame(() => this.changeNext());
  }

  /** What came into view last is where the participant is now. */
  private changeNext(): void {
    const changes = [...this.waiting];
    const appearing = changes.findLast(([, appears]) => appears);
    const leaving = changes.find(([, appears]) => !appears);
    for (const [block, appears] of [appearing, leaving].filter((change) => !!change)) {
      this.waiting.delete(block);
      block.isShown.set(appears);
    }
    this.frame = this.waiting.size ? requestAnimationFrame(() => this.changeNext()) : 0;
  }
}
