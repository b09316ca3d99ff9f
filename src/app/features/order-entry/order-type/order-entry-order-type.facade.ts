import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import {
  OrderEntryRequestOrderTypeSimulation,
  OrderEntryUpdateSelectedOrderType,
} from '@app/store/order-entry/order-entry.actions';
import type { OrderType } from '@app/store/order-entry/order-entry.types';
import { OrderTypeDetailsState } from '@app/store/order-entry/order-type-details.state';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';

const getViewState = createSelector(
  [
    OrderTypeDetailsState.getMessages,
    OrderTypeDetailsState.getDetails,
    OrderTypeDetailsState.getSegmentEntries,
    OrderTypeDetailsState.getTradingLocations,
    OrderTypeDetailsState.getIsBestExecutionSelected,
    OrderTypeDetailsState.getSelectedOrderType,
  ],
  (messages, details, segmentEntries, tradingLocations, isBestExecutionSelected, selectedOrderType) => ({
    messages,
    details,
    segmentEntries,
    tradingLocations,
    isBestExecutionSelected,
    selectedOrderType,
  }),
);

@Injectable({ providedIn: 'root' })
export class OrderEntryOrderTypeFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  readonly isStepValid$ = this.store.select(OrderTypeDetailsState.isOrderTypeStepValid);
  readonly isOrderAllowed$ = this.store.select(OrderTypeDetailsState.isOrderAllowed);

  /** Has the server check what was chosen. */
  simulateValidation(): void {
    this.store.dispatch(new OrderEntryRequestOrderTypeSimulation());
  }

  setSelectedOrderType(orderType: OrderType): void {
    this.store.dispatch(new OrderEntryUpdateSelectedOrderType(orderType));
  }

  /** The answer to the last check moves the wizard on. */
  submitStep(): void {
    this.loadingService.dispatch(new OrderEntryRequestOrderTypeSimulation(true), { target: FLOW_MAIN_TARGET });
  }
}
