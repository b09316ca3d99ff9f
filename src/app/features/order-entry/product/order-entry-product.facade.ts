/*
 * Links the product step to ProductListState, with streams for reading and actions for writing.
 * Submitting sends a request for the transactions of the selected product rather than an action
 * for the next step, unlike the facade of the group step.
 */
import { inject, Injectable } from '@angular/core';
import { createModelSelector, Store } from '@ngxs/store';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import {
  OrderEntryRequestOrderEntryTransactions,
  OrderEntrySelectProduct,
} from '@app/store/order-entry/order-entry.actions';
import type { OrderEntryProduct } from '@app/store/order-entry/order-entry.types';
import { ProductListState } from '@app/store/order-entry/product-list.state';

const getViewState = createModelSelector({
  products: ProductListState.getProducts,
  messages: ProductListState.getMessages,
  selectedProduct: ProductListState.getSelectedProduct,
});

@Injectable({ providedIn: 'root' })
export class OrderEntryProductFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);
  /**
   * Kept outside the view state because the flow step takes it as a stream of its own.
   */
  readonly isStepValid$ = this.store.select(ProductListState.isProductStepValid);

  selectProduct(product: OrderEntryProduct): void {
    this.store.dispatch(new OrderEntrySelectProduct(product));
  }

  /** The answer to the transaction types moves the wizard on. */
  submitStep(): void {
    const product = this.store.selectSnapshot(ProductListState.getSelectedProduct);
    // Without a selected product nothing is dispatched and no loading starts, as the request
    // cannot be built without one.
    if (product) {
      this.loadingService.dispatch(new OrderEntryRequestOrderEntryTransactions(product), { target: FLOW_MAIN_TARGET });
    }
  }
}
