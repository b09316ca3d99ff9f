import { inject, Injectable } from '@angular/core';
import { createSelector, Store, type ActionType } from '@ngxs/store';
import { getLastActionedAlert } from '@app/server/actions/alert.actions';
import { ExceptionClearAll } from '@app/server/errors/exception.actions';
import {
  BankAccountsStartBrokerageAccountEntry,
  BankAccountsStartCashAccountEntry,
} from '@app/store/bank-accounts/bank-accounts.actions';
import { LoadingService } from '@app/store/loading/loading.service';
import { OrderCancellationRequestOrderCancellationDetails } from '@app/store/order-cancellation/order-cancellation.actions';
import {
  TransactionDetailsCancelTransfer,
  TransactionDetailsConfirmAccountSelection,
  TransactionDetailsFetchTransactionDetails,
  TransactionDetailsRetryDistribution,
  TransactionDetailsSelectHistory,
  TransactionDetailsShowCancelTransferAlert,
} from '@app/store/transaction-details/transaction-details.actions';
import { TransactionDetailsSelectors } from '@app/store/transaction-details/transaction-details.selectors';
import { TransactionDetailsState } from '@app/store/transaction-details/transaction-details.state';
import type { DistributionType, PendingDistribution } from '@app/store/transaction-details/transaction-details.types';
import { TransactionsStartOrderCancellation } from '@app/store/transactions/transactions.actions';

const getViewState = createSelector(
  [
    TransactionDetailsState.getState,
    TransactionDetailsSelectors.getLatestTransferAndPaymentHistory,
    TransactionDetailsSelectors.getHistoryHelpLabel,
    TransactionDetailsSelectors.getIsTransferHistoryAvailable,
    TransactionDetailsSelectors.getLatestPaymentHistoryType,
  ],
  (state, transferAndPaymentHistory, historyHelpLabel, isTransferHistoryAvailable, latestPaymentHistoryType) => ({
    transaction: state.transaction,
    pageLoading: state.isLoading,
    pageLoadingFailed: state.failed,
    pendingDistribution: state.pendingDistribution,
    transactionDocumentGroups: state.transactionDocumentGroups,
    summaryInfoDetails: state.summaryInfoDetails,
    transferAndPaymentHistory,
    historyHelpLabel,
    isTransferHistoryAvailable,
    latestPaymentHistoryType,
  }),
);

/** One transaction and what the participant can still do about it. */
@Injectable({ providedIn: 'root' })
export class TransactionRecordFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly lastAlert$ = this.store.select(getLastActionedAlert);

  getTransactionDetails(id: string): void {
    this.store.dispatch([new ExceptionClearAll(), new TransactionDetailsFetchTransactionDetails(id)]);
  }

  cancelOrder(id: string): void {
    this.run(new TransactionsStartOrderCancellation(id), OrderCancellationRequestOrderCancellationDetails);
  }

  startChangeAccount(accountId?: string | null): void {
    this.run(new BankAccountsStartCashAccountEntry(accountId ?? null), BankAccountsStartCashAccountEntry);
  }

  changeBrokerAccount(accountId?: string | null): void {
    this.run(new BankAccountsStartBrokerageAccountEntry(accountId ?? null), BankAccountsStartBrokerageAccountEntry);
  }

  retryDistribution(accountId: string | null | undefined, transactionId: string, type: DistributionType): void {
    this.run(
      new TransactionDetailsRetryDistribution(accountId, transactionId, type),
      TransactionDetailsRetryDistribution,
    );
  }

  selectAccountAlert(message: string, pendingDistribution: PendingDistribution, accountId: string): void {
    this.store.dispatch(new TransactionDetailsConfirmAccountSelection(pendingDistribution, accountId, message));
  }

  setSelectedHistory(type: DistributionType): void {
    this.store.dispatch(new TransactionDetailsSelectHistory(type));
  }

  cancelTransactionAlert(pendingDistribution: PendingDistribution): void {
    this.store.dispatch(new TransactionDetailsShowCancelTransferAlert(pendingDistribution));
  }

  cancelTransfer(transactionId: string): void {
    this.run(new TransactionDetailsCancelTransfer(transactionId), TransactionDetailsCancelTransfer);
  }

  /**
   * The loading begins first: an action may complete at once, and nothing would end it then. What the server said to an
   * earlier attempt no longer counts.
   */
  private run(action: object, until: ActionType): void {
    this.store.dispatch(new ExceptionClearAll());
    this.loadingService.startLoading({ until });
    this.store.dispatch(action);
  }
}
