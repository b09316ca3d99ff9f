/*
 * Stands between the order quantity page and the store: selectors are joined into one view state,
 * and user steps become dispatched actions. Two streams report totals, one after a form value was
 * stored and one when the action that writes a total is dispatched. Two switches decide what they
 * let through: the modal flag, which the page sets, and isWritingTotal, which is up only during
 * the facade's own write. The page relies on both to tell a new total from an answered one.
 */
import { inject, Injectable, signal } from '@angular/core';
import { UpdateFormValue } from '@ngxs/form-plugin';
import { Actions, createSelector, ofActionCompleted, ofActionDispatched, ofActionSuccessful, Store } from '@ngxs/store';
import { filter, map, take, takeUntil, type Observable } from 'rxjs';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { DynamicForm } from '@app/interaction/server-form';
import type { GroupTotalItem } from '@app/store/order-entry/group-totals';
import { FlowOrderEntryNext } from '@app/store/order-entry/order-entry-flow.state';
import {
  OrderEntryClearIndividualOrderEntryGroupQuantities,
  OrderEntryDropUnacceptedQuantities,
  OrderEntryRequestOrderEntrySimulation,
  OrderEntryRequestOrderEntryVerification,
  OrderEntryResetOrderIndividualForm,
  OrderEntryResetOrderQuantityForm,
  OrderEntrySelectAllQuantity,
  OrderEntrySelectGroupTotal,
  OrderEntryUpdateOrderQuantityForm,
} from '@app/store/order-entry/order-entry.actions';
import { ORDER_QUANTITY_FORM, toNumber } from '@app/store/order-entry/order-forms';
import { OrderQuantitySelectors } from '@app/store/order-entry/order-quantity.selectors';

/**
 * Joins the plain figures of the order. Without an actionable quantity,
 * groupActionableQuantityAmount is undefined rather than 0, so a missing limit can be told from a
 * limit of nothing.
 */
const getFigures = createSelector(
  [
    OrderQuantitySelectors.getTotalQuantity,
    OrderQuantitySelectors.getMaxOrderQuantityDecimals,
    OrderQuantitySelectors.getGroupActionableQuantity,
    OrderQuantitySelectors.getGroupTotals,
    OrderQuantitySelectors.getActionableGroupItems,
    OrderQuantitySelectors.getQuantityDistributionType,
  ],
  (totalQuantity, maxOrderQuantityDecimals, actionable, groupTotals, actionableGroupItems, distributionType) => ({
    totalQuantity,
    maxOrderQuantityDecimals,
    groupActionableQuantityAmount: actionable?.amount,
    groupTotals,
    actionableGroupItems,
    distributionType,
  }),
);

/**
 * Lays the state of messages, loading and failure over the figures. The result is a new object
 * whenever one of the inputs changes, so whoever cares about single fields has to compare those.
 */
const getViewState = createSelector(
  [
    getFigures,
    OrderQuantitySelectors.getMessages,
    OrderQuantitySelectors.getTradeGroup,
    OrderQuantitySelectors.getTradeGroupEntriesFlags,
    OrderQuantitySelectors.isLoading,
    OrderQuantitySelectors.hasFailedLoading,
    OrderQuantitySelectors.shouldShowEstimates,
  ],
  (figures, messages, group, groupEntriesFlags, isLoading, hasFailed, shouldShowEstimatedFooter) => ({
    ...figures,
    messages,
    group,
    groupEntriesFlags,
    isLoading,
    hasFailed,
    shouldShowEstimatedFooter,
  }),
);

@Injectable({ providedIn: 'root' })
export class OrderEntryOrderQuantityFacade {
  private readonly store = inject(Store);
  private readonly actions = inject(Actions);
  private readonly loadingService = inject(LoadingService);
  /**
   * Tells the page's own write from one that somebody else dispatches with the same action; only
   * the latter reaches answeredTotal$.
   */
  private isWritingTotal = false;

  /**
   * Emits the current state on subscribing, which the page needs for its synchronous signal.
   */
  readonly viewState$ = this.store.select(getViewState);
  readonly isStepValid$ = this.store.select(OrderQuantitySelectors.isQuantityStepValid);
  readonly isOrderAllowed$ = this.store.select(OrderQuantitySelectors.isOrderAllowed);

  /** The page of the individual quantities changes the same order, and the page beneath must keep still. */
  readonly isOrderIndividualModalOpen = signal(false);

  /** Every total that reaches the store, typed or written. */
  readonly onSuccessUpdateFormValue$: Observable<number> = this.actions.pipe(
    ofActionSuccessful(UpdateFormValue),
    filter(({ payload }) => payload.path === ORDER_QUANTITY_FORM && !this.isOrderIndividualModalOpen()),
    map(({ payload }) => toNumber((payload.value as { totalQuantity?: unknown } | null)?.totalQuantity) ?? 0),
  );

  /** The totals that answers of the server are about to write. */
  readonly answeredTotal$: Observable<number> = this.actions.pipe(
    ofActionDispatched(OrderEntryUpdateOrderQuantityForm),
    filter(() => !this.isWritingTotal && !this.isOrderIndividualModalOpen()),
    map(({ quantity }) => toNumber(quantity) ?? 0),
  );

  /**
   * Gives the value of this moment; a form that arrives later goes unnoticed by the caller.
   */
  getCompanyInjectedForm(): DynamicForm | null {
    return this.store.selectSnapshot(OrderQuantitySelectors.getCompanyInjectedForm);
  }

  /**
   * A total that is missing or yields no number counts as 0, so the page can compare it without a
   * null check.
   */
  getTotalQuantity(): number {
    return toNumber(this.store.selectSnapshot(OrderQuantitySelectors.getTotalQuantity)) ?? 0;
  }

  selectAllQuantity(): void {
    this.store.dispatch(new OrderEntrySelectAllQuantity());
  }

  updateValidation(path: string): void {
    this.store.dispatch(new FormUpdateFormValidation(path));
  }

  /** The answer moves the wizard on. */
  submitStep(): void {
    // Completed covers success, failure and cancellation, so the wait below ends in each case and
    // leaves no subscription behind in this root service.
    const verified$ = this.actions.pipe(ofActionCompleted(OrderEntryRequestOrderEntryVerification));
    const target = FLOW_MAIN_TARGET;
    // A question of the server has ended the loading, and the next step may take its time.
    this.actions
      .pipe(ofActionDispatched(FlowOrderEntryNext), take(1), takeUntil(verified$))
      .subscribe(() => this.loadingService.startLoading({ target, until: OrderEntryRequestOrderEntryVerification }));
    // Comes after the subscription, since a wizard step dispatched during the verification would
    // otherwise be missed. If that step comes, loading is started once more and lasts until the
    // verification has completed.
    this.loadingService.dispatch(new OrderEntryRequestOrderEntryVerification(), { target });
  }

  /**
   * Sent without an argument, unlike the request from the page of individual quantities, which
   * passes true.
   */
  simulateOrderEntry(): void {
    this.store.dispatch(new OrderEntryRequestOrderEntrySimulation());
  }

  selectGroupTotal(groupTotal: GroupTotalItem): void {
    this.store.dispatch(new OrderEntrySelectGroupTotal(groupTotal));
  }

  /**
   * Clears the group quantities and the form of the individual page in one dispatch, so that
   * neither keeps entries belonging to an older total.
   */
  clearIndividualOrderQuantities(): void {
    this.store.dispatch([
      new OrderEntryClearIndividualOrderEntryGroupQuantities(),
      new OrderEntryResetOrderIndividualForm(),
    ]);
  }

  /**
   * The page calls this before it reads the total of the individual quantities.
   */
  dropUnacceptedQuantities(): void {
    this.store.dispatch(new OrderEntryDropUnacceptedQuantities());
  }

  updateOrderQuantityForm(quantity: number): void {
    // Dispatching announces the action synchronously, so the flag is up exactly when
    // answeredTotal$ looks at it. Without it, a chosen group quantity of 100 would be noted as
    // already known, and takeTotal would skip it: no positions cleared, no simulation.
    this.isWritingTotal = true;
    this.store.dispatch(new OrderEntryUpdateOrderQuantityForm(quantity));
    this.isWritingTotal = false;
  }

  resetForm(): void {
    this.store.dispatch(new OrderEntryResetOrderQuantityForm());
  }
}
