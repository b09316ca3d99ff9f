import { CdkVirtualScrollable, VIRTUAL_SCROLLABLE } from '@angular/cdk/scrolling';
import { Directive, ElementRef, inject } from '@angular/core';

/** Knows the element that scrolls a page. */
export abstract class ScrollingPage {
  abstract readonly scrollableElement: () => HTMLElement | undefined;
}

/** Makes a viewport scroll with the page around it in place of an area of its own. */
@Directive({
  selector: '[tlmVirtualScrollingElement]',
  providers: [{ provide: VIRTUAL_SCROLLABLE, useExisting: VirtualScrollingElementDirective }],
})
export class VirtualScrollingElementDirective extends CdkVirtualScrollable {
  constructor() {
    super();
    const element = inject(ScrollingPage).scrollableElement();
    if (element) {
      this.elementRef = new ElementRef(element);
      this._scrollElement = element;
    }
  }

  /** Where the page's content would have this side if it were not scrolled. */
  override measureBoundingClientRectWithScrollOffset(from: 'left' | 'top' | 'right' | 'bottom'): number {
    return this.elementRef.nativeElement.getBoundingClientRect()[from] - this.measureScrollOffset(from);
  }
}
