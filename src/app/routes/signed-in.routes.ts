import type { Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';
import { FsaOpenTransactionGuard } from './guards/fsa-open-transaction.guard';
import { OnboardingPrerequisitesGuard } from './guards/onboarding-prerequisites.guard';
import { notAvailable } from './not-available';
import {
  ContactDataResolver,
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
    loadChildren: notAvailable,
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
    loadChildren: () => import('../features/tav-election/tav-election.routes').then((m) => m.tavElectionRoutes),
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
];
