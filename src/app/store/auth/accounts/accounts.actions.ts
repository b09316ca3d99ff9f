/*
 * Names the changes to the accounts remembered on the device, which AccountsState handles. Loading
 * replaces the list in memory, while the others alter one field group of a single account, found
 * by its user id, and lead to a write.
 */
import type { BiometricStatus, DispatchTarget } from '@app/server/actions/auth.actions';
import type { Culture } from '@app/server/language/translate.actions';

export class AccountsLoadStoredAccounts {
  static readonly type = '[Accounts] Load Stored Accounts';
}

export class AccountsSetBiometricStatusForUser {
  static readonly type = '[Accounts] Set Biometric Status For User';
  constructor(public readonly payload: { userId: string; enabled: BiometricStatus }) {}
}

export class AccountsSetCompanyLanguageForUser {
  static readonly type = '[Accounts] Set Company Language For User';
  constructor(public readonly payload: { userId?: string; language?: Culture }) {}
}

export class AccountsSetTalvorAccessDispatchTargetForUser {
  static readonly type = '[Accounts] Set Talvor Access Dispatch Target For User';
  /**
   * The user id may be undefined, as when no account is current; an id that matches no account
   * changes nothing and writes nothing.
   */
  constructor(
    public readonly userId: string | undefined,
    public readonly dispatchTarget?: DispatchTarget | null,
  ) {}
}

export class AccountsSetCommunicationsVisibilityForUser {
  static readonly type = '[Accounts] Set Communications Visibility For User';
  constructor(
    public readonly userId: string | undefined,
    public readonly visible: boolean,
  ) {}
}
