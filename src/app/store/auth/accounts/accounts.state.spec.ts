/*
 * Checks that the accounts survive a restart, damaged texts and a store that cannot be read for a
 * while. The real AccountsState and SecureStorageState run against a fake device that keeps a
 * single text in a variable. Tests set or inspect that text directly, send actions through the
 * store and compare the order of the user ids.
 */
import { ErrorHandler } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { firstValueFrom } from 'rxjs';
import {
  AccountsAddAccount,
  AccountsRemoveAccount,
  AccountsSetFormattingLocaleForUser,
} from '@app/server/actions/auth.actions';
import { SecureStorageService } from '@app/device/secure-storage/secure-storage.service';
import { SecureStorageState } from '@app/device/secure-storage/secure-storage.state';
import { AccountsLoadStoredAccounts, AccountsSetCompanyLanguageForUser } from './accounts.actions';
import { AccountsState } from './accounts.state';

describe('stored accounts', () => {
  let stored: string | null;
  let canRead: boolean;
  const handleError = vi.fn();

  beforeEach(() => {
    // The fake device outlives a single test through these variables, so they are reset before
    // each one.
    stored = null;
    canRead = true;
    handleError.mockReset();
    const device: Partial<SecureStorageService> = {
      getValueForKey: async () => {
        if (!canRead) {
          throw new Error('not now');
        }
        return stored;
      },
      // The key is ignored, since the accounts are all that these tests store.
      setValueForKey: async (_key, value) => void (stored = value),
    };
    TestBed.configureTestingModule({
      providers: [
        provideStore([AccountsState, SecureStorageState]),
        { provide: SecureStorageService, useValue: device },
        { provide: ErrorHandler, useValue: { handleError } },
      ],
    });
  });

  // The default value keeps firstValueFrom from rejecting when a dispatch completes without
  // emitting.
  const dispatch = (action: object) => firstValueFrom(TestBed.inject(Store).dispatch(action), { defaultValue: null });
  const userIds = () =>
    TestBed.inject(Store)
      .selectSnapshot(AccountsState.getAccounts)
      .map(({ userId }) => userId);
  // Months count from zero, so at(1) is 1 January 2025.
  const at = (day: number) => new Date(2025, 0, day);

  it('come back after a restart, the last used first', async () => {
    await dispatch(new AccountsAddAccount({ userId: 'A', lastUsed: at(1) }));
    await dispatch(new AccountsAddAccount({ userId: 'UATB', lastUsed: at(2), companyName: 'old' }));
    await dispatch(new AccountsAddAccount({ userId: 'C', lastUsed: at(2) }));
    // Adding A again replaces the first entry and moves it to the end: the list is now UATB, C, A.
    await dispatch(new AccountsAddAccount({ userId: 'A', lastUsed: at(3) }));
    await dispatch(new AccountsSetCompanyLanguageForUser({ userId: 'A', language: { code: 'de', name: 'Deutsch' } }));
    // No account has this id, so the change must neither fail nor create an entry.
    await dispatch(new AccountsSetFormattingLocaleForUser('nobody', 'de-CH'));
    await dispatch(new AccountsLoadStoredAccounts());
    // A was used on day 3 and comes first. UATB and C share day 2, and the stable sort leaves them
    // in the order in which they were added.
    expect(userIds()).toEqual(['A', 'UATB', 'C']);
    expect(TestBed.inject(Store).selectSnapshot(AccountsState.getAccounts)[0]).toEqual({
      userId: 'A',
      lastUsed: at(3),
      selectedLanguage: { code: 'de', name: 'Deutsch' },
      userCompanyLanguageSet: true,
    });

    await dispatch(new AccountsRemoveAccount('A'));
    await dispatch(new AccountsRemoveAccount('UATB'));
    await dispatch(new AccountsRemoveAccount('C'));
    // The write is not awaited by the action, so the test has to wait until the device holds the
    // empty list.
    await vi.waitFor(() => expect(stored).toBe('{"accounts":[]}'));
  });

  it.each(['{"accounts":', '[]', '"text"', '{"accounts":7}'])('opens the login although %s is stored', async (text) => {
    stored = text;
    await dispatch(new AccountsLoadStoredAccounts());
    expect(userIds()).toEqual([]);
    // The first text ends in a colon and is the one that JSON.parse rejects, so it is reported
    // once. The other three parse but hold no array of accounts, which gives an empty list without
    // a report.
    expect(handleError).toHaveBeenCalledTimes(text.endsWith(':') ? 1 : 0);
  });

  it('offers the accounts that are whole beside others that are damaged', async () => {
    stored = '{"accounts":[null,{},{"userId":"A"},{"userId":"B","lastUsed":5}]}';
    await dispatch(new AccountsLoadStoredAccounts());
    // The null and the entry without a user id are dropped. B comes before A because A has no
    // lastUsed and counts as 0 against 5.
    expect(userIds()).toEqual(['B', 'A']);
  });

  it('keeps the accounts that could not be read when another one is added', async () => {
    stored = '{"accounts":[{"userId":"A"}]}';
    canRead = false;
    // The read fails here, so A is unknown in memory although the device still holds it.
    await dispatch(new AccountsLoadStoredAccounts());
    canRead = true;
    await dispatch(new AccountsAddAccount({ userId: 'B' }));
    // Writing only what is in memory would have erased A. It is put in front of B, and since
    // neither has a lastUsed, the sorted list keeps that order.
    await vi.waitFor(() => expect(stored).toBe('{"accounts":[{"userId":"A"},{"userId":"B"}]}'));
    expect(userIds()).toEqual(['A', 'B']);
  });
});
