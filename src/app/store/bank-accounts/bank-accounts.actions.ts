import type { BankAccount } from './bank-account';

export class BankAccountsFetch {
  static readonly type = '[Bank Accounts] Fetch';
}

/** Fetches the accounts again where they have been fetched before. */
export class BankAccountsRefresh {
  static readonly type = '[Bank Accounts] Refresh';
}

/** Opens the entry of a cash account; without an id, of a new one. */
export class BankAccountsStartCashAccountEntry {
  static readonly type = '[Bank Accounts] Start Cash Account Entry';
  constructor(public readonly accountId: string | null = null) {}
}

/** Opens the entry of a brokerage account; without an id, of a new one. */
export class BankAccountsStartBrokerageAccountEntry {
  static readonly type = '[Bank Accounts] Start Brokerage Account Entry';
  constructor(public readonly accountId: string | null = null) {}
}

export class BankAccountsStartFsaEntry {
  static readonly type = '[Bank Accounts] Start FSA Entry';
}

export class BankAccountsConfirmAccountDeletion {
  static readonly type = '[Bank Accounts] Confirm Account Deletion';
  constructor(public readonly account: BankAccount) {}
}

export class BankAccountsDeleteAccount {
  static readonly type = '[Bank Accounts] delete account';
  constructor(public readonly account: BankAccount) {}
}

export class BankAccountsSetDefaultAccount {
  static readonly type = '[Bank Accounts] set default account';
  constructor(public readonly account: BankAccount) {}
}

export class BankAccountsDeleteAccountCompleted {
  static readonly type = '[Bank Accounts] Delete Account Completed';
}
