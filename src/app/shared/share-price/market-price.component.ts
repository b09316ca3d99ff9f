import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import type { Price } from '@app/base/types';
import { AmountComponent } from '../page/amount/amount.component';
import { IconComponent } from '../page/icon/icon.component';

/** A price that is listed in another currency than the participant's. */
export interface DualPrice extends Price {
  listedPrice?: Price | null;
}

/** The market price of a holding, with the listed one below it when that is in another currency. */
@Component({
  selector: 'tlm-market-price',
  imports: [AmountComponent, IconComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-icon
      [class.dual]="listedPrice()"
      [name]="
        listedPrice() ? 'assets/icons/price-alert-market-dual-currency.svg' : 'assets/icons/price-alert-market.svg'
      "
    />
    <div>
      <p [tlmAmount]="marketPrice()"></p>
      @if (listedPrice(); as price) {
        <p class="P3" [tlmAmount]="price"></p>
      }
    </div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: 8px;
    }
    tlm-icon {
      --icon-size: 20px;
      flex: none;
      color: var(--muted);
    }
    .dual {
      --icon-size: 28px;
    }
  `,
})
export class MarketPriceComponent {
  readonly marketPrice = input<DualPrice | null>();

  protected readonly listedPrice = computed(() => this.marketPrice()?.listedPrice ?? null);
}
