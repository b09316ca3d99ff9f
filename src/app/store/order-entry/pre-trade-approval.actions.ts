/** By itself, because every start loads it. */
export class OrderEntryRequestPreTradeApproval {
  static readonly type = '[Order Entry] Request Pre Trade Approval';
}
