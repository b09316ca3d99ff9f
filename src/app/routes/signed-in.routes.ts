import type { Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';
import { FsaOpenTransactionGuard } from './guards/fsa-open-transaction.guard';
import { OnboardingPrerequisitesGuard } from './guards/onboarding-prerequisites.guard';
import {
  ContactDataResolver,
  OverviewAheadResolver,
  PendingPrerequisitesResolver,
  PreferencesResolver,
  SecurityDataResolver,
} from './resolvers/onboarding.resolvers';
import * as start from './resolvers/wizard-start.resolvers';

/** What a session opens. Each feature is loaded when its address is first entered. */
export const signedInRoutes: Routes = [
  {
    path: 'branding',
    canActivate: [AuthGuard],
    resolve: { overview: OverviewAheadResolver },
    loadChildren: () => import('../features/branding/branding.routes').then((m) => m.brandingRoutes),
  },
  { path: 'main', canActivate: [AuthGuard], loadChildren: () => import('./main.routes').then((m) => m.mainRoutes) },
  {
    path: 'final',
    canActivate: [AuthGuard],
    resolve: { hasPendingPrerequisites: PendingPrerequisitesResolver },
    loadChildren: () => import('../features/final/final.routes').then((m) => m.finalRoutes),
  },
  {
    path: 'onboarding',
    canActivate: [AuthGuard, OnboardingPrerequisitesGuard],
    resolve: { contactData: ContactDataResolver, preferences: PreferencesResolver, securityData: SecurityDataResolver },
    loadChildren: () => import('../features/onboarding/onboarding.routes').then((m) => m.onboardingRoutes),
  },
  {
    path: 'dynamic-task',
    canActivate: [AuthGuard],
    resolve: { init: start.DynamicTaskResolver },
    loadChildren: () => import('../features/dynamic-task/dynamic-task.routes').then((m) => m.dynamicTaskRoutes),
  },
  {
    path: 'flex-forms/:flowName',
    canActivate: [AuthGuard],
    resolve: { init: start.FlexFormsResolver },
    loadChildren: () => import('../features/flex-forms/flex-forms.routes').then((m) => m.flexFormsRoutes),
  },
  {
    path: 'order-entry',
    canActivate: [AuthGuard],
    resolve: { init: start.OrderEntryResolver },
    loadChildren: () => import('../features/order-entry/order-entry.routes').then((m) => m.orderEntryRoutes),
  },
  {
    path: 'order-cancellation',
    canActivate: [AuthGuard],
    resolve: { init: start.OrderCancellationResolver },
    loadChildren: () =>
      import('../features/order-cancellation/order-cancellation.routes').then((m) => m.orderCancellationRoutes),
  },
  {
    path: 'tav-election',
    canActivate: [AuthGuard],
    resolve: { init: start.TavElectionResolver },
    loadChildren: () => import('../features/tav-election/tav-election.routes').then((m) => m.tavElectionRoutes),
  },
  {
    path: 'cash-account',
    canActivate: [AuthGuard],
    resolve: { init: start.CashAccountResolver },
    loadChildren: () => import('../features/cash-account/cash-account.routes').then((m) => m.cashAccountRoutes),
  },
  {
    path: 'legacy-cash-account',
    canActivate: [AuthGuard],
    resolve: { init: start.LegacyCashAccountResolver },
    loadChildren: () =>
      import('../features/legacy-cash-account/legacy-cash-account.routes').then((m) => m.legacyCashAccountRoutes),
  },
  {
    path: 'brokerage-account',
    canActivate: [AuthGuard],
    resolve: { init: start.BrokerageAccountResolver },
    loadChildren: () =>
      import('../features/brokerage-account/brokerage-account.routes').then((m) => m.brokerageAccountRoutes),
  },
  {
    path: 'contact-entry',
    canActivate: [AuthGuard],
    resolve: { init: start.ContactEntryResolver },
    loadChildren: () => import('../features/contact-entry/contact-entry.routes').then((m) => m.contactEntryRoutes),
  },
  {
    path: 'natural-person-identifier',
    canActivate: [AuthGuard],
    resolve: { init: start.NpiEntryResolver },
    loadChildren: () => import('../features/npi-entry/npi-entry.routes').then((m) => m.npiEntryRoutes),
  },
  {
    path: 'fsa',
    canActivate: [AuthGuard, FsaOpenTransactionGuard],
    resolve: { init: start.FsaResolver },
    loadChildren: () => import('../features/fsa/fsa.routes').then((m) => m.fsaRoutes),
  },
];
