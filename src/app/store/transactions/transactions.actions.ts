export class TransactionsFetch {
  static readonly type = '[Transactions] Fetch';
}

/** Dispatched by whatever changes transactions; fetches only what was asked for before. */
export class TransactionsRefresh {
  static readonly type = '[Transactions] Refresh';
}

/** Offers every type and year of the completed transactions and shows them all. */
export class TransactionsCreateCompletedTransactionsFilters {
  static readonly type = '[Transactions] Create Completed Transactions Filters';
}

/** Hands the chips, chosen as they are, to the page that changes them. */
export class TransactionsResetCompletedTransactionsFilters {
  static readonly type = '[Transactions] Reset Completed Transactions Filters';
}

export class TransactionsStartOrderCancellation {
  static readonly type = '[Transactions] Start Order Cancellation';
  constructor(public readonly transactionId: string) {}
}
