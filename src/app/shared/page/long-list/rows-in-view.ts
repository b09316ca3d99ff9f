import { ApplicationRef, inject, Injectable } from '@angular/core';
import { nextPaint } from '@app/base/helpers';
import type { ListPart } from './list-part';

/** Brings the rows of one long list in and out, a few in each frame, so that scrolling never has to wait. */
@Injectable()
export class RowsInView {
  /** A list of so many rows is left alone. */
  static readonly fewRows = 100;
  /** So many rows of a longer list are there from the start; they fill a screen. */
  private static readonly firstRows = 20;

  private readonly application = inject(ApplicationRef);
  private readonly parts = new Map<Element, ListPart>();
  /** Parts that have to appear or disappear, the latest last. */
  private readonly waiting = new Map<ListPart, boolean>();
  /** One for each margin. */
  private readonly observers = new Map<number, IntersectionObserver>();
  private isWatching = false;
  private root?: HTMLElement;
  private isChangePlanned = false;
  private isStopped = false;

  add(part: ListPart): void {
    const isFirstScreen = !this.isWatching && part.firstRow() < RowsInView.firstRows;
    part.isShown.set(part.items().length <= RowsInView.fewRows || isFirstScreen);
    this.parts.set(part.element, part);
    this.observe(part);
  }

  remove(part: ListPart): void {
    this.parts.delete(part.element);
    this.waiting.delete(part);
    this.observers.get(part.margin)?.unobserve(part.element);
  }

  async start(list: HTMLElement): Promise<void> {
    const root = await list.closest('ion-content')?.getScrollElement();
    if (!this.isStopped) {
      this.root = root;
      this.isWatching = true;
      this.parts.forEach((part) => this.observe(part));
    }
  }

  stop(): void {
    this.isStopped = true;
    this.observers.forEach((observer) => observer.disconnect());
  }

  private observe({ element, margin }: ListPart): void {
    if (!this.isWatching) {
      return;
    }
    let observer = this.observers.get(margin);
    if (!observer) {
      const options = { root: this.root, rootMargin: `${margin}px 0px` };
      observer = new IntersectionObserver((entries) => this.follow(entries), options);
      this.observers.set(margin, observer);
    }
    observer.observe(element);
  }

  private follow(entries: IntersectionObserverEntry[]): void {
    for (const { target, isIntersecting, boundingClientRect, rootBounds } of entries) {
      const part = this.parts.get(target);
      // A page beneath another one has no size, and must be as it was when it comes back.
      if (!part || !rootBounds?.width) {
        continue;
      }
      this.waiting.delete(part);
      // What is being typed into a row must not go with it.
      if (!isIntersecting && target.contains(document.activeElement)) {
        continue;
      }
      if (isIntersecting !== part.isShown() && (isIntersecting || part.items().length > RowsInView.fewRows)) {
        if (!isIntersecting) {
          part.drawnHeight.set(boundingClientRect.height);
        }
        this.waiting.set(part, isIntersecting);
      }
    }
    this.planChange();
  }

  /** Rows are built between two frames: within one, building and drawing them would add up to one long wait. */
  private planChange(): void {
    if (this.waiting.size && !this.isChangePlanned) {
      this.isChangePlanned = true;
      void nextPaint().then(() => this.changeNext());
    }
  }

  /** What came into view last is where the participant is now. */
  private changeNext(): void {
    this.isChangePlanned = false;
    if (this.isStopped) {
      return;
    }
    const changes = [...this.waiting];
    const appearing = changes.findLast(([, appears]) => appears);
    const leaving = changes.find(([, appears]) => !appears);
    for (const [part, appears] of [appearing, leaving].filter((change) => !!change)) {
      this.waiting.delete(part);
      part.isShown.set(appears);
    }
    this.planChange();
    this.application.tick();
  }
}
