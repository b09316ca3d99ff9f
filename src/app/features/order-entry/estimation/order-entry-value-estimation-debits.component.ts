/*
 * Lays out the summary of an order response as a card: gross value in the header, costs in the
 * middle, net value in the footer. The data arrives through one input and is handed on to the
 * amount and debits components without any calculation here. Without a summary the whole card is
 * left out, while a missing gross or net value costs just its own row.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ServerMessage } from '@app/base/types';
import type { OrderEntryResponse } from '@app/store/order-entry/order-entry.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { EstimationDebitsComponent } from './estimation-debits.component';

/** From the gross value of an order over its costs to the net value. */
@Component({
  selector: 'tlm-order-entry-value-estimation-debits',
  imports: [AmountComponent, EstimationDebitsComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (orderDetailsData()?.summary; as summary) {
      <tlm-widget-card>
        @if (summary.grossValue; as grossValue) {
          <p header class="parent">
            <span>{{ 'orderEntry.label.GrossValue' | translate }}</span>
            <span [tlmAmount]="grossValue"></span>
          </p>
        }
        <tlm-estimation-debits [totalCosts]="summary.totalCosts" [costsBreakdown]="summary.costs" />
        @if (summary.netValue; as netValue) {
          <p footer class="parent sum">
            <span>{{ 'orderEntry.label.NetValue' | translate }}</span>
            <span [class.negative]="netValue.amount < 0" [tlmAmount]="netValue"></span>
          </p>
        }
      </tlm-widget-card>
    }
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    .sum {
      font-size: 1rem;
      line-height: 1.5rem;
    }
  `,
})
export class OrderEntryValueEstimationDebitsComponent {
  /**
   * The net value is tested as an object, not by its number, so an amount of 0 still gets its row.
   * The negative class needs an amount below zero: -12.5 gets it, 0 does not.
   */
  readonly orderDetailsData = input<OrderEntryResponse | null>();
  /** The page around the card shows them. */
  readonly costLevelMessages = input<readonly ServerMessage[] | null>();
}
