import type { OrderEntryProductsResponse } from './order-entry.types';

/** A single product about which nothing is to be said needs no question. */
export function canSkipProductChoice(products: OrderEntryProductsResponse | null | undefined): boolean {
  return products?.entries?.length === 1 && !products.messages?.entries?.length && products.transactionAllowed === true;
}
