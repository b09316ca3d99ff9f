/*
 * Names what can happen to an order, from the request for its products to the refresh after it was
 * submitted. The classes only carry data; the states listen for them and make the calls. NGXS
 * matches them by their static type string, so two actions with the same string would reach the
 * same handlers. In the usual run product, transaction, group, order type, quantity, accounts and
 * review follow one another, and the submission and its confirmation close it.
 */
import type { ServerMessage } from '@app/base/types';
import type { TradeGroup } from './trade-groups';
import type { GroupTotalItem } from './group-totals';
import type { OrderEntryProductsRequest } from './order-entry-requests';
import type { OrderEntryProduct, OrderEntryResponse, OrderEntryTransaction, OrderType } from './order-entry.types';

export type { OrderEntryProductsRequest } from './order-entry-requests';

export class OrderEntryRequestOrderEntryProducts {
  static readonly type = '[Order Entry] Request Order Entry Products';
  constructor(public readonly request: OrderEntryProductsRequest) {}
}

export class OrderEntrySelectProduct {
  static readonly type = '[Order Entry] Select Product';
  constructor(public readonly product: OrderEntryProduct) {}
}

export class OrderEntryRequestOrderEntryTransactions {
  static readonly type = '[Order Entry] Request Order Entry Transactions';
  constructor(
    public readonly product: OrderEntryProduct,
    /** The participant was not asked for the product, so the wizard has not opened yet. */
    public readonly skipProductSelection = false,
  ) {}
}

export class OrderEntrySelectTransaction {
  static readonly type = '[Order Entry] Select Transaction';
  constructor(public readonly transaction: OrderEntryTransaction) {}
}

export class OrderEntryRequestOrderEntryGroups {
  static readonly type = '[Order Entry] Request Order Entry Groups';
}

export class OrderEntrySelectGroup {
  static readonly type = '[Order Entry] Select Group';
  constructor(public readonly group: TradeGroup) {}
}

export class OrderEntryRequestOrderEntryDetails {
  static readonly type = '[Order Entry] Request Order Entry Details';
  /** Without an id it is about the selected group. */
  constructor(public readonly groupId?: string) {}
}

/**
 * Goes out as a simulate call, just as the simulation of the quantity does. Unless told otherwise
 * it does not ask to move to the quantity step.
 */
export class OrderEntryRequestOrderTypeSimulation {
  static readonly type = '[Order Entry] Request Order Type Simulation';
  constructor(public readonly canMoveToQuantityStep = false) {}
}

export class OrderEntryUpdateSelectedOrderType {
  static readonly type = '[Order Entry] Update Selected Order Type';
  constructor(public readonly selectedOrderType: OrderType) {}
}

export class OrderEntryExtractMessagesFromOrderTypeResponse {
  static readonly type = '[Order Entry] Extract messages from order Type response';
  constructor(public readonly response: OrderEntryResponse | null) {}
}

/** Hands the answer of the order type step on to the quantity step. */
export class OrderEntrySetDetailForOrderResponse {
  static readonly type = '[Order Entry] set detail for order response';
}

/**
 * A newer simulation takes the place of one still running: the dispatch of the older one fails and
 * its answer is not shown.
 */
export class OrderEntryRequestOrderEntrySimulation {
  static readonly type = '[Order Entry] Request Order Entry Simulation';
  constructor(public readonly shouldUpdateFormFields = false) {}
}

/**
 * Waits until a simulation of another quantity has been answered, then sends its own call. The
 * wizard moves on when the answer allows the order; a refusal, for the whole order or by an error
 * message of its group, makes the dispatch fail and the wizard stay.
 */
export class OrderEntryRequestOrderEntryVerification {
  static readonly type = '[Order Entry] Request Order Entry Verification';
}

/**
 * Opens the positions behind one group total. Opening alone does not change the quantity that is
 * sent; only an entry there does.
 */
export class OrderEntrySelectGroupTotal {
  static readonly type = '[Order Entry] Select Group Total';
  constructor(public readonly groupTotal: GroupTotalItem) {}
}

/** Takes over what was entered position by position; until then it can be taken back. */
export class OrderEntryAcceptIndividualQuantities {
  static readonly type = '[Order Entry] Accept Individual Quantities';
}

/** Gives back the order as it was before its positions were opened, or as it was last accepted there. */
export class OrderEntryDropUnacceptedQuantities {
  static readonly type = '[Order Entry] Drop Unaccepted Quantities';
}

export class OrderEntrySelectAllQuantity {
  static readonly type = '[Order Entry] Select All Quantity';
}

export class OrderEntryUpdateOrderQuantityForm {
  static readonly type = '[Order Entry] Update Order Quantity Form';
  constructor(public readonly quantity: number | string | null | undefined) {}
}

export class OrderEntryUpdateGroupQuantityInOrderIndividualForm {
  static readonly type = '[Order Entry] Update Group Quantity In Order Individual Form';
}

export class OrderEntryClearIndividualOrderEntryGroupQuantities {
  static readonly type = '[Order Entry] Clear Individual OrderEntry Group Quantities';
}

export class OrderEntryResetOrderIndividualForm {
  static readonly type = '[Order Entry] Reset Order Individual Form';
}

export class OrderEntryResetOrderQuantityForm {
  static readonly type = '[Order Entry] Reset Order Quantity Form';
}

export class OrderEntryExtractMessagesFromOrderResponse {
  static readonly type = '[Order Entry] Extract messages from order response';
  constructor(public readonly response: OrderEntryResponse | null) {}
}

/**
 * Only the newest request counts. One sent for account 1 fails once a later one for account 2 has
 * taken over, even if its answer comes last.
 */
export class OrderEntryRequestOrderEntryDistribution {
  static readonly type = '[Order Entry] Request Order Entry Distribution';
}

export class OrderEntryCheckForAnyPreselectedAccounts {
  static readonly type = '[Order Entry] Check For Any Preselected Accounts';
}

export class OrderEntryUpdateMessages {
  static readonly type = '[Order Entry] Update Messages';
  constructor(public readonly messages: ServerMessage[]) {}
}

export class OrderEntryResetOrderAccountSelectionForm {
  static readonly type = '[Order Entry] Reset Order Account Selection Form';
}

/**
 * Brings in the agreement along with the review. The dispatch fails when the chosen account
 * changes before both are answered, so the summary does not show another account than the order
 * has.
 */
export class OrderEntryRequestOrderEntryReview {
  static readonly type = '[Order Entry] Request Order Entry Review';
  constructor(public readonly agreementAccepted?: boolean) {}
}

export class OrderEntryRequestOrderEntryAgreement {
  static readonly type = '[Order Entry] Request Order Entry Agreement';
}

/**
 * Sends the order once: a second dispatch fails while the first is under way, and one after an
 * accepted order moves the wizard on without another submit call. A refused order can be
 * dispatched again.
 */
export class OrderEntrySubmitOrderEntry {
  static readonly type = '[Order Entry] Submit Order Entry';
}

/**
 * Follows an accepted submission. If it fails, the submission still counts as done.
 */
export class OrderEntryRequestOrderEntryConfirmation {
  static readonly type = '[Order Entry] Request Order Entry Confirmation';
}

/** Refreshes everything that shows what the order has changed. */
export class OrderEntrySubmitOrderEntryCompleted {
  static readonly type = '[Order Entry] Submit Order Entry Completed';
}

export class OrderEntryStartUserSurveyFromOrderConfirmation {
  static readonly type = '[Order Entry] Start User Survey From Order Confirmation';
}
