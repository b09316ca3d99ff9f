/** The steps of an order by the last part of their address. */
export enum OrderEntryStep {
  PRODUCT = 'product',
  TRANSACTION = 'transaction',
  GROUP = 'group',
  ORDER_TYPE = 'order-type',
  ORDER_QUANTITY = 'order-quantity',
  ALLOC_QUANTITY = 'alloc-quantity',
  AGREEMENT = 'agreement',
  ACCOUNTS = 'accounts',
  SUMMARY = 'summary',
  CONFIRMATION = 'confirmation',
}

/**
 * CONTROLLER is the first argument of a call to WebApiService, and the other members name the
 * action beneath it. With "as const" the values keep their literal types and cannot be assigned to
 * in TypeScript.
 */
export const OrderEntryEndpoint = {
  CONTROLLER: 'orderEntry',
  PRODUCTS: 'products',
  TRANSACTIONS: 'transactions',
  GROUPS: 'groups',
  DETAILS: 'details',
  SIMULATE: 'simulate',
  VERIFY: 'verify',
  DISTRIBUTION: 'distribution',
  REVIEW: 'review',
  AGREEMENT: 'agreement',
  SUBMIT: 'submit',
  CONFIRMATION: 'confirmation',
  REQUEST_APPROVAL: 'requestApproval',
} as const;
