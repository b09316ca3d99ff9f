/*
 * Shows the net cash proceeds of an order in the payout currency, with the exchange rate and the
 * exchange costs beneath. The whole card depends on the net proceeds: without them neither line
 * appears, even if a rate is given.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { Currency } from '@app/base/types';
import type { ForeignExchangeSummary } from '@app/store/order-entry/order-entry.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';

/** The cash of an order in the currency in which it is paid out. */
@Component({
  selector: 'tlm-estimated-fx-net-proceeds',
  imports: [AmountComponent, InnerHTMLDirective, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (foreignExchangeSummary()?.netCashProceeds; as proceeds) {
      <tlm-widget-card>
        <div header>
          <p class="parent">
            <span
              [tlmInnerHTML]="
                'transactions.label.TransactionAttribute_NET_PROCEEDS_IN_CURRENCY' | translate: { args: [currency()] }
              "
            ></span>
            <span [tlmAmount]="proceeds.value"></span>
          </p>
          @for (line of lines(); track $index) {
            <p class="child">
              <span>{{ line.name }}</span>
              <span [tlmAmount]="line.value"></span>
            </p>
          }
        </div>
      </tlm-widget-card>
    }
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    tlm-widget-card {
      --card-header-padding: 16px 20px;
    }
  `,
})
export class EstimatedFxNetProceedsComponent {
  readonly foreignExchangeSummary = input<ForeignExchangeSummary | null>();

  /**
   * An empty symbol counts as missing, which is why this uses || and not ??. A unit with symbol ''
   * and code 'CHF' gives 'CHF', one with symbol '$' gives '$', and no unit gives an empty string
   * for the label.
   */
  protected readonly currency = computed(() => {
    const unit = this.foreignExchangeSummary()?.netCashProceeds?.value?.unit as Currency | null | undefined;
    return unit?.symbol || unit?.code || '';
  });

  /**
   * The empty object keeps the destructuring from throwing when there is no summary. Rate comes
   * before costs, and a missing one is left out, so no blank row is drawn.
   */
  protected readonly lines = computed(() => {
    const { exchangeRate, exchangeCosts } = this.foreignExchangeSummary() ?? {};
    return [exchangeRate, exchangeCosts].filter((line) => line != null);
  });
}
