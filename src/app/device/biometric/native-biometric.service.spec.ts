/*
 * Runs the native biometric service against a fake plugin that keeps secrets in a map and takes
 * the outcome of each prompt from a queue. A test queues the failures it wants, calls the service,
 * and then checks the error code, the map or the log.
 */
import { TestBed } from '@angular/core/testing';
import { Platform } from '@ionic/angular/platform';
import { TranslateService } from '@ngx-translate/core';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { phonePlugins, reject } from '../../../testing/phone-plugins';
import { BiometricErrorCode, BiometricResult } from './biometric.types';
import { NativeBiometricService } from './native-biometric.service';

describe('NativeBiometricService', () => {
  const log = { logNativeExceptionEntry: vi.fn(), logNativeInformationEntry: vi.fn() };
  const misreadFinger = () => reject('Too many failed attempts', '4');
  // One entry for each coming prompt, taken from the front; with the queue empty a prompt
  // succeeds.
  const touches: (() => void)[] = [];
  const secrets = new Map<string, string>();
  let service: NativeBiometricService;

  beforeEach(() => {
    vi.clearAllMocks();
    // The queue and the map outlive a single test, so leftovers would decide the outcome of the
    // next one.
    touches.length = 0;
    secrets.clear();
    // As the plugin does on Android: it asks before it reads, never before it writes.
    phonePlugins['NativeBiometric'] = {
      isAvailable: () => ({ isAvailable: true, strongBiometryIsAvailable: true, biometryType: 3 }),
      verifyIdentity: () => touches.shift()?.(),
      setData: ({ key, value }: { key: string; value: string }) => void secrets.set(key, value),
      getSecureData: ({ key }: { key: string }) => {
        // A missing secret is reported before a touch is taken from the queue, so no prompt is
        // simulated for it.
        const value = secrets.get(key) ?? reject('No protected data found', '21');
        touches.shift()?.();
        return { value };
      },
    };
    TestBed.configureTestingModule({
      providers: [
        NativeBiometricService,
        { provide: BackendExceptionLogService, useValue: log },
        { provide: Platform, useValue: { ready: async () => 'android' } },
        { provide: TranslateService, useValue: { instant: (key: string) => key } },
      ],
    });
    service = TestBed.inject(NativeBiometricService);
  });

  const save = () =>
    service.saveBiometricSecret({ secretKey: '1', secret: 'fpc', titleKey: 'title', descriptionKey: 'text' });

  it('stores a secret for a finger only', async () => {
    // Plugin code 16 is a cancelled prompt. It ends the save before setData is reached, hence the
    // empty map; the second save finds no queued failure and succeeds.
    touches.push(() => reject('Fingerprint operation cancelled.', '16'));
    await expect(save()).rejects.toMatchObject({ code: BiometricErrorCode.DISMISSED });
    expect(secrets.size).toBe(0);
    expect(await save()).toBe(BiometricResult.SUCCESS);
    expect(secrets.get('1')).toBe('fpc');
  });

  it('asks again after a misread finger, until the phone itself locks its sensor', async () => {
    await save();
    // Two misreads use up two prompts, and the third finds the queue empty and returns the secret.
    touches.push(misreadFinger, misreadFinger);
    expect(await service.loadBiometricSecret('1')).toBe('fpc');
    // Both failures carry code 4; only the different text ends the repetition and lets the code
    // count as a lock-out.
    touches.push(misreadFinger, () => reject('Too many attempts. Try again later.', '4'));
    await expect(service.loadBiometricSecret('1')).rejects.toMatchObject({ code: BiometricErrorCode.LOCKED_OUT });
  });

  // The changed enrolment is known by its text, as its code 0 has no entry in the service's table.
  // A code that is unlisted or absent becomes INTERNAL_PLUGIN_ERROR.
  it.each([
    ['Too many attempts. Fingerprint sensor disabled.', '2', BiometricErrorCode.LOCKED_OUT_PERMANENT],
    ['Biometric enrollment changed', '0', BiometricErrorCode.SIGNATURE_MISMATCH],
    ['Biometric authentication failed', '10', BiometricErrorCode.AUTHENTICATION_FAILED],
    ['Failed to decrypt data: null', '0', BiometricErrorCode.INTERNAL_PLUGIN_ERROR],
    ['Authentication failed', undefined, BiometricErrorCode.INTERNAL_PLUGIN_ERROR],
  ])('knows what "%s" means', async (message, pluginCode, code) => {
    // Without a stored secret the load would end with NO_SECRET_FOUND and never reach the queued
    // failure.
    await save();
    touches.push(() => reject(message, pluginCode));
    await expect(service.loadBiometricSecret('1')).rejects.toMatchObject({ code });
  });

  it('finds no secret where none was stored', async () => {
    await expect(service.loadBiometricSecret('1')).rejects.toMatchObject({ code: BiometricErrorCode.NO_SECRET_FOUND });
    // A missing secret is logged as an exception, unlike a dismissed prompt.
    expect(log.logNativeExceptionEntry).toHaveBeenCalledOnce();
  });
});
