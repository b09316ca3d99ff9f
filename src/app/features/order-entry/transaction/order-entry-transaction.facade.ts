import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { FlowOrderEntryNext } from '@app/store/order-entry/order-entry-flow.state';
import { OrderEntrySelectTransaction } from '@app/store/order-entry/order-entry.actions';
import type { OrderEntryTransaction } from '@app/store/order-entry/order-entry.types';
import { TransactionListState } from '@app/store/order-entry/transaction-list.state';

const getViewState = createModelSelector({
  transactions: TransactionListState.getTransactions,
  messages: TransactionListState.getMessages,
  selectedTransaction: TransactionListState.getSelectedTransaction,
});

@Injectable({ providedIn: 'root' })
export class OrderEntryTransactionFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly isStepValid$ = this.store.select(TransactionListState.isTransactionStepValid);

  selectTransaction(transaction: OrderEntryTransaction): void {
    this.store.dispatch(new OrderEntrySelectTransaction(transaction));
  }

  submitStep(): void {
    this.loadingService.dispatch(new FlowOrderEntryNext(), { target: FLOW_MAIN_TARGET });
  }
}
