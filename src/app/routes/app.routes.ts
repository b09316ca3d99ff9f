/*
 * Maps the first part of every address to a feature, together with the guards and resolvers that
 * run before its page shows. An empty address and "index.html" both lead to "auth". AuthGuard
 * sends visitors without a session to "/", so they reach the login through that same redirect. For
 * an entry with an `init` resolver the guards decide first, then the resolver runs, and only then
 * does the page appear. Entries that load `notAvailable` still go through their guards and
 * resolvers before the placeholder page is shown. The development routes come last and are an
 * empty list in optimised builds.
 */
import type { Routes } from '@angular/router';
import { developmentRoutes } from './development-pages';
import { authRoutes } from '../features/auth/auth.routes';
import { AuthGuard, LoginGuard } from './guards/auth.guard';
import { FsaOpenTransactionGuard } from './guards/fsa-open-transaction.guard';
import { OnboardingPrerequisitesGuard } from './guards/onboarding-prerequisites.guard';
import { AppStateResolver, NeedsUpgradeResolver, UserAccountsResolver } from './resolvers/login.resolvers';
import { notAvailable } from './not-available';
import {
  ContactDataResolver,
  PendingPrerequisitesResolver,
  PreferencesResolver,
  SecurityDataResolver,
} from './resolvers/onboarding.resolvers';
import * as start from './resolvers/wizard-start.resolvers';

/** Addresses of the four main tabs. */
export const mainTabUrls = ['/main/tabs/overview', '/main/tabs/transactions', '/main/tabs/tasks', '/main/tabs/more'];

/** Each feature is loaded when its address is first entered, but for the login, which every start shows. */
export const appRoutes: Routes = [
  { path: '', pathMatch: 'full', redirectTo: 'auth' },
  { path: 'index.html', pathMatch: 'full', redirectTo: 'auth' },
  {
    path: 'branding',
    canActivate: [AuthGuard],
    // The router needs these child routes to match the rest of the address, so it loads them
    // before it asks AuthGuard. A visitor without a session is therefore sent to the login after
    // the load, not instead of it.
    loadChildren: () => import('../features/branding/branding.routes').then((m) => m.brandingRoutes),
  },
  { path: 'main', canActivate: [AuthGuard], loadChildren: () => import('./main.routes').then((m) => m.mainRoutes) },
  {
    path: 'final',
    canActivate: [AuthGuard],
    resolve: { hasPendingPrerequisites: PendingPrerequisitesResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'onboarding',
    canActivate: [AuthGuard, OnboardingPrerequisitesGuard],
    resolve: { contactData: ContactDataResolver, preferences: PreferencesResolver, securityData: SecurityDataResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'auth',
    canActivateChild: [LoginGuard],
    resolve: { appState: AppStateResolver, userAccounts: UserAccountsResolver, needsUpgrade: NeedsUpgradeResolver },
    children: authRoutes,
  },
  {
    path: 'dynamic-task',
    canActivate: [AuthGuard],
    resolve: { init: start.DynamicTaskResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'flex-forms/:flowName',
    canActivate: [AuthGuard],
    resolve: { init: start.FlexFormsResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'order-entry',
    canActivate: [AuthGuard],
    resolve: { init: start.OrderEntryResolver },
    // By the router's default, `init` is resolved when "order-entry" is entered and not again
    // while moving among the pages below it. What has to be fresh on each of those pages can't
    // rely on this resolver.
    loadChildren: () => import('../features/order-entry/order-entry.routes').then((m) => m.orderEntryRoutes),
  },
  {
    path: 'order-cancellation',
    canActivate: [AuthGuard],
    resolve: { init: start.OrderCancellationResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'tav-election',
    canActivate: [AuthGuard],
    resolve: { init: start.TavElectionResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'cash-account',
    canActivate: [AuthGuard],
    resolve: { init: start.CashAccountResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'legacy-cash-account',
    canActivate: [AuthGuard],
    resolve: { init: start.LegacyCashAccountResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'brokerage-account',
    canActivate: [AuthGuard],
    resolve: { init: start.BrokerageAccountResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'contact-entry',
    canActivate: [AuthGuard],
    resolve: { init: start.ContactEntryResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'natural-person-identifier',
    canActivate: [AuthGuard],
    resolve: { init: start.NpiEntryResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'fsa',
    canActivate: [AuthGuard, FsaOpenTransactionGuard],
    resolve: { init: start.FsaResolver },
    loadChildren: notAvailable,
  },
  {
    path: 'technical-downtime',
    // No guard and no resolver stand before this page, so it opens with or without a session. Its
    // routes are exported by the page's own file, so one import brings both.
    loadChildren: () =>
      import('../features/technical-downtime/technical-downtime.page').then((m) => m.technicalDowntimeRoutes),
  },
  ...developmentRoutes,
];
