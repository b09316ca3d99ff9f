/*
 * Lays out the tabs inside the main component, which is loaded once "tabs" is entered. Both
 * "/main" and "/main/tabs" redirect to the overview by its absolute address.
 */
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
        canActivateChild: [AuthGuard],
        // The routes under More name no guard themselves. `canActivateChild` has AuthGuard asked
        // for them too, also when moving from one to another while the tab stays active.
        loadChildren: () => import('./more.routes').then((m) => m.moreRoutes),
      },
      { path: '', pathMatch: 'full', redirectTo: '/main/tabs/overview' },
    ],
  },
  { path: '', pathMatch: 'full', redirectTo: '/main/tabs/overview' },
];
