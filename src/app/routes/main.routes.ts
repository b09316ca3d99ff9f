import type { Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';
import { notAvailable } from './not-available';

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
      { path: 'transactions', canActivate: [AuthGuard], loadChildren: notAvailable },
      {
        path: 'more',
        canActivate: [AuthGuard],
        children: [
          {
            path: '',
            pathMatch: 'full',
            loadComponent: () => import('../features/more/more.component').then((m) => m.MoreComponent),
          },
          { path: 'agreements', canActivate: [AuthGuard], loadChildren: notAvailable },
          { path: 'documents', canActivate: [AuthGuard], loadChildren: notAvailable },
          { path: 'tasks', canActivate: [AuthGuard], loadChildren: notAvailable },
          { path: 'user-details', canActivate: [AuthGuard], loadChildren: notAvailable },
          { path: 'contact-details', canActivate: [AuthGuard], loadChildren: notAvailable },
          { path: 'bank-accounts', canActivate: [AuthGuard], loadChildren: notAvailable },
          {
            path: 'security',
            canActivate: [AuthGuard],
            loadComponent: () => import('../features/security/security.component').then((m) => m.SecurityComponent),
          },
          { path: 'preferences', canActivate: [AuthGuard], loadChildren: notAvailable },
        ],
      },
      { path: '', pathMatch: 'full', redirectTo: '/main/tabs/overview' },
    ],
  },
  { path: '', pathMatch: 'full', redirectTo: '/main/tabs/overview' },
];
