/*
 * Gives the page of individual quantities its view state and turns its steps into store actions.
 * Quantities are simulated while they are entered, but they stay provisional until
 * acceptQuantities is dispatched.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, createSelector, Store } from '@ngxs/store';
import {
  OrderEntryAcceptIndividualQuantities,
  OrderEntryRequestOrderEntrySimulation,
  OrderEntryUpdateGroupQuantityInOrderIndividualForm,
} from '@app/store/order-entry/order-entry.actions';
import { OrderQuantitySelectors } from '@app/store/order-entry/order-quantity.selectors';

/**
 * Builds an object with one property per selector, under the names used here.
 */
const getGroup = createModelSelector({
  inputOrderQuantityValue: OrderQuantitySelectors.getGroupInputQuantity,
  actionableOrderQuantity: OrderQuantitySelectors.getGroupActionableQuantity,
  distributionType: OrderQuantitySelectors.getQuantityDistributionType,
  maxOrderQuantityDecimals: OrderQuantitySelectors.getMaxOrderQuantityDecimals,
});

/**
 * Adds the selected group with its entries, messages and loading state. The page reads loading and
 * failed together to know whether the entries reflect a finished answer.
 */
const getViewState = createSelector(
  [
    getGroup,
    OrderQuantitySelectors.getSelectedGroupEntries,
    OrderQuantitySelectors.getSelectedGroupTotal,
    OrderQuantitySelectors.shouldShowEstimates,
    OrderQuantitySelectors.getSelectedGroupTotalMessages,
    OrderQuantitySelectors.isLoading,
    OrderQuantitySelectors.hasFailedLoading,
    OrderQuantitySelectors.isGroupQuantityDisabled,
  ],
  (group, entries, selectedGroupTotal, showsEstimates, messages, loading, failed, isGroupQuantityDisabled) => ({
    ...group,
    selectedGroupEntries: entries,
    selectedGroupTotal,
    shouldShowEstimatedFooter: showsEstimates,
    messages,
    loading,
    failed,
    isGroupQuantityDisabled,
  }),
);

@Injectable({ providedIn: 'root' })
export class OrderIndividualFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);

  simulateOrderEntry(): void {
    // The argument sets this request apart from the one for the total, which passes none.
    this.store.dispatch(new OrderEntryRequestOrderEntrySimulation(true));
  }

  /** What is not accepted is dropped when the page closes. */
  acceptQuantities(): void {
    // Has to be dispatched before the page starts to close.
    this.store.dispatch(new OrderEntryAcceptIndividualQuantities());
  }

  /** Fills the form with what the newest answer says. */
  showAnsweredQuantities(): void {
    // The page calls this only while its form is pristine, so that nothing entered is overwritten.
    this.store.dispatch(new OrderEntryUpdateGroupQuantityInOrderIndividualForm());
  }
}
