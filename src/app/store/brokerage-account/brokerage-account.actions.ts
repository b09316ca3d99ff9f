/** Each asks the server for the data of the step that it names, and brings it what the step before took. */
export class BrokerageAccountRequestBrokerageAccountLocation {
  static readonly type = '[Brokerage Account] Request Brokerage Account Location';
  constructor(public readonly brokerageAccountId?: string | null) {}
}

export class BrokerageAccountRequestBrokerageAccountDetails {
  static readonly type = '[Brokerage Account] Request Brokerage Account Details';
}

export class BrokerageAccountRequestBrokerageBankDetails {
  static readonly type = '[Brokerage Account] Request Brokerage Bank Details';
}

export class BrokerageAccountRequestTaxpayerDetails {
  static readonly type = '[Brokerage Account] Request Taxpayer Details';
}

export class BrokerageAccountRequestBrokerageAccountSummary {
  static readonly type = '[Brokerage Account] Request Brokerage Account Summary';
}

export class BrokerageAccountSubmitBrokerageAccount {
  static readonly type = '[Brokerage Account] Submit Brokerage Account';
}

export class BrokerageAccountBrokerageAccountCompleted {
  static readonly type = '[Brokerage Account] Brokerage Account Completed';
}
