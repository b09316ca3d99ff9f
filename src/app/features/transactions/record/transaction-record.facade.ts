import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  BankAccountsStartBrokerageAccountEntry,
  BankAccountsStartCashAccountEntry,
} from '@app/store/bank-accounts/bank-accounts.actions';
import {
  TransactionDetailsCancelTransfer,
  TransactionDetailsFetchTransactionDetails,
  TransactionDetailsRetryDistribution,
  TransactionDetailsSelectHistory,
} from '@app/store/transaction-details/transaction-details.actions';
import { TransactionDetailsSelectors } from '@app/store/transaction-details/transaction-details.selectors';
import { TransactionDetailsState } from '@app/store/transaction-details/transaction-details.state';
import type { DistributionType } from '@app/store/transaction-details/transaction-details.types';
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

  getTransactionDetails(id: string): void {
    this.store.dispatch(new TransactionDetailsFetchTransactionDetails(id));
  }

  cancelOrder(id: string): void {
    this.loadingService.dispatch(new TransactionsStartOrderCancellation(id));
  }

  startChangeAccount(accountId?: string | null): void {
    this.loadingService.dispatch(new BankAccountsStartCashAccountEntry(accountId ?? null));
  }

  changeBrokerAccount(accountId?: string | null): void {
    this.loadingService.dispatch(new BankAccountsStartBrokerageAccountEntry(accountId ?? null));
  }

  retryDistribution(accountId: string | null | undefined, transactionId: string, type: DistributionType): void {
    this.loadingService.dispatch(new TransactionDetailsRetryDistribution(accountId, transactionId, type));
  }

  setSelectedHistory(type: DistributionType): void {
    this.store.dispatch(new TransactionDetailsSelectHistory(type));
  }

  cancelTransfer(transactionId: string): void {
    this.loadingService.dispatch(new TransactionDetailsCancelTransfer(transactionId));
  }
}
