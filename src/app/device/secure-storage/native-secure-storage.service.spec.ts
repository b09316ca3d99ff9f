import { TestBed } from '@angular/core/testing';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { NativeSecureStorageService } from './native-secure-storage.service';

// Without a phone the plugin keeps its values in local storage, where its failures can be provoked.
describe('NativeSecureStorageService', () => {
  const lostKey = new Error("KeyStore doesn't contain alias: talvor");
  const log = { logNativeExceptionEntry: vi.fn() };
  let service: NativeSecureStorageService;

  beforeEach(async () => {
    log.logNativeExceptionEntry.mockReset();
    TestBed.configureTestingModule({
      providers: [NativeSecureStorageService, { provide: BackendExceptionLogService, useValue: log }],
    });
    service = TestBed.inject(NativeSecureStorageService);
    await service.clearKeys();
  });

  afterEach(() => vi.restoreAllMocks());

  const failOnce = (operation: 'getItem' | 'setItem', failure: Error) =>
    vi.spyOn(Storage.prototype, operation).mockImplementationOnce(() => {
      throw failure;
    });

  it('keeps texts as they are and finds nothing where nothing was written', async () => {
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
    failOnce('getItem', lostKey);
    await expect(service.getValueForKey('one')).rejects.toThrow(lostKey.message);
    expect(await service.getValueForKey('two')).toBeNull();
  });

  it('writes again after the key was lost, and still reports the loss', async () => {
    await service.setValueForKey('one', '1');
    failOnce('setItem', lostKey);
    await expect(service.setValueForKey('two', '2')).rejects.toThrow(lostKey.message);
    expect(await service.keys()).toEqual(['two']);
  });

  it.each([
    ['Key [accounts] not found', 0],
    ['disk failure', 1],
  ])('logs "%s" %s times', async (message, times) => {
    failOnce('getItem', new Error(message));
    await expect(service.getValueForKey('accounts')).rejects.toThrow(message);
    expect(log.logNativeExceptionEntry).toHaveBeenCalledTimes(times);
  });
});
