/*
 * Stands between the statement page and the store: it selects the limits for both dates as one
 * view state and turns the page's calls into actions. Neither action carries data.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import {
  PhsResetPlanHoldingsStatementForm,
  PhsSubmitPlanHoldingsStatementForm,
} from '@app/store/plan-holdings-statement/plan-holdings-statement.actions';
import { PlanHoldingsStatementState } from '@app/store/plan-holdings-statement/plan-holdings-statement.state';

const getViewState = createModelSelector({
  minStartDate: PlanHoldingsStatementState.getMinStartDate,
  maxStartDate: PlanHoldingsStatementState.getMaxStartDate,
  minEndDate: PlanHoldingsStatementState.getMinEndDate,
  maxEndDate: PlanHoldingsStatementState.getMaxEndDate,
});

@Injectable({ providedIn: 'root' })
export class GeneratePlanStatementFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  /**
   * The store runs the action at once, even without a subscriber. The returned observable tells
   * the caller when handling has finished or failed, and the page closes or stays accordingly.
   */
  submitAction(): Observable<unknown> {
    return this.store.dispatch(new PhsSubmitPlanHoldingsStatementForm());
  }

  resetFormAction(): void {
    this.store.dispatch(new PhsResetPlanHoldingsStatementForm());
  }
}
