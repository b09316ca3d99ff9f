import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { OrderEntryStartUserSurveyFromOrderConfirmation } from '@app/store/order-entry/order-entry.actions';
import { OrderSubmissionState } from '@app/store/order-entry/order-submission.state';

const getViewState = createSelector(
  [OrderSubmissionState.getOrderEntrySubmissionDetails, OrderSubmissionState.isLoading],
  (confirmationDetails, isLoading) => ({ confirmationDetails, isLoading }),
);

@Injectable({ providedIn: 'root' })
export class OrderConfirmationFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  handleSurveyRequest(): void {
    this.store.dispatch(new OrderEntryStartUserSurveyFromOrderConfirmation());
  }
}
