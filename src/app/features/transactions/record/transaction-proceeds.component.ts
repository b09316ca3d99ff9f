/*
 * Shows the quantity ordered and the proceeds in a card, and opens the tables behind them in a
 * modal. The state of the transaction passes through a selector and a facade into one signal that
 * feeds the whole template. A button appears for a table only if it has rows, and the footer only
 * if there is at least one button: no allocations and three market responses give a footer with
 * one button.
 */
import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { createSelector, Store } from '@ngxs/store';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { ModalService } from '@app/interaction/modal/modal.service';
import { TransactionDetailsState } from '@app/store/transaction-details/transaction-details.state';
import { AmountComponent } from '@app/shared/page/amount/amount.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';
import { WidgetCardComponent } from '@app/shared/page/cards/widget-card.component';

/**
 * Narrows the state to the four fields this card draws. NGXS memoizes the result, so a new object
 * is made only when the state of the transaction details has changed. The names and descriptions
 * in cashProceeds are printed as they are, without the translate pipe, and so must arrive as
 * finished text.
 */
const getViewState = createSelector(
  [TransactionDetailsState.getState],
  ({ transaction, cashProceeds, allocationDetails, orderResponses }) => ({
    transaction,
    cashProceeds,
    allocationDetails,
    orderResponses,
  }),
);

@Injectable({ providedIn: 'root' })
export class TransactionProceedsFacade {
  readonly viewState$ = inject(Store).select(getViewState);
}

/** How much was ordered and what it brought, with the tables behind the figures. */
@Component({
  selector: 'tlm-transaction-proceeds',
  imports: [AmountComponent, ButtonComponent, TranslatePipe, WidgetCardComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    <tlm-widget-card>
      <div class="line">
        <span>{{ 'transactions.label.OrderQuantity' | translate }}</span>
        <span [tlmAmount]="view.transaction?.quantity"></span>
      </div>
      @for (line of view.cashProceeds; track $index) {
        <div class="line">
          <span>{{ line.name }}</span>
          <span [tlmAmount]="line.value"></span>
        </div>
        @if (line.description; as description) {
          <p class="P2">{{ description }}</p>
        }
      }
      @if (view.allocationDetails?.length || view.orderResponses?.length) {
        <div footer>
          @if (view.allocationDetails?.length) {
            <tlm-button
              kind="worker"
              size="small"
              (tlmClick)="openTable('transactions.title.Allocations', view.allocationDetails)"
              >{{ 'transactions.title.Allocations' | translate }}</tlm-button
            >
          }
          @if (view.orderResponses?.length) {
            <tlm-button
              kind="worker"
              size="small"
              (tlmClick)="openTable('transactions.title.MarketOrderResponses', view.orderResponses)"
              >{{ 'transactions.title.MarketOrderResponses' | translate }}</tlm-button
            >
          }
        </div>
      }
    </tlm-widget-card>
  `,
  styles: `
    .line {
      line-height: 1.75rem;
    }
    [footer] {
      display: flex;
      flex-wrap: wrap;
      column-gap: 24px;
    }
  `,
})
export class TransactionProceedsComponent {
  private readonly modalService = inject(ModalService);

  /**
   * Needs a value at the moment of subscribing, or toSignal throws; a store selection gives its
   * current one at once. This lets the template use the view without checking for undefined.
   */
  protected readonly viewState = toSignal(inject(TransactionProceedsFacade).viewState$, { requireSync: true });

  /**
   * The template calls this only for lists with rows; the wider type follows the fields of the
   * state, which may be empty or missing.
   */
  protected openTable(title: string, tableViewItems: readonly TableViewItem[] | null | undefined): void {
    // Nothing here depends on how the modal is closed, so its result is dropped on purpose with
    // void. The title is handed over as a translation key, the same one that labels the button.
    void this.modalService.openModalPage({
      page: 'AllocationsAndOrderResponseDetails',
      mode: 'card',
      componentProps: { tableViewItems, title },
    });
  }
}
