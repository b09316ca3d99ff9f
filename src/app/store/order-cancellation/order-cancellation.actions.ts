export class OrderCancellationRequestOrderCancellationDetails {
  static readonly type = '[Order Cancellation] Request Order Cancellation Details';
  constructor(public readonly id: string) {}
}
