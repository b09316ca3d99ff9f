import type { Route, Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';

/** A record is opened from the tab and from the history, and goes back to where it was opened. */
const recordRoute: Route = {
  path: 'transaction-record/:id',
  canActivate: [AuthGuard],
  children: [
    {
      path: '',
      pathMatch: 'full',
      loadComponent: () =>
        import('../features/transactions/record/transaction-record-page.component').then(
          (m) => m.TransactionRecordPageComponent,
        ),
    },
    {
      path: 'transaction-record-history-details',
      canActivate: [AuthGuard],
      loadComponent: () =>
        import('../features/transactions/record/transaction-record-history-details.component').then(
          (m) => m.TransactionRecordHistoryDetailsComponent,
        ),
    },
  ],
};

/** The transactions tab and the pages that it leads to. */
export const transactionsRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('../features/transactions/transactions.component').then((m) => m.TransactionsComponent),
  },
  {
    path: 'transaction-history',
    canActivate: [AuthGuard],
    children: [
      {
        path: '',
        pathMatch: 'full',
        loadComponent: () =>
          import('../features/transactions/transaction-history.component').then((m) => m.TransactionHistoryComponent),
      },
      recordRoute,
    ],
  },
  recordRoute,
];
