import type { Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';

/** Everything below "/main": the tabs, and the pages that lie over them. */
export const mainRoutes: Routes = [
  {
    path: 'tabs',
    loadComponent: () => import('../features/main/main.component').then((m) => m.MainComponent),
    children: [
      {
        path: 'overview',
        canActivate: [AuthGuard],
        loadChildren: () => import('./overview.routes').then((m) => m.overviewRoutes),
      },
      {
        path: 'tasks',
        canActivate: [AuthGuard],
        loadComponent: () => import('../features/tasks/tasks.component').then((m) => m.TasksComponent),
      },
      {
        path: 'transactions',
        canActivate: [AuthGuard],
        loadChildren: () => import('./transactions.routes').then((m) => m.transactionsRoutes),
      },
      {
        path: 'more',
        canActivate: [AuthGuard],
        children: [
          {
            path: '',
            pathMatch: 'full',
            loadComponent: () => import('../features/more/more.component').then((m) => m.MoreComponent),
          },
          {
            path: 'agreements',
            canActivate: [AuthGuard],
            loadComponent: () =>
              import('../features/agreements/library-agreements.component').then((m) => m.LibraryAgreementsComponent),
          },
          {
            path: 'documents',
            canActivate: [AuthGuard],
            loadComponent: () => import('../features/documents/documents.component').then((m) => m.DocumentsComponent),
          },
          {
            path: 'tasks',
            canActivate: [AuthGuard],
            loadComponent: () =>
              import('../features/task-library/task-library.component').then((m) => m.TaskLibraryComponent),
          },
          {
            path: 'user-details',
            canActivate: [AuthGuard],
            loadComponent: () =>
              import('../features/personal-data/user-details.component').then((m) => m.UserDetailsComponent),
          },
          {
            path: 'contact-details',
            canActivate: [AuthGuard],
            loadComponent: () =>
              import('../features/personal-data/contact-details.component').then((m) => m.ContactDetailsComponent),
          },
          {
            path: 'bank-accounts',
            canActivate: [AuthGuard],
            loadComponent: () =>
              import('../features/bank-accounts/bank-accounts.component').then((m) => m.BankAccountsComponent),
          },
          {
            path: 'security',
            canActivate: [AuthGuard],
            loadComponent: () => import('../features/security/security.component').then((m) => m.SecurityComponent),
          },
          {
            path: 'preferences',
            canActivate: [AuthGuard],
            loadComponent: () =>
              import('../features/preferences/preferences.component').then((m) => m.PreferencesComponent),
          },
        ],
      },
      { path: '', pathMatch: 'full', redirectTo: '/main/tabs/overview' },
    ],
  },
  { path: '', pathMatch: 'full', redirectTo: '/main/tabs/overview' },
];
