/*
 * Tests NativeSecureStorageService over a fake of the plugin's internal methods that keeps its
 * items in a Map. The real plugin code between the service and those methods still runs, including
 * the prefixing of keys. Single failures are put into the fake to show which of them empty the
 * store, which leave it alone, and what reaches the caller.
 */
import { TestBed } from '@angular/core/testing';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { phonePlugins, reject } from '../../../testing/phone-plugins';
import { NativeSecureStorageService } from './native-secure-storage.service';

describe('NativeSecureStorageService', () => {
  const lostKey = 'An OS error occurred (AEADBadTagException)';
  const log = { logNativeExceptionEntry: vi.fn() };
  const stored = new Map<string, string>();
  let service: NativeSecureStorageService;

  beforeEach(() => {
    log.logNativeExceptionEntry.mockReset();
    stored.clear();
    // The Map holds keys with their prefix, while the service is expected to list them without it,
    // as in the first test.
    const keysWith = (prefix: string) => [...stored.keys()].filter((key) => key.startsWith(prefix));
    phonePlugins['SecureStorage'] = {
      internalGetItem: ({ prefixedKey }: Record<string, string>) => ({ data: stored.get(prefixedKey) ?? null }),
      internalSetItem: ({ prefixedKey, data }: Record<string, string>) => void stored.set(prefixedKey, data),
      internalRemoveItem: ({ prefixedKey }: Record<string, string>) => ({ success: stored.delete(prefixedKey) }),
      internalGetPrefixedKeys: ({ prefix }: Record<string, string>) => ({ keys: keysWith(prefix) }),
      internalClearItemsWithPrefix: ({ prefix }: Record<string, string>) =>
        keysWith(prefix).forEach((key) => stored.delete(key)),
    };
    TestBed.configureTestingModule({
      providers: [NativeSecureStorageService, { provide: BackendExceptionLogService, useValue: log }],
    });
    service = TestBed.inject(NativeSecureStorageService);
  });

  // Makes one method of the fake fail a single time.
  const failOnce = (method: string, message: string) => {
    const plugin = phonePlugins['SecureStorage'];
    const answer = plugin[method];
    plugin[method] = () => {
      // The working method is put back before the failure is raised, so whatever the service calls
      // next, even the same method again, succeeds.
      plugin[method] = answer;
      reject(message, 'osError');
    };
  };

  it('keeps texts as they are and finds nothing where nothing was written', async () => {
    // The text looks like a date in JSON. It has to come back as the same text, with its quotes,
    // and not as a Date.
    await service.setValueForKey('date', '"2024-05-01T00:00:00.000Z"');
    expect(await service.getValueForKey('date')).toBe('"2024-05-01T00:00:00.000Z"');
    expect(await service.getValueForKey('never written')).toBeNull();
    expect(await service.keys()).toEqual(['date']);
    await service.removeKey('date');
    expect(await service.keys()).toEqual([]);
    expect(log.logNativeExceptionEntry).not.toHaveBeenCalled();
  });

  it('empties the store when a read finds the encryption key lost', async () => {
    await service.setValueForKey('one', '1');
    await service.setValueForKey('two', '2');
    failOnce('internalGetItem', lostKey);
    await expect(service.getValueForKey('one')).rejects.toThrow(lostKey);
    // The failed read concerned "one" only; that "two" is gone as well shows that the whole store
    // was emptied.
    expect(await service.getValueForKey('two')).toBeNull();
  });

  it('writes again after the key was lost, and still reports the loss', async () => {
    await service.setValueForKey('one', '1');
    failOnce('internalSetItem', 'An OS error occurred (InvalidKeyException)');
    await expect(service.setValueForKey('two', '2')).rejects.toThrow('InvalidKeyException');
    // "one" is missing because the store was emptied, and "two" is there because the write was
    // repeated, although the call itself rejected.
    expect(await service.keys()).toEqual(['two']);
  });

  it('keeps what is stored when the key store is only busy, and logs it', async () => {
    await service.setValueForKey('one', '1');
    // This message names no lost key, so the stored value must survive. The second read finds "1",
    // as the failure comes only once.
    failOnce('internalGetItem', 'An unknown error occurred: BackendBusyException');
    await expect(service.getValueForKey('one')).rejects.toThrow('BackendBusyException');
    expect(log.logNativeExceptionEntry).toHaveBeenCalledOnce();
    expect(await service.getValueForKey('one')).toBe('1');
  });

  it('calls a phone without a key store not secure', async () => {
    // The failure sits in the listing of keys, yet it is a read that must reject, with the
    // service's own message in place of the plugin's.
    failOnce('internalGetPrefixedKeys', 'An OS error occurred (KeyStoreException)');
    await expect(service.getValueForKey('one')).rejects.toThrow('Device is not secure');
  });
});
