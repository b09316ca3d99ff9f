/*
 * Keeps the list of accounts in memory and mirrors it to the secure store of the device as one
 * JSON text. Loading reads that text and replaces the list; adding, removing and changing an
 * account build a new list and pass it to keep, which updates the state first and then writes. If
 * stored accounts were missed by an earlier read, keep merges them in before writing. Texts from
 * the device go through readAccounts, which yields an empty list rather than an error.
 */
import { ErrorHandler, inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { map, type Observable } from 'rxjs';
import { UnboxDates } from '@app/base/formatting';
import {
  AccountsAddAccount,
  AccountsRemoveAccount,
  AccountsSetFormattingLocaleForUser,
  type StoredAccount,
} from '@app/server/actions/auth.actions';
import { toJsonText } from '@app/server/web-api/json-text';
import { SecureStorageFacade } from '@app/device/secure-storage/secure-storage.facade';
import { StorageKey } from '@app/device/secure-storage/storage-key';
import {
  AccountsLoadStoredAccounts,
  AccountsSetBiometricStatusForUser,
  AccountsSetCommunicationsVisibilityForUser,
  AccountsSetCompanyLanguageForUser,
  AccountsSetTalvorAccessDispatchTargetForUser,
} from './accounts.actions';

export interface AccountsStateModel {
  /** In the order in which they were added. */
  accounts: StoredAccount[];
}

type AccountsContext = StateContext<AccountsStateModel>;

/** Everybody who has logged in on this device, kept in its secure store. */
@State<AccountsStateModel>({ name: 'accounts', defaults: { accounts: [] } })
@Injectable()
export class AccountsState {
  private readonly secureStorage = inject(SecureStorageFacade);
  private readonly errorHandler = inject(ErrorHandler);

  @Selector()
  static hasStoredAccounts({ accounts }: AccountsStateModel): boolean {
    return accounts.length > 0;
  }

  @Selector()
  static hasSingleAccount({ accounts }: AccountsStateModel): boolean {
    return accounts.length === 1;
  }

  /** The most recently used first. */
  @Selector()
  static getAccounts({ accounts }: AccountsStateModel): StoredAccount[] {
    // toSorted returns a copy, so the order of adding in the state is untouched. An account
    // without lastUsed counts as 0 and goes to the end; equal dates keep their order.
    return accounts.toSorted((one, other) => Number(other.lastUsed ?? 0) - Number(one.lastUsed ?? 0));
  }

  @Action(AccountsLoadStoredAccounts)
  loadStoredAccounts(context: AccountsContext): Observable<void> {
    return this.secureStorage
      .read(StorageKey.ACCOUNTS)
      .pipe(map((text) => void context.patchState({ accounts: this.readAccounts(text) })));
  }

  @Action(AccountsAddAccount)
  addAccount(context: AccountsContext, { account }: AccountsAddAccount): void {
    // An account with the same id is replaced as a whole, not merged, and moves to the end, so an
    // id occurs once after adding.
    this.keep(context, [...without(context, account.userId), account]);
  }

  @Action(AccountsRemoveAccount)
  removeAccount(context: AccountsContext, { userId }: AccountsRemoveAccount): void {
    this.keep(context, without(context, userId));
  }

  @Action(AccountsSetBiometricStatusForUser)
  setBiometricStatus(context: AccountsContext, { payload }: AccountsSetBiometricStatusForUser): void {
    this.change(context, payload.userId, { biometricEnabled: payload.enabled });
  }

  @Action(AccountsSetCompanyLanguageForUser)
  setCompanyLanguageForUser(context: AccountsContext, { payload }: AccountsSetCompanyLanguageForUser): void {
    // The flag is set along with the language, even when the language is undefined.
    this.change(context, payload.userId, { selectedLanguage: payload.language, userCompanyLanguageSet: true });
  }

  @Action(AccountsSetTalvorAccessDispatchTargetForUser)
  setTalvorAccessDispatchTargetForUser(
    context: AccountsContext,
    { userId, dispatchTarget }: AccountsSetTalvorAccessDispatchTargetForUser,
  ): void {
    this.change(context, userId, { talvorAccessDispatchTarget: dispatchTarget });
  }

  @Action(AccountsSetFormattingLocaleForUser)
  setFormattingLocaleForUser(
    context: AccountsContext,
    { userId, formattingLocale }: AccountsSetFormattingLocaleForUser,
  ): void {
    this.change(context, userId, { formattingLocale });
  }

  @Action(AccountsSetCommunicationsVisibilityForUser)
  setCommunicationsVisibilityForUser(
    context: AccountsContext,
    { userId, visible }: AccountsSetCommunicationsVisibilityForUser,
  ): void {
    this.change(context, userId, { communicationsVisible: visible });
  }

  private change(context: AccountsContext, userId: string | undefined, changes: Partial<StoredAccount>): void {
    const { accounts } = context.getState();
    // An unknown or undefined id ends here, which spares a write and leaves the list as it is.
    if (accounts.some((account) => account.userId === userId)) {
      this.keep(
        context,
        accounts.map((account) => (account.userId === userId ? { ...account, ...changes } : account)),
      );
    }
  }

  /** Nobody waits for the device: the next change writes the whole list again. */
  private keep(context: AccountsContext, accounts: StoredAccount[]): void {
    // The state has to change before the write, because the callback below takes the list from the
    // state and not from the parameter.
    context.patchState({ accounts });
    this.secureStorage
      .write(StorageKey.ACCOUNTS, (missed) => {
        // A text arrives here when the device held accounts that an earlier read could not
        // deliver. Those with an unknown id go in front, as the older ones; for a known id the
        // version in memory wins. With A missed and B in memory the list becomes A, B.
        if (missed) {
          const current = context.getState().accounts;
          const known = new Set(current.map(({ userId }) => userId));
          const forgotten = this.readAccounts(missed).filter(({ userId }) => !known.has(userId));
          context.patchState({ accounts: [...forgotten, ...current] });
        }
        // Read again when the text is needed, so it includes the merged accounts and changes made
        // since the write was requested.
        return toJsonText({ accounts: context.getState().accounts });
      })
      .subscribe();
  }

  /** A text that is damaged must not lock the participant out of the login. */
  private readAccounts(text: string | null): StoredAccount[] {
    try {
      // A missing text is parsed as 'null' and ends as an empty list without an error being
      // reported.
      const stored = UnboxDates(JSON.parse(text ?? 'null')) as Partial<AccountsStateModel> | null;
      // Entries without a user id are dropped one by one, so a damaged entry does not cost the
      // participant the whole ones.
      return Array.isArray(stored?.accounts) ? stored.accounts.filter((account) => !!account?.userId) : [];
    } catch (error) {
      this.errorHandler.handleError(error);
      return [];
    }
  }
}

/**
 * Builds a new array and leaves the state alone; an id that is not in the list removes nothing.
 */
function without(context: AccountsContext, userId: string): StoredAccount[] {
  return context.getState().accounts.filter((account) => account.userId !== userId);
}
