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

export class OrderEntryRequestOrderEntryProducts {
  static readonly type = '[Order Entry] Request Order Entry Products';
  constructor(public readonly request: OrderEntryProductsRequest) {}
}

export class OrderEntryRequestPreTradeApproval {
  static readonly type = '[Order Entry] Request Pre Trade Approval';
}
