/*
 * Leads from the overview to a plan, the share price and the notifications. Each page besides the
 * overview itself asks AuthGuard on its own.
 */
import type { Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';

/** The overview tab and the pages that it leads to. */
export const overviewRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    loadComponent: () => import('../features/overview/overview.component').then((m) => m.OverviewComponent),
  },
  {
    path: 'plan-module/:index/:id',
    canActivate: [AuthGuard],
    // OpenPlanGuard reads `index` and `id` from this route by name and builds its redirect from
    // them, so renaming either parameter breaks the pages below.
    loadChildren: () => import('./plan.routes').then((m) => m.planRoutes),
  },
  {
    path: 'share-price-details',
    canActivate: [AuthGuard],
    loadComponent: () =>
      import('../features/share-price-details/share-price-details.component').then((m) => m.SharePriceDetailsComponent),
  },
  {
    path: 'notifications',
    pathMatch: 'full',
    canActivate: [AuthGuard],
    loadComponent: () =>
      import('../features/notifications/notification-list.component').then((m) => m.NotificationListComponent),
  },
  {
    path: 'notifications/details',
    canActivate: [AuthGuard],
    loadComponent: () =>
      import('../features/notifications/notification-details.component').then((m) => m.NotificationDetailsComponent),
  },
];
