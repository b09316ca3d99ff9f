/*
 * Connects the order type step to OrderTypeDetailsState. Changing the type and asking for a check
 * are separate actions, so the caller has to send them in that order. The same simulation action
 * serves both for checking along the way and for submitting, told apart by its argument.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  OrderEntryRequestOrderTypeSimulation,
  OrderEntryUpdateSelectedOrderType,
} from '@app/store/order-entry/order-entry.actions';
import type { OrderType } from '@app/store/order-entry/order-entry.types';
import { OrderTypeDetailsState } from '@app/store/order-entry/order-type-details.state';

const getViewState = createModelSelector({
  messages: OrderTypeDetailsState.getMessages,
  details: OrderTypeDetailsState.getDetails,
  segmentEntries: OrderTypeDetailsState.getSegmentEntries,
  tradingLocations: OrderTypeDetailsState.getTradingLocations,
  isBestExecutionSelected: OrderTypeDetailsState.getIsBestExecutionSelected,
  selectedOrderType: OrderTypeDetailsState.getSelectedOrderType,
});

@Injectable({ providedIn: 'root' })
export class OrderEntryOrderTypeFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  /**
   * Offered separately from isOrderAllowed$ because the component weighs them differently: this
   * one alone for an order without a limit, the other one together with the form for an order with
   * a limit.
   */
  readonly isStepValid$ = this.store.select(OrderTypeDetailsState.isOrderTypeStepValid);
  readonly isOrderAllowed$ = this.store.select(OrderTypeDetailsState.isOrderAllowed);

  /** Has the server check what was chosen. */
  simulateValidation(): void {
    // Goes straight to the store, without the loading service that submitStep uses.
    this.store.dispatch(new OrderEntryRequestOrderTypeSimulation());
  }

  setSelectedOrderType(orderType: OrderType): void {
    this.store.dispatch(new OrderEntryUpdateSelectedOrderType(orderType));
  }

  /** The answer to the last check moves the wizard on. */
  submitStep(): void {
    // The argument true marks this request as the submitting one; simulateValidation leaves it
    // out.
    this.loadingService.dispatch(new OrderEntryRequestOrderTypeSimulation(true), { target: FLOW_MAIN_TARGET });
  }
}
