/*
 * Gives the shapes of the requests that take an order from its start to its submission. The calls
 * have separate types, and a quantity travels either as one total or as a list of identified
 * amounts. These are types alone, so nothing here checks a value at run time.
 */
import type { PaymentMethod } from '@app/base/enums';

/** What an order is started with. */
export interface OrderEntryProductsRequest {
  planModuleId?: string;
  initProductType?: string;
  planId?: string;
  groupId?: string;
  transactionType?: string;
  source?: string;
  sourceId?: string;
}

export interface OrderEntryTransactionsRequest {
  productType: string;
}

export interface OrderEntryGroupsRequest {
  transactionType: string | undefined;
}

export interface OrderEntryDetailsRequest {
  showDetails: false;
  groupId: string | undefined;
}

/** The quantity taken from one position or group total. */
export interface IdentifiedQuantity {
  $type: 'id';
  id: string | null;
  amount: number;
}

/** The order as entered so far. */
export interface OrderEntryOrderRequest {
  limitPrice: number | null;
  goodTillDate: Date | null;
  tradingLocation: string | null;
  orderEffectiveDate: null;
  showDetails: boolean | null | undefined;
  /**
   * Null once the order is entered by position or by group: a total of 12 goes out with both lists
   * null, while 7, 5 and 0 by position go out with a null total.
   */
  totalQuantity: number | null;
  allocationQuantities: IdentifiedQuantity[] | null;
  groupQuantities?: IdentifiedQuantity[] | null;
}

export interface OrderEntryDistributionRequest {
  cashAccountId: string | null | undefined;
  depotAccountId: string | null | undefined;
  paymentMethod: PaymentMethod | null | undefined;
  /**
   * Typed as the literal true, so a request that says false does not compile.
   */
  termsAndConditionsAccepted: true;
}

export interface OrderEntryReviewRequest {
  termsAndConditionsAccepted?: boolean;
}

/** The order as it is submitted. */
export interface OrderEntryRequest {
  $type: 'OrderEntryRequest';
  cashAccountId: string | null | undefined;
  depotAccountId: string | null | undefined;
  sendToMarket: boolean | null | undefined;
  termsAndConditionsAccepted: true;
  paymentMethod: PaymentMethod | null;
}
