import { inject } from '@angular/core';
import { Router, type CanActivateFn } from '@angular/router';
import { Store } from '@ngxs/store';
import { PlanDetailsState } from '@app/store/plan-details/plan-details.state';

/**
 * The pages of a plan show the plan that was opened last. The browser's own buttons may lead to a page of another one, which
 * then has to be opened first.
 */
export const OpenPlanGuard: CanActivateFn = ({ parent }) => {
  const { index, id } = parent!.params;
  const isOpen = inject(Store).selectSnapshot(PlanDetailsState.getId) === id;
  return isOpen || inject(Router).createUrlTree(['/main/tabs/overview/plan-module', index, id]);
};
