import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { DatedPrice } from '@app/base/types';
import type { Appreciation } from '@app/store/share-price/appreciation';
import type { StockMarket } from '@app/store/share-price/share-price';
import { AmountComponent } from '../page/amount/amount.component';
import { IconComponent } from '../page/icon/icon.component';
import { FormattedPipe } from '../page/pipes/formatted.pipe';
import { trendOf } from './trend';

const trendIcons = {
  positive: 'arrow-up-circle-outline',
  negative: 'arrow-down-circle-outline',
  zero: 'remove-circle-outline',
};

/** A price with its time, its market and its change. */
@Component({
  selector: 'tlm-share-price',
  imports: [AmountComponent, FormattedPipe, IconComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (loading()) {
      <div class="skeleton price-bar"></div>
      <div class="skeleton source-bar"></div>
      <div class="skeleton trend-bar"></div>
    } @else {
      <div class="price">
        <span class="T3" [tlmAmount]="price()"></span>
        @if (isClosed()) {
          <span class="closed P3">{{ 'sharePrice.label.Closed' | translate }}</span>
        }
      </div>
      <div class="P2">
        {{ price()?.date | formatted }}
        @if (stockMarket(); as market) {
          • {{ market.name }}
        }
      </div>
      @if (appreciation(); as change) {
        <div class="trend" [class]="trend()">
          <tlm-icon [name]="icon()" />
          <span
            ><bdi>{{ change | formatted: { signed: true } }}%</bdi>
            {{
              (change.description ?? '') && (change.description ?? '' | translate: { args: [change.date | formatted] })
            }}</span
          >
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: block;
      min-height: 72px;
    }
    .price {
      --amount-room: 100cqi;
      container-type: inline-size;
      display: flex;
      flex-wrap: wrap;
      align-items: center;
      column-gap: 8px;
    }
    .closed {
      padding: 1px 6px;
      border-radius: 6px;
      background: color-mix(in srgb, var(--ink) 6%, transparent);
    }
    .trend {
      display: flex;
      align-items: flex-start;
      gap: 6px;
      font-size: 0.875rem;
      line-height: 1.25rem;
      font-weight: 600;
    }
    .trend tlm-icon {
      --icon-size: 18px;
      margin-block-start: calc((1.25rem - 1em) / 2);
    }
    .positive {
      color: var(--trend-up);
    }
    .negative {
      color: var(--trend-down);
    }
    .zero {
      color: var(--trend-flat);
    }
    .price-bar {
      width: 40%;
      height: 20px;
      margin-block: 4px 8px;
    }
    .source-bar {
      width: 90%;
      height: 12px;
      margin-block-end: 8px;
    }
    .trend-bar {
      width: 60%;
      height: 12px;
    }
  `,
})
export class SharePriceComponent {
  readonly price = input<DatedPrice | null>();
  readonly appreciation = input<Appreciation | null>();
  readonly stockMarket = input<StockMarket | null>();
  readonly loading = input(false);

  protected readonly isClosed = computed(() => !!this.stockMarket() && !this.stockMarket()?.open);
  protected readonly trend = computed(() => trendOf(this.appreciation()?.amount ?? 0));
  protected readonly icon = computed(() => trendIcons[this.trend()]);
}
