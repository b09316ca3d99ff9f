/*
 * Carries the requests that pages and other states make about a single transaction. NGXS finds the
 * handler by the static type string, so each string has to stay unique, and the constructor
 * arguments are what the handler receives. The refresh has none, because its handler takes the id
 * from the state.
 */
import type { DistributionType } from './transaction-details.types';

export class TransactionDetailsFetchTransactionDetails {
  static readonly type = '[Transaction Details] Fetch Transaction details';
  constructor(public readonly id: string) {}
}

/** Dispatched by whatever changes the transaction shown last. */
export class TransactionDetailsRefresh {
  static readonly type = '[Transaction Details] Refresh';
}

/** Sends the money or the shares again. */
export class TransactionDetailsRetryDistribution {
  /**
   * This static type names the action; the instance property of the same name below holds the kind
   * of distribution.
   */
  static readonly type = '[Transaction Details] Retry Distribution';
  constructor(
    /** Of the account. */
    public readonly id: string | null | undefined,
    public readonly transactionId: string,
    public readonly type: DistributionType,
  ) {}
}

export class TransactionDetailsCancelTransfer {
  static readonly type = '[Transaction Details] Cancel Transfer';
  constructor(public readonly transactionId: string) {}
}

export class TransactionDetailsSelectHistory {
  static readonly type = '[Transaction Details] Select History';
  constructor(public readonly type: DistributionType) {}
}
