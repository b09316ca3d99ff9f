import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { of, switchMap, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FlowOrderEntryNext } from './order-entry-flow.state';
import type { OrderEntryTransactionsRequest } from './order-entry-requests';
import { OrderEntryEndpoint } from './order-entry-wizard';
import { OrderEntryRequestOrderEntryTransactions, OrderEntrySelectTransaction } from './order-entry.actions';
import { offersChoice } from './order-messages';
import type { OrderEntryTransaction, OrderEntryTransactionsResponse } from './order-entry.types';

export interface TransactionListStateModel {
  transactions: OrderEntryTransactionsResponse | null;
  selectedTransaction: OrderEntryTransaction | null;
}

type TransactionListContext = StateContext<TransactionListStateModel>;

/** What can be done with the chosen product: selling, exercising, transferring. */
@State<TransactionListStateModel>({
  name: 'transactionList',
  defaults: { transactions: null, selectedTransaction: null },
})
@Injectable()
export class TransactionListState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getTransactions({ transactions }: TransactionListStateModel): readonly OrderEntryTransaction[] {
    return transactions?.entries ?? [];
  }

  @Selector()
  static getMessages({ transactions }: TransactionListStateModel): readonly ServerMessage[] | null {
    return transactions?.messages?.entries ?? null;
  }

  @Selector()
  static getSelectedTransaction({ selectedTransaction }: TransactionListStateModel): OrderEntryTransaction | null {
    return selectedTransaction;
  }

  @Selector()
  static isTransactionStepValid({ transactions, selectedTransaction }: TransactionListStateModel): boolean {
    return !!transactions?.transactionAllowed && !!selectedTransaction;
  }

  @Action(OrderEntryRequestOrderEntryTransactions)
  requestTransactions(
    context: TransactionListContext,
    { product, skipProductSelection }: OrderEntryRequestOrderEntryTransactions,
  ): Observable<unknown> {
    const request: OrderEntryTransactionsRequest = { productType: product.productType };
    return this.webApi
      .post<OrderEntryTransactionsResponse>(OrderEntryEndpoint.CONTROLLER, OrderEntryEndpoint.TRANSACTIONS, request)
      .pipe(
        loadInto(
          this,
          context,
          (transactions) => ({
            transactions,
            selectedTransaction: transactions.entries?.length === 1 ? transactions.entries[0] : null,
          }),
          { expects: offersChoice },
        ),
        switchMap(() => (skipProductSelection ? of(undefined) : context.dispatch(new FlowOrderEntryNext()))),
      );
  }

  @Action(OrderEntrySelectTransaction)
  selectTransaction(context: TransactionListContext, { transaction }: OrderEntrySelectTransaction): void {
    context.patchState({ selectedTransaction: transaction });
  }
}
