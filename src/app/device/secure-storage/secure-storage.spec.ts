import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { firstValueFrom } from 'rxjs';
import { BuildConfig } from '@app/base/settings/build-config';
import { SecureStorageService } from './secure-storage.service';
import { SecureStoreGetValueForKey, SecureStoreSetValueForKey } from './secure-store.actions';
import { SecureStorageFacade } from './secure-storage.facade';
import { SecureStorageState } from './secure-storage.state';

describe('secure storage', () => {
  let store: Store;
  let facade: SecureStorageFacade;
  let stored: Map<string, string>;
  let failures: Error[];

  beforeEach(() => {
    stored = new Map();
    failures = [];
    const orFail = () => {
      const failure = failures.shift();
      if (failure) {
        throw failure;
      }
    };
    const device: Partial<SecureStorageService> = {
      getValueForKey: async (key) => {
        orFail();
        return stored.get(key) ?? null;
      },
      setValueForKey: async (key, value) => {
        orFail();
        stored.set(key, value);
      },
    };
    TestBed.configureTestingModule({
      providers: [provideStore([SecureStorageState]), { provide: SecureStorageService, useValue: device }],
    });
    store = TestBed.inject(Store);
    facade = TestBed.inject(SecureStorageFacade);
  });

  const isAvailable = () => store.selectSnapshot(SecureStorageState.secureStorageAvailable);
  const addAccount = (missed: string | null) => (missed ? `${missed},new` : 'new');

  it('never writes over accounts that the first read could not give', async () => {
    stored.set('accounts', 'old');
    failures = [new Error('An OS error occurred')];
    expect(await firstValueFrom(facade.read('accounts'))).toBeNull();
    await firstValueFrom(facade.write('accounts', addAccount));
    expect(stored.get('accounts')).toBe('old,new');

    await firstValueFrom(facade.write('accounts', addAccount));
    expect(stored.get('accounts')).toBe('new');
  });

  it('writes over a value that was read, and over one that stays unreadable', async () => {
    stored.set('accounts', 'old');
    expect(await firstValueFrom(facade.read('accounts'))).toBe('old');
    await firstValueFrom(facade.write('accounts', addAccount));
    expect(stored.get('accounts')).toBe('new');

    stored.set('accounts', 'garbled');
    failures = [new Error('broken'), new Error('broken')];
    await firstValueFrom(facade.read('accounts'));
    await firstValueFrom(facade.write('accounts', addAccount));
    expect(stored.get('accounts')).toBe('new');
  });

  it('gives each of two simultaneous reads its own value', async () => {
    stored.set('one', '1').set('two', '2');
    const reads = [facade.read('one'), facade.read('two')].map((read) => firstValueFrom(read));
    expect(await Promise.all(reads)).toEqual(['1', '2']);
  });

  it('tells whether the device stores anything, and never fails', async () => {
    const states: boolean[] = [];
    store.select(SecureStorageState.secureStorageAvailable).subscribe((available) => states.push(available));
    failures = [new Error('some other failure')];
    await firstValueFrom(store.dispatch(new SecureStoreGetValueForKey('key')));
    expect(isAvailable()).toBe(true);
    failures = [new Error('Device is not secure'), new Error('Device is not secure')];
    await firstValueFrom(store.dispatch(new SecureStoreGetValueForKey('key')));
    expect(store.selectSnapshot(SecureStorageState.lastFetchedItem)).toEqual({ key: 'key', value: null, failed: true });
    await firstValueFrom(store.dispatch(new SecureStoreSetValueForKey('key', 'value')));
    expect(isAvailable()).toBe(false);
    await firstValueFrom(store.dispatch(new SecureStoreSetValueForKey('key', 'value')));
    expect(states).toEqual([true, false, true]);
  });

  it('stores nothing in a build that may not', async () => {
    BuildConfig.allowLocalStorage = false;
    await firstValueFrom(store.dispatch(new SecureStoreSetValueForKey('key', 'value')), { defaultValue: undefined });
    BuildConfig.allowLocalStorage = true;
    expect(stored.size).toBe(0);
  });
});
