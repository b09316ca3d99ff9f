/*
 * Shows a price series as a curve and lets a finger that is held on it read off single prices. The
 * drawing is computed from the inputs, the measured size and whether a price is being read, and
 * there is none until the host has been measured after the first render. A touch starts a timer,
 * and when that runs out `trackedIndex` is set; moves shift it, and the end of the touch clears
 * it. Colour, labels and mark all follow from that one signal.
 */
import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { getTapShield } from '@app/interaction/taps/tap-shield';
import type { ChartPoint, SharePriceSeries } from '@app/store/share-price/share-price';
import { AnimationDirective } from '../page/animations/animation.directive';
import { IconComponent } from '../page/icon/icon.component';
import { drawChart, nearestPoint, type ChartSize } from './chart-drawing';
import { trendOf } from './trend';

/**
 * Milliseconds that a finger has to stay down before reading starts, so that a tap or a swipe does
 * not set it off.
 */
const HOLD_TIME = 200;
/**
 * Counts across all charts, because an id has to be unique in the whole document and not just in
 * its component.
 */
let lastNumber = 0;

/** The prices of one time range as a curve in the colour of its trend. A finger held on it reads off single prices. */
@Component({
  selector: 'tlm-share-price-chart',
  imports: [AnimationDirective, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './share-price-chart.component.html',
  styleUrl: './share-price-chart.component.css',
  host: { '[class.trackable]': 'trackingEnabled()' },
})
export class SharePriceChartComponent {
  readonly series = input<Partial<SharePriceSeries> | null>();
  readonly loading = input(false);
  readonly trackingEnabled = input(false);
  readonly showDataLabels = input(false);
  /** Always reported before the point. */
  readonly tlmTrackingModeChange = output<boolean>();
  readonly tlmTrackingPointChange = output<ChartPoint | null>();

  protected readonly gradientId = `tlm-share-price-chart-${lastNumber++}`;
  /**
   * A single price makes no curve and counts as no data. While loading, the placeholder also takes
   * the place of a series that is already there.
   */
  protected readonly face = computed(() => {
    const points = this.series()?.dataPoints;
    if (!points || this.loading()) {
      return 'placeholder';
    }
    return points.length > 1 ? 'chart' : 'no-data';
  });
  protected readonly drawing = computed(() =>
    drawChart(this.series() ?? {}, this.size(), {
      trackingEnabled: this.trackingEnabled(),
      showDataLabels: this.showDataLabels(),
      isTracking: this.isTracking(),
    }),
  );
  protected readonly colour = computed(() => (this.isTracking() ? 'tracking' : trendOf(this.drawing()?.trend ?? 0)));
  /** Where the finger is on the curve. */
  protected readonly mark = computed(() => {
    // Compared with null because 0 is a valid index. If a new series is shorter than the index,
    // there is no position and so no mark.
    const index = this.trackedIndex();
    return index === null ? undefined : this.drawing()?.positions[index];
  });

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly size = signal<ChartSize>({ width: 0, height: 0 });
  private readonly trackedIndex = signal<number | null>(null);
  private readonly isTracking = computed(() => this.trackedIndex() !== null);
  private hold?: ReturnType<typeof setTimeout>;

  constructor() {
    const destroyRef = inject(DestroyRef);
    // The host can be measured only once it is rendered. `trackingEnabled` is read a single time
    // for the listeners, so it has to be set before the first render for touches to work.
    afterNextRender(() => {
      const observer = new ResizeObserver(() => this.updateSize());
      observer.observe(this.host);
      // The observer reports later, so the first size is taken right away.
      this.updateSize();
      const touches = this.trackingEnabled() ? this.setupTouchEvents() : null;
      // The shield is not part of this component, so its listeners would not go away with the
      // host. A timer left running would still report a price after the chart is gone.
      destroyRef.onDestroy(() => {
        observer.disconnect();
        touches?.abort();
        clearTimeout(this.hold);
      });
    });
  }

  private updateSize(): void {
    const { clientWidth: width, clientHeight: height } = this.host;
    const size = this.size();
    // A new object counts as a change of the signal even with equal numbers, so without this check
    // every call would redraw. The text scale is read again only when the size changes.
    if (width !== size.width || height !== size.height) {
      // A root font of 20 pixels gives 20 / 16 = 1.25; a size that cannot be parsed gives NaN and
      // falls back to 1.
      const textScale = parseFloat(getComputedStyle(document.documentElement).fontSize) / 16 || 1;
      this.size.set({ width, height, textScale });
    }
  }

  private setupTouchEvents(): AbortController {
    const listeners = new AbortController();
    const { signal } = listeners;
    // Right after a tap, such as on a time range, the shield gets the whole touch. Reading prices presses nothing.
    for (const surface of [this.host, getTapShield()]) {
      surface?.addEventListener('touchstart', (event) => this.startHold(event), { signal, passive: true });
      // Not passive, because a page that scrolls would take the touch away from the chart.
      surface?.addEventListener('touchmove', (event) => this.updateTrackingMode(event), { signal, passive: false });
      surface?.addEventListener('touchend', () => this.endTouch(), { signal });
      surface?.addEventListener('touchcancel', () => this.endTouch(), { signal });
    }
    return listeners;
  }

  /**
   * The place is checked now and not when the timer runs out, since `currentTarget` is set only
   * while the event is handled. Reading therefore starts at the price where the finger came down.
   * A second finger restarts the wait.
   */
  private startHold(event: TouchEvent): void {
    clearTimeout(this.hold);
    const index = this.indexAt(event);
    if (this.series()?.timeRange && index !== null && this.isUnderFinger(event)) {
      this.hold = setTimeout(() => this.setTrackingMode(index), HOLD_TIME);
    }
  }

  private isUnderFinger({ currentTarget, touches }: TouchEvent): boolean {
    // The list starts with the topmost element, which is the shield when it gets the touch, so the
    // second one lies beneath it. If that is outside the chart, or there is none, the touch is not
    // for this chart.
    const beneathShield = () => document.elementsFromPoint(touches[0].clientX, touches[0].clientY)[1] ?? null;
    return currentTarget === this.host || this.host.contains(beneathShield());
  }

  private updateTrackingMode(event: TouchEvent): void {
    if (!this.isTracking()) {
      return;
    }
    // Once the browser has begun to scroll, its moves can no longer be cancelled.
    if (event.cancelable) {
      event.preventDefault();
    }
    const index = this.indexAt(event);
    // Moves that stay nearest to the same price are not reported again.
    if (index !== null && index !== this.trackedIndex()) {
      this.trackedIndex.set(index);
      this.tlmTrackingPointChange.emit(this.pointAt(index));
    }
  }

  /**
   * A touch that ends within the hold time only stops the timer and reports nothing. While
   * reading, lifting one of several fingers is enough to end it.
   */
  private endTouch(): void {
    clearTimeout(this.hold);
    if (this.isTracking()) {
      this.setTrackingMode(null);
    }
  }

  private setTrackingMode(index: number | null): void {
    this.trackedIndex.set(index);
    this.tlmTrackingModeChange.emit(index !== null);
    this.tlmTrackingPointChange.emit(index === null ? null : this.pointAt(index));
  }

  private pointAt(index: number): ChartPoint | null {
    return this.series()?.dataPoints?.[index] ?? null;
  }

  private indexAt({ touches }: TouchEvent): number | null {
    // Touches count from the left of the window and positions from the left of the host: a finger
    // at 150 on a host that starts at 20 reads at 130. Only the first finger counts.
    const drawing = this.face() === 'chart' ? this.drawing() : null;
    return drawing && touches.length
      ? nearestPoint(drawing, touches[0].clientX - this.host.getBoundingClientRect().left)
      : null;
  }
}
