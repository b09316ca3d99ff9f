import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ToTimeless } from '@app/base/formatting';
import type { TransactionEntry } from '@app/store/transactions/transaction-entry';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';
import { TransactionStatusComponent } from './transaction-status.component';

/** An open transaction as a card, below whatever the server has to say about it. */
@Component({
  selector: 'tlm-transaction-widget',
  imports: [
    AmountComponent,
    FormattedPipe,
    StaticBannersComponent,
    TransactionStatusComponent,
    TranslatePipe,
    WidgetCardComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let entry = transaction();
    <tlm-static-banners [messages]="entry.messages?.entries" />
    <tlm-widget-card buttonArea="full" (tlmClick)="tlmClick.emit(entry)">
      <div header>
        <h3 class="T5">{{ entry.transactionType?.name }}</h3>
        <p class="P2">{{ entry.instrument }}</p>
      </div>
      @for (detail of entry.details; track $index) {
        <div class="line">
          <span>{{ detail.label | translate }}</span>
          <span [tlmAmount]="detail.value"></span>
        </div>
      }
      <div footer class="status-line">
        <tlm-transaction-status [status]="entry.status" [text]="entry.orderStatus" />
        <span class="date">{{ orderEntryDate() | formatted }}</span>
      </div>
    </tlm-widget-card>
  `,
  styles: `
    :host {
      display: block;
    }
    .line {
      line-height: 1.75rem;
    }
    .status-line {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      column-gap: 16px;
    }
    .date {
      margin-inline-start: auto;
      color: var(--muted);
    }
  `,
})
export class TransactionWidgetComponent {
  readonly transaction = input.required<TransactionEntry>();
  readonly tlmClick = output<TransactionEntry>();

  protected readonly orderEntryDate = computed(() => {
    const { orderEntryDate } = this.transaction();
    return orderEntryDate && ToTimeless(orderEntryDate);
  });
}
