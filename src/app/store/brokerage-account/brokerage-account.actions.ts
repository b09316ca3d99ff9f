export class BrokerageAccountRequestBrokerageAccountLocation {
  static readonly type = '[Brokerage Account] Request Brokerage Account Location';
  constructor(public readonly brokerageAccountId?: string | null) {}
}
