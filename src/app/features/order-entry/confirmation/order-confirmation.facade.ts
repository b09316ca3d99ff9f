/*
 * Gives the confirmation page the details of the submitted order and its loading flag as one view
 * state, and forwards a request for the survey to the store as an action. It keeps no state of its
 * own.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { OrderEntryStartUserSurveyFromOrderConfirmation } from '@app/store/order-entry/order-entry.actions';
import { OrderSubmissionState } from '@app/store/order-entry/order-submission.state';

const getViewState = createModelSelector({
  confirmationDetails: OrderSubmissionState.getOrderEntrySubmissionDetails,
  isLoading: OrderSubmissionState.isLoading,
});

@Injectable({ providedIn: 'root' })
export class OrderConfirmationFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  handleSurveyRequest(): void {
    this.store.dispatch(new OrderEntryStartUserSurveyFromOrderConfirmation());
  }
}
