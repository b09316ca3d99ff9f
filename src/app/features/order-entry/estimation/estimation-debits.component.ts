/*
 * Shows the total costs of an order, then the individual costs with their own details indented
 * beneath. It only displays its two inputs and adds nothing up, so the total and the parts agree
 * only as far as the parent's values do.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { Value } from '@app/base/types';
import type { OrderCost } from '@app/store/order-entry/order-entry.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';

/** What an order costs, as a sum and one by one. */
@Component({
  selector: 'tlm-estimation-debits',
  imports: [AmountComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <p class="parent">
      <span>{{ 'orderEntry.label.Debits' | translate }}</span>
      <span class="negative" [tlmAmount]="totalCosts()"></span>
    </p>
    @for (cost of costsBreakdown(); track $index) {
      <p class="parent cost">
        <span><span class="arrow" aria-hidden="true">↳</span> {{ cost.name }}</span>
        @if ((cost.amount ?? null) !== null || cost.details?.length) {
          <span [tlmAmount]="cost"></span>
        } @else {
          <span class="unavailable">{{ 'orderEntry.label.Unavailable' | translate }}</span>
        }
      </p>
      @for (detail of cost.details; track $index) {
        <p class="child">
          <span>{{ detail.name }}</span>
          <span [tlmAmount]="detail"></span>
        </p>
      }
    }
  `,
  styleUrl: './estimation-rows.css',
  styles: `
    .parent.cost {
      margin-block-start: 4px;
      font-size: 0.875rem;
      line-height: 1.25rem;
      font-weight: 500;
    }
    .arrow {
      color: var(--muted);
    }
    .child {
      padding-inline-start: 20px;
    }
  `,
})
export class EstimationDebitsComponent {
  readonly totalCosts = input<Value | null>();
  /**
   * A cost counts as unavailable only if it has neither an amount nor details. An amount of 0 is
   * shown as a figure, an amount of null with two details still goes to the amount display, and
   * null with an empty list gives the unavailable text.
   */
  readonly costsBreakdown = input<readonly OrderCost[] | null>();
}
