/** Each asks the server for the data of the step that it names, and brings it what the step before took. */
export class LegacyCashAccountRequestLegacyCashAccountNumber {
  static readonly type = '[Legacy Cash Account] Request Legacy Cash Account Number';
  constructor(public readonly cashAccountId?: string | null) {}
}

/** Fills the first form from the account as the server has it. */
export class LegacyCashAccountResetLegacyCashAccountNumber {
  static readonly type = '[Legacy Cash Account] Reset Legacy Cash Account Number';
}

export class LegacyCashAccountAccountNumberSelectedCountryChange {
  static readonly type = '[Legacy Cash Account] Account Number Selected Country Change';
}

export class LegacyCashAccountRequestLegacyCashAccountDetails {
  static readonly type = '[Legacy Cash Account] Request Legacy Cash Account Details';
}

export class LegacyCashAccountRequestLegacyCashAccountBankDetails {
  static readonly type = '[Legacy Cash Account] Request Legacy Cash Account Bank Details';
}

export class LegacyCashAccountLegacyCashAccountBankSearch {
  static readonly type = '[Legacy Cash Account] Legacy Cash Account Bank Search';
}

export class LegacyCashAccountRequestLegacyCashAccountSummary {
  static readonly type = '[Legacy Cash Account] Request Legacy Cash Account Summary';
}

export class LegacyCashAccountSubmitLegacyCashAccount {
  static readonly type = '[Legacy Cash Account] Submit Legacy Cash Account';
}

export class LegacyCashAccountLegacyCashAccountCompleted {
  static readonly type = '[Legacy Cash Account] Legacy Cash Account Completed';
}
