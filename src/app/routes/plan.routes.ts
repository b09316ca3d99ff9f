/*
 * Holds the pages below "plan-module/:index/:id". Those with OpenPlanGuard show only when the plan
 * in the address is the open one; otherwise the guard redirects to the plan's own page.
 */
import type { Routes } from '@angular/router';
import { AuthGuard } from './guards/auth.guard';
import { OpenPlanGuard } from './guards/open-plan.guard';

/** One plan and the pages that it leads to. */
export const planRoutes: Routes = [
  {
    path: '',
    pathMatch: 'full',
    // This page must stay without OpenPlanGuard: it is the target of that guard's redirect, which
    // would otherwise lead back to itself.
    loadComponent: () =>
      import('../features/plans/plan-module/plan-module.component').then((m) => m.PlanModuleComponent),
  },
  {
    path: 'past-plan-activity/:id',
    canActivate: [OpenPlanGuard],
    // This `:id` is the page's own and hides the plan's `id`. Under
    // "plan-module/0/A/past-plan-activity/B" the guard therefore takes "A" from the parent route,
    // while the page gets "B".
    loadComponent: () =>
      import('../features/plans/plan-activity/past-plan-activity.component').then((m) => m.PastPlanActivityComponent),
  },
  {
    path: 'future-plan-activity/:id',
    canActivate: [OpenPlanGuard],
    loadComponent: () =>
      import('../features/plans/plan-activity/future-plan-activity.component').then(
        (m) => m.FuturePlanActivityComponent,
      ),
  },
  {
    path: 'plan-documents/:id',
    canActivate: [AuthGuard],
    loadComponent: () => import('../features/documents/documents.component').then((m) => m.DocumentsComponent),
  },
  {
    path: 'plan-group/:id',
    canActivate: [AuthGuard, OpenPlanGuard],
    // When both guards refuse, the router follows the first in the list, so a visitor without a
    // session comes to the login and not to the plan.
    loadComponent: () => import('../features/plans/plan-group/plan-group.component').then((m) => m.PlanGroupComponent),
  },
  {
    path: 'contribution-history/:id',
    pathMatch: 'full',
    canActivate: [OpenPlanGuard],
    loadComponent: () =>
      import('../features/plans/contribution-history/contribution-history.component').then(
        (m) => m.ContributionHistoryComponent,
      ),
  },
  {
    path: 'contribution-history/:id/record',
    canActivate: [OpenPlanGuard],
    loadComponent: () =>
      import('../features/plans/contribution-history/contribution-history-record.component').then(
        (m) => m.ContributionHistoryRecordComponent,
      ),
  },
];
