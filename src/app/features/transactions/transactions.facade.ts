import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { TransactionActionStatus } from '@app/base/enums';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { orderEntryTrigger } from '@app/store/order-entry/order-entry-trigger';
import { PortfolioState } from '@app/store/portfolio/portfolio.state';
import { TransactionsFetch } from '@app/store/transactions/transactions.actions';
import { TransactionsState } from '@app/store/transactions/transactions.state';

const getViewState = createSelector(
  [
    TransactionsState.getOpenTransactions,
    TransactionsState.getCompletedTransactions,
    TransactionsState.getRecentTransactionList,
    TransactionsState.isLoading,
    TransactionsState.getFailed,
    PortfolioState.getSelectedPortfolio,
  ],
  (open, completed, recentList, pageLoading, pageLoadingFailed, portfolio) => ({
    open,
    completed,
    recentList,
    pageLoading,
    pageLoadingFailed,
    noData: !open?.length && !completed?.length,
    hasHistory: (completed?.length ?? 0) > recentList.length,
    transactVisible: !!portfolio && portfolio.transactionActionStatus !== TransactionActionStatus.HIDDEN,
    transactEnabled: portfolio?.transactionActionStatus === TransactionActionStatus.ENABLED,
  }),
);

/** The lists are fetched when the tab is first opened; whatever changes them has them refreshed. */
@Injectable({ providedIn: 'root' })
export class TransactionsFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);

  constructor() {
    this.store.dispatch(new TransactionsFetch());
  }

  navigateToOrderEntry(target: string): void {
    this.loadingService.dispatch(orderEntryTrigger(), { target });
  }
}
