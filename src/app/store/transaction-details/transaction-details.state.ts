/*
 * Loads one transaction, keeps it with everything the pages derive from it, and sends the requests
 * that repair a distribution. A fetch stores the id first and then writes the answer through
 * toRecord in one go; a refresh fetches the stored id again. Retrying and cancelling both run
 * through repair, which afterwards refreshes this state and the list of transactions. The stored
 * id ties this together: it says what to refresh and which answer is still wanted.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { pipe, tap, type Observable } from 'rxjs';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { TransactionsRefresh } from '../transactions/transactions.actions';
import { groupDocuments, type TransactionDocumentGroup } from './document-groups';
import { buildPaymentHistory, buildTransferHistory, type HistoryRow } from './history-rows';
import { toPendingDistribution } from './pending-distribution';
import { buildSummaryInfoDetails, type SummaryDetailRow } from './summary-details';
import {
  TransactionDetailsCancelTransfer,
  TransactionDetailsFetchTransactionDetails,
  TransactionDetailsRefresh,
  TransactionDetailsRetryDistribution,
  TransactionDetailsSelectHistory,
} from './transaction-details.actions';
import {
  DistributionType,
  type PendingDistribution,
  type ProceedsLine,
  type TransactionDetails,
} from './transaction-details.types';
import { toVisibleColumnTableItems } from './visible-column-table';

export interface TransactionDetailsStateModel extends LoadableModel {
  /** Of the transaction that is shown or was shown last. */
  id: string | null;
  /**
   * Null before the first answer and again while a fetch is under way.
   */
  transaction: TransactionDetails | null;
  pendingDistribution: PendingDistribution | null;
  transactionDocumentGroups: TransactionDocumentGroup[] | null;
  transferHistory: HistoryRow[];
  paymentHistory: HistoryRow[];
  /**
   * Set only by TransactionDetailsSelectHistory. toRecord does not touch it, so the choice
   * outlasts a refresh.
   */
  selectedHistoryType: DistributionType | null;
  cashProceeds?: readonly ProceedsLine[] | null;
  summaryInfoDetails: SummaryDetailRow[];
  allocationDetails?: TableViewItem[] | null;
  orderResponses?: TableViewItem[] | null;
}

type TransactionDetailsContext = StateContext<TransactionDetailsStateModel>;

/** One transaction in full, and what can be done about money or shares that did not arrive. */
@State<TransactionDetailsStateModel>({
  name: 'transactionDetails',
  defaults: {
    id: null,
    transaction: null,
    failed: false,
    pendingDistribution: null,
    transactionDocumentGroups: null,
    transferHistory: [],
    paymentHistory: [],
    selectedHistoryType: null,
    cashProceeds: [],
    summaryInfoDetails: [],
    isLoading: false,
  },
})
@Injectable()
export class TransactionDetailsState extends ReloadableState<TransactionDetailsStateModel> {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Selector()
  static getState(state: TransactionDetailsStateModel): TransactionDetailsStateModel {
    return state;
  }

  @Action(TransactionDetailsFetchTransactionDetails)
  fetchTransactionDetails(
    context: TransactionDetailsContext,
    { id }: TransactionDetailsFetchTransactionDetails,
  ): Observable<unknown> {
    // The id has to be stored before the request goes out, because isStillWanted compares against
    // it when the answer arrives. If 1 is asked for and then 2, the late answer for 1 finds id 2
    // and is dropped.
    context.patchState({ id, transaction: null, transactionDocumentGroups: null });
    return this.webApi
      .post<TransactionDetails>('transactions', 'details', { id })
      .pipe(loadInto(this, context, toRecord, { expects: 'id', isStillWanted: () => context.getState().id === id }));
  }

  @Action(TransactionDetailsRefresh)
  refreshTransactionDetails(context: TransactionDetailsContext): Observable<unknown> | void {
    const { id } = context.getState();
    // Null means that no transaction was asked for yet; the action then completes without a
    // request.
    return id === null ? undefined : context.dispatch(new TransactionDetailsFetchTransactionDetails(id));
  }

  /**
   * Reloading goes through the refresh, so it also does nothing as long as no id is stored.
   */
  protected loadAgain(context: TransactionDetailsContext): Observable<unknown> | void {
    return this.refreshTransactionDetails(context);
  }

  @Action(TransactionDetailsRetryDistribution)
  retryDistribution(
    context: TransactionDetailsContext,
    { id: accountId, transactionId, type }: TransactionDetailsRetryDistribution,
  ): Observable<unknown> {
    // This becomes the last part of the request path: PAYMENT leads to payment, any other type to
    // transfer.
    const action = type === DistributionType.PAYMENT ? 'payment' : 'transfer';
    return this.repair(context, action, { transactionId, accountId, distributionType: type });
  }

  @Action(TransactionDetailsCancelTransfer)
  cancelTransfer(
    context: TransactionDetailsContext,
    { transactionId }: TransactionDetailsCancelTransfer,
  ): Observable<unknown> {
    // Only transfers can be cancelled this way, so the type is fixed here and not taken from the
    // action.
    const request = { distributionType: DistributionType.TRANSFER, accountId: '', transactionId };
    return this.repair(context, 'cancelTransfer', request);
  }

  @Action(TransactionDetailsSelectHistory)
  selectHistory(context: TransactionDetailsContext, { type }: TransactionDetailsSelectHistory): void {
    context.patchState({ selectedHistoryType: type });
  }

  /**
   * Hands the request to LastingChanges under the id of the transaction, with the action as its
   * subject. After a successful answer the refresh is subscribed separately and its errors are
   * swallowed, so a failed reload does not make a retry that went through look like a failure.
   */
  private repair(
    context: TransactionDetailsContext,
    action: string,
    request: { transactionId: string; accountId?: string | null; distributionType: DistributionType },
  ): Observable<unknown> {
    // Sending again and cancelling never run beside each other.
    return this.lastingChanges.make(this, request.transactionId, {
      subject: action,
      // A function and not a running request, so LastingChanges decides whether and when it is
      // sent. The test of two quick retries relies on this: it sees a single post.
      send: () => this.webApi.post('transactions', action, request),
      receive: pipe(
        handleRequestErrors(context),
        tap(() => this.refreshEverything(context).subscribe({ error: () => undefined })),
      ),
      fetchAnew: () => this.refreshEverything(context),
    });
  }

  /**
   * The list of transactions shows the same data, so both are refreshed. The returned observable
   * completes when both actions have.
   */
  private refreshEverything(context: TransactionDetailsContext): Observable<unknown> {
    return context.dispatch([new TransactionDetailsRefresh(), new TransactionsRefresh()]);
  }
}

/**
 * Derives all display fields from one answer, so they cannot stem from different answers. The id
 * and the selected history are left out and keep their values.
 */
function toRecord(transaction: TransactionDetails): Partial<TransactionDetailsStateModel> {
  // Each part may be absent, hence the optional chaining below. Of the pending distributions only
  // the first is used; an empty list gives undefined there, just like an absent one.
  const { tradeItems, orderResponses, summaryInfo } = transaction;
  return {
    transaction,
    pendingDistribution: toPendingDistribution(transaction.pendingDistributions?.[0]),
    transactionDocumentGroups: groupDocuments(transaction.orderConfirmations),
    transferHistory: buildTransferHistory(transaction),
    paymentHistory: buildPaymentHistory(transaction),
    allocationDetails: toVisibleColumnTableItems(tradeItems?.entries, tradeItems?.tableMetaData),
    orderResponses: toVisibleColumnTableItems(orderResponses?.entries, orderResponses?.metaData),
    cashProceeds: summaryInfo?.totals,
    summaryInfoDetails: buildSummaryInfoDetails(summaryInfo?.details),
  };
}
