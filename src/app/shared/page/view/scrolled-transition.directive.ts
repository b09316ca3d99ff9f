import { DestroyRef, Directive, ElementRef, inject, input, OnInit, output } from '@angular/core';
import { DomController } from '@ionic/angular/dom-controller';
import { IonContent } from '@ionic/angular/ion-content';

/** Shrinks a large title while the content scrolls, until the small one in the header takes its place. */
@Directive({ selector: '[tlmScrolledTransition]' })
export class ScrolledTransitionDirective implements OnInit {
  readonly tlmScrolledTransition = input.required<Pick<IonContent, 'getScrollElement'>>();
  readonly targetEl = input.required<HTMLElement>();
  /** Size of the small title relative to the large one. */
  readonly targetScale = input(1);
  readonly tlmChangeVisibility = output<boolean>();

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dom = inject(DomController);
  private readonly destroyRef = inject(DestroyRef);
  private switchPosition?: number;
  private isHostShown = true;

  ngOnInit(): void {
    const target = this.targetEl();
    this.dom.write(() => {
      this.show(true);
      scale(target, this.targetScale());
    });
    void this.listen();
  }

  /** To the element itself: an event of the content would have the whole page checked at every step. */
  private async listen(): Promise<void> {
    const content = await this.tlmScrolledTransition().getScrollElement();
    const listener = new AbortController();
    if (!this.destroyRef.destroyed) {
      content.addEventListener('scroll', () => this.follow(content.scrollTop), { signal: listener.signal });
      this.destroyRef.onDestroy(() => listener.abort());
    }
  }

  private follow(position: number): void {
    this.switchPosition ??= Math.round(
      this.host.getBoundingClientRect().bottom - this.targetEl().getBoundingClientRect().bottom + position,
    );
    const switchPosition = this.switchPosition;
    const isHostShown = switchPosition === 0 || position < switchPosition;
    this.dom.write(() => {
      if (this.destroyRef.destroyed) {
        return;
      }
      if (isHostShown !== this.isHostShown) {
        this.show(isHostShown);
        this.tlmChangeVisibility.emit(isHostShown);
      }
      if (isHostShown) {
        const smallest = this.targetScale();
        const size = switchPosition === 0 ? 1 : (1 - position / switchPosition) * (1 - smallest) + smallest;
        scale(this.host, Math.min(1, Math.max(smallest, size)));
      }
    });
  }

  private show(isHostShown: boolean): void {
    this.isHostShown = isHostShown;
    this.host.style.visibility = isHostShown ? 'visible' : 'hidden';
    this.targetEl().style.visibility = isHostShown ? 'hidden' : 'visible';
  }
}

function scale(element: HTMLElement, size: number): void {
  const isRtl = getComputedStyle(element).direction === 'rtl';
  element.style.transformOrigin = isRtl ? 'right bottom' : 'left bottom';
  element.style.transform = `scale3d(${size}, ${size}, 1)`;
}
