/** Tells the server which order is meant; the calls that follow name none. */
export class OrderCancellationRequestOrderCancellationDetails {
  static readonly type = '[Order Cancellation] Request Order Cancellation Details';
  constructor(public readonly id: string) {}
}

export class OrderCancellationRequestOrderCancellationAgreement {
  static readonly type = '[Order Cancellation] Request Order Cancellation Agreement';
}

export class OrderCancellationSubmitOrderCancellation {
  static readonly type = '[Order Cancellation] Submit Order Cancellation';
}

/** Refreshes everything that shows the order or what it is taken from. */
export class OrderCancellationCompleted {
  static readonly type = '[Order Cancellation] Completed';
}
