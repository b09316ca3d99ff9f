/*
 * Draws a card with the proceeds of an order as a heading row and its details as rows below, all
 * from one input.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { OrderProceeds } from '@app/store/order-entry/order-entry.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';

/** The cash that an order brings, with its parts. */
@Component({
  selector: 'tlm-estimated-generic-proceeds',
  imports: [AmountComponent, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-widget-card>
      <div header>
        <p class="parent">
          <span>{{ estimatedProceeds()?.name }}</span>
          @if ((estimatedProceeds()?.amount ?? null) !== null) {
            <span [tlmAmount]="estimatedProceeds()"></span>
          }
        </p>
        @for (detail of estimatedProceeds()?.details; track $index) {
          <p class="child">
            <span>{{ detail.name }}</span>
            <span [tlmAmount]="detail.value"></span>
          </p>
        }
      </div>
    </tlm-widget-card>
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    tlm-widget-card {
      --card-header-padding: 16px 20px;
    }
  `,
})
export class EstimatedGenericProceedsComponent {
  /**
   * The card is drawn even without a value, with an empty name. The amount is compared with null
   * and not tested for truth, so proceeds of 0 are still shown, while a null or undefined amount
   * leaves the name alone in its row.
   */
  readonly estimatedProceeds = input<OrderProceeds | null>();
}
