/*
 * Shows the facts of an order's entry and, if it can be cancelled, a section with a note and a
 * button. Date, footnote and section depend on separate fields, so each can be missing without
 * affecting the others. The click is only passed on; the cancelling itself is up to the host.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { TransactionDetails } from '@app/store/transaction-details/transaction-details.types';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { InnerHTMLDirective } from '@app/shared/page/html/inner-html.directive';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** When the order was placed and with whom, and the way to cancel it. */
@Component({
  selector: 'tlm-transaction-details',
  imports: [ButtonComponent, FormattedPipe, InnerHTMLDirective, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let order = transaction();
    @if (order.orderEntryDate; as date) {
      <p class="P2">{{ 'transactions.label.OrderCreatedOn' | translate: { args: [date | formatted] } }}</p>
    }
    @if (order.financialInstitution?.footnote; as footnote) {
      <p class="P3" [tlmInnerHTML]="footnote | translate"></p>
    }
    @if (order.cancellable) {
      <section>
        <h2 class="T5">{{ 'transactions.title.CancellationNoteTitle' | translate }}</h2>
        <p class="V2">{{ 'transactions.text.CancellationNoteText' | translate }}</p>
        <tlm-button kind="manager" size="small" (tlmClick)="tlmCancelClick.emit()">{{
          'transactions.button.CancelTransaction' | translate
        }}</tlm-button>
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .P3 {
      margin-block-start: 8px;
    }
    section {
      margin-block-start: 24px;
    }
    .V2 {
      color: var(--muted);
    }
  `,
})
export class TransactionDetailsComponent {
  /**
   * Required, so a template that uses the component without it doesn't compile.
   */
  readonly transaction = input.required<TransactionDetails>();
  /**
   * Sends no value, as the host supplied the transaction itself. It can't fire for an order that
   * isn't cancellable, because the button isn't drawn then.
   */
  readonly tlmCancelClick = output<void>();
}
