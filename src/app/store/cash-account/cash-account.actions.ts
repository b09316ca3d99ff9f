import type { DynamicFormData } from '@app/interaction/server-form';

export class CashAccountRequestCashAccountLocation {
  static readonly type = '[Cash Account] Request Cash Account Location';
  constructor(public readonly bankAccountId?: string | null) {}
}

export class CashAccountSelectCountry {
  static readonly type = '[Cash Account] Select Country';
  constructor(public readonly countryId: string | null) {}
}

export class CashAccountRequestCashAccountDetails {
  static readonly type = '[Cash Account] Request Cash Account Details';
}

/** This and the next two bring the values of the step before the one they name. */
export class CashAccountRequestCashAccountBankDetails {
  static readonly type = '[Cash Account] Request Cash Account Bank Details';
  constructor(public readonly data: DynamicFormData) {}
}

export class CashAccountRequestCashAccountBeneficiary {
  static readonly type = '[Cash Account] Request Cash Account Beneficiary';
  constructor(public readonly data: DynamicFormData) {}
}

export class CashAccountRequestCashAccountSummary {
  static readonly type = '[Cash Account] Request Cash Account Summary';
  constructor(public readonly data: DynamicFormData) {}
}

export class CashAccountSubmitCashAccount {
  static readonly type = '[Cash Account] Submit Cash Account';
}

export class CashAccountCashAccountCompleted {
  static readonly type = '[Cash Account] Cash Account Completed';
}
