/*
 * Shows one instrument of an election as a card: its name, plan and quantity on top, value and
 * dates in the middle, the market price in the footer. The parent hands in the instrument and the
 * plan name, and nothing flows back. The date rows adapt to the instrument: the vesting row
 * depends on a flag, while the last row is always there and switches both label and date.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ElectionInstrument } from '@app/store/tav-election/tav-election.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { MarketPriceComponent } from '@app/shared/share-price/market-price.component';

/** One position that vests: how much, worth what, and when. */
@Component({
  selector: 'tlm-election-instrument-widget',
  imports: [AmountComponent, FormattedPipe, MarketPriceComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let position = instrument();
    <tlm-widget-card>
      <div header class="head">
        <div class="names">
          <h2 class="T5">{{ position.name }}</h2>
          <p class="P2">{{ planName() }}</p>
        </div>
        @if (position.quantity; as quantity) {
          <div class="quantity">
            <p class="T5" [tlmAmount]="quantity.amount"></p>
            <p class="P3">{{ 'global.unit.GenericUnit_UNIT_MANY' | translate }}</p>
          </div>
        }
      </div>
      <p class="line">
        <span>{{ 'tavElections.label.EstimatedValue' | translate }}</span>
        <span [tlmAmount]="position.marketValue"></span>
      </p>
      @if (position.showVestingDate) {
        <p class="line">
          <span>{{ 'tavElections.label.EarliestVestingDate' | translate }}</span>
          <span>{{ position.earliestVestingDate | formatted }}</span>
        </p>
      }
      <p class="line">
        <span>{{ release().label | translate }}</span>
        <span>{{ release().date | formatted }}</span>
      </p>
      <div footer class="price">
        <div class="line">
          <span>{{ 'tavElections.label.GroupMarketPrice' | translate }}</span>
          <tlm-market-price [marketPrice]="position.marketPrice" />
        </div>
        @if (position.marketPrice?.date; as date) {
          <p class="P3">
            {{
              'tavElections.label.AsOfExchangeDate'
                | translate: { args: [date | formatted, position.stockMarket?.name ?? ''] }
            }}
          </p>
        }
      </div>
    </tlm-widget-card>
  `,
  styles: `
    :host {
      display: block;
      margin-block-end: 12px;
    }
    .head {
      display: flex;
      flex-wrap: wrap;
      gap: 4px 16px;
    }
    .names {
      flex: 1 1 8rem;
      min-width: 0;
      overflow-wrap: break-word;
    }
    .quantity {
      flex: none;
      margin-inline-start: auto;
      text-align: end;
    }
    .line {
      padding-block: 4px;
    }
    .price > .line {
      align-items: center;
    }
    .price > .P3 {
      text-align: end;
    }
  `,
})
export class ElectionInstrumentWidgetComponent {
  /**
   * Required, so the template reads it without a guard, but some of its members may be missing.
   * Without a quantity object the quantity block is left out; an object whose amount is 0 still
   * shows. The line with the exchange date needs a date on the market price, and a missing stock
   * market name becomes an empty string there.
   */
  readonly instrument = input.required<ElectionInstrument>();
  /**
   * Handed in separately because the list keeps one plan name beside its instruments and passes
   * the same one to each widget.
   */
  readonly planName = input<string | null>();

  /**
   * Label and date are chosen together so that they can't drift apart. A linked position shows the
   * date on which its match link lapses, another one its earliest release date.
   */
  protected readonly release = computed(() => {
    const { linkedPosition, earliestMatchLinkLapseDate, earliestReleaseDate } = this.instrument();
    return linkedPosition
      ? { label: 'tavElections.label.EarliestMatchLinkLapseDate', date: earliestMatchLinkLapseDate }
      : { label: 'tavElections.label.EarliestReleaseDate', date: earliestReleaseDate };
  });
}
