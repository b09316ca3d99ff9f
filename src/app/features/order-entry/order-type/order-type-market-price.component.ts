/*
 * Shows the vehicle name, the time of the price with the stock market, and the market price itself
 * in a small card. Everything comes from one group, and without a group or a vehicle in it nothing
 * is rendered. A missing stock market name becomes an empty text in the translated line.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { OrderEntryGroup } from '@app/store/order-entry/order-entry.types';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { MarketPriceComponent } from '@app/shared/share-price/market-price.component';

/** What a share costs at the market now. */
@Component({
  selector: 'tlm-order-type-market-price',
  imports: [FormattedPipe, InnerHTMLDirective, MarketPriceComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (tradeGroup(); as group) {
      @if (group.vehicle) {
        <div class="card">
          <h2 class="T5">{{ group.vehicle }} {{ 'orderEntry.title.MarketPrice' | translate }}</h2>
          <p
            class="P2"
            [tlmInnerHTML]="
              'orderEntry.title.AsOf'
                | translate: { args: [group.currentPrice?.date | formatted, group.stockMarket?.name ?? ''] }
            "
          ></p>
          <tlm-market-price [marketPrice]="marketPrice()" />
        </div>
      }
    }
  `,
  styles: `
    .card {
      margin-block-end: 16px;
      padding: 16px 20px;
    }
    tlm-market-price {
      margin-block-start: 8px;
    }
  `,
})
export class OrderTypeMarketPriceComponent {
  readonly tradeGroup = input<OrderEntryGroup | null>();

  /**
   * Follows the same preference as TradeGroupComponent: with an instrument price of 52 and a group
   * price of 50 it gives 52, and without an instrument price it gives 50. With no group the result
   * is undefined.
   */
  protected readonly marketPrice = computed(
    () => this.tradeGroup()?.marketInstrument?.currentPrice ?? this.tradeGroup()?.currentPrice,
  );
}
