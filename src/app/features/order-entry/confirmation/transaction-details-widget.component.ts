/*
 * Lists the reference of an order and the details of its summary as label and value pairs. The
 * summary comes from the parent and the component changes nothing in it. Detail labels are
 * translation keys, whereas the reference is printed as it is.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { OrderEntrySummary } from '@app/store/order-entry/order-entry.types';
import { AmountComponent } from '@app/shared/page/amount/amount.component';

/** The number of a submitted order, by which the participant can ask for it, and what it was about. */
@Component({
  selector: 'tlm-transaction-details-widget',
  imports: [AmountComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (summary(); as summary) {
      <dl>
        <div class="line">
          <dt>{{ 'transactions.label.ConfirmationNumber' | translate }}</dt>
          <dd class="T5">{{ summary.orderReference }}</dd>
        </div>
        @for (detail of summary.details; track $index) {
          <div class="line">
            <dt>{{ detail.label | translate }}</dt>
            <dd [tlmAmount]="detail.value"></dd>
          </div>
        }
      </dl>
    }
  `,
  styles: `
    dl {
      margin-block: 28px;
      border-block: 0.5px solid rgba(255, 255, 255, 0.24);
      font-size: 0.9375rem;
      --line-label: var(--on-dark-muted);
    }
    .line {
      padding-block: 12px;
    }
    .line + .line {
      border-block-start: 0.5px solid rgba(255, 255, 255, 0.16);
    }
    dd {
      margin: 0;
    }
  `,
})
export class TransactionDetailsWidgetComponent {
  /**
   * Null or undefined renders nothing at all, not even the borders of the list, so a parent can
   * bind it before the details have arrived. A summary without details still shows the reference.
   */
  readonly summary = input<OrderEntrySummary | null>();
}
