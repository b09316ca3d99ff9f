import type { Routes } from '@angular/router';
import { authRoutes } from '../features/auth/auth.routes';
import { developmentRoutes } from './development-pages';
import { LoginGuard } from './guards/auth.guard';
import { AppStateResolver, NeedsUpgradeResolver, UserAccountsResolver } from './resolvers/login.resolvers';

/** Addresses of the four main tabs. */
export const mainTabUrls = ['/main/tabs/overview', '/main/tabs/transactions', '/main/tabs/tasks', '/main/tabs/more'];

/** Every start shows the login. What a session opens, and what starts its wizards, comes with the first other address. */
export const appRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'auth' },
  { path: 'index.html', pathMatch: 'full', redirectTo: 'auth' },
  {
    path: 'auth',
    canActivateChild: [LoginGuard],
    resolve: { appState: AppStateResolver, userAccounts: UserAccountsResolver, needsUpgrade: NeedsUpgradeResolver },
    children: authRoutes,
  },
  {
    path: 'technical-downtime',
    loadChildren: () =>
      import('../features/technical-downtime/technical-downtime.page').then((m) => m.technicalDowntimeRoutes),
  },
  ...developmentRoutes,
  { path: '', loadChildren: () => import('./signed-in.routes').then((m) => m.signedInRoutes) },
];
