import { afterNextRender, DestroyRef, Directive, ElementRef, inject, InjectionToken, input } from '@angular/core';

export type CreateIntersectionObserver = (
  callback: IntersectionObserverCallback,
  options: IntersectionObserverInit,
) => Pick<IntersectionObserver, 'observe' | 'unobserve'>;

export const INTERSECTION_OBSERVER_PROVIDER = new InjectionToken<CreateIntersectionObserver>('Intersection observers', {
  providedIn: 'root',
  factory: () => (callback, options) => new IntersectionObserver(callback, options),
});

/** Sets classes on an element, as a rule a header or footer, while a marker is in view. */
@Directive({ selector: '[tlmVisibilityChange]' })
export class VisibilityChangeDirective {
  readonly intersectionRootElement = input<Element | null>();
  readonly intersectionRootMargin = input('0%');
  readonly intersectionThreshold = input(0);
  readonly intersectionElementToStyle = input<Element | ElementRef<Element> | null>();
  readonly intersectionElementToStyleSelector = input('');
  readonly intersectionToggleClasses = input<readonly string[]>([]);

  private readonly marker = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly createObserver = inject(INTERSECTION_OBSERVER_PROVIDER);

  constructor() {
    const destroyRef = inject(DestroyRef);
    afterNextRender(() => {
      const hasTarget = this.intersectionElementToStyle() || this.intersectionElementToStyleSelector();
      if (!this.intersectionToggleClasses().length || !hasTarget || destroyRef.destroyed) {
        return;
      }
      const observer = this.createObserver((entries) => this.toggle(entries), {
        root: this.intersectionRootElement() ?? null,
        rootMargin: this.intersectionRootMargin(),
        threshold: this.intersectionThreshold(),
      });
      observer.observe(this.marker);
      destroyRef.onDestroy(() => {
        observer.unobserve(this.marker);
        this.elementToStyle()?.classList.remove(...this.intersectionToggleClasses());
      });
    });
  }

  private toggle(entries: readonly Pick<IntersectionObserverEntry, 'isIntersecting'>[]): void {
    const classes = this.elementToStyle()?.classList;
    if (!classes) {
      return;
    }
    for (const { isIntersecting } of entries) {
      for (const name of this.intersectionToggleClasses()) {
        // A marker that was wholly in view and is reported again has begun to leave.
        classes.toggle(name, isIntersecting && !classes.contains(name));
      }
    }
  }

  private elementToStyle(): Element | null {
    const given = this.intersectionElementToStyle();
    if (given) {
      return given instanceof ElementRef ? given.nativeElement : given;
    }
    const selector = this.intersectionElementToStyleSelector();
    return selector ? document.querySelector(selector) : null;
  }
}
