import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { from, of, pipe, switchMap, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { ToastService } from '@app/interaction/toast/toast.service';
import { PortfolioSummaryFetch } from '../portfolio/portfolio.actions';
import { OrderEntryEndpoint } from './order-entry-wizard';
import {
  OrderEntryRequestOrderEntryProducts,
  OrderEntryRequestOrderEntryTransactions,
  OrderEntrySelectProduct,
} from './order-entry.actions';
import { OrderEntryRequestPreTradeApproval } from './pre-trade-approval.actions';
import type { OrderEntryProduct, OrderEntryProductsResponse } from './order-entry.types';
import { offersChoice } from './order-messages';
import { canSkipProductChoice } from './product-choice';

export interface ProductListStateModel {
  products: OrderEntryProductsResponse | null;
  selectedProduct: OrderEntryProduct | null;
}

type ProductListContext = StateContext<ProductListStateModel>;

/** What the participant can trade, and what of it the order is about. */
@State<ProductListStateModel>({
  name: 'productList',
  defaults: { products: null, selectedProduct: null },
})
@Injectable()
export class ProductListState {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);
  private readonly toastService = inject(ToastService);

  @Selector()
  static getProducts({ products }: ProductListStateModel): readonly OrderEntryProduct[] {
    return products?.entries ?? [];
  }

  @Selector()
  static getMessages({ products }: ProductListStateModel): readonly ServerMessage[] | null {
    return products?.messages?.entries ?? null;
  }

  @Selector()
  static canSkipProductSelection({ products }: ProductListStateModel): boolean {
    return canSkipProductChoice(products);
  }

  @Selector()
  static getSelectedProduct({ selectedProduct }: ProductListStateModel): OrderEntryProduct | null {
    return selectedProduct;
  }

  @Selector()
  static isProductStepValid({ products, selectedProduct }: ProductListStateModel): boolean {
    return !!products?.transactionAllowed && !!selectedProduct;
  }

  /** Completes with the transaction types when the single product needs no choice. */
  @Action(OrderEntryRequestOrderEntryProducts)
  requestProducts(context: ProductListContext, { request }: OrderEntryRequestOrderEntryProducts): Observable<unknown> {
    return this.webApi
      .post<OrderEntryProductsResponse>(OrderEntryEndpoint.CONTROLLER, OrderEntryEndpoint.PRODUCTS, request)
      .pipe(
        loadInto(
          this,
          context,
          (products) => ({
            products,
            selectedProduct: products.entries?.length === 1 ? products.entries[0] : null,
          }),
          { expects: offersChoice },
        ),
        switchMap((products) =>
          canSkipProductChoice(products)
            ? context.dispatch(new OrderEntryRequestOrderEntryTransactions(products.entries![0], true))
            : of(undefined),
        ),
      );
  }

  @Action(OrderEntryRequestPreTradeApproval)
  requestApproval(context: ProductListContext): Observable<unknown> {
    return this.lastingChanges.make(this, 'approval', {
      send: () => this.webApi.post(OrderEntryEndpoint.CONTROLLER, OrderEntryEndpoint.REQUEST_APPROVAL, {}),
      receive: pipe(
        handleRequestErrors(context),
        switchMap(() => {
          context.dispatch(new PortfolioSummaryFetch());
          return from(
            this.toastService.presentToast({
              header: 'orderEntry.title.PreTradeRequestApprovalConfirmation',
              message: 'orderEntry.info.PreTradeRequestApprovalConfirmation',
              icon: 'information-circle',
              iconCategory: 'info',
              position: 'top',
              timeout: 10000,
              dismissible: true,
            }),
          );
        }),
      ),
      fetchAnew: () => context.dispatch(new PortfolioSummaryFetch()),
    });
  }

  @Action(OrderEntrySelectProduct)
  selectProduct(context: ProductListContext, { product }: OrderEntrySelectProduct): void {
    context.patchState({ selectedProduct: product });
  }
}
