import { inject, Injectable } from '@angular/core';
import { SecureStorage } from '@aparajita/capacitor-secure-storage';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { logFailure } from '../log-failure';
import { KEYSTORE_ALIAS_ERROR, MSG_DEVICE_NOT_SECURE, SecureStorageService } from './secure-storage.service';

const bucket = 'talvor-mobile3';

/** A key that was never written is no failure worth a log. */
const NO_LOGGING_REGEX = [/Failure in SecureStorage.get()/, /Key \[(.*?)\] not found/];

@Injectable()
export class NativeSecureStorageService extends SecureStorageService {
  private readonly backendExceptionLogService = inject(BackendExceptionLogService);

  /** Opens the app's own bucket. The plugin forgets the choice with each reload, so every operation begins here. */
  async createStorage(): Promise<void> {
    try {
      await SecureStorage.setKeyPrefix(bucket);
      // Only this reaches the phone's key store and fails without one.
      await SecureStorage.keys();
    } catch (refusal) {
      this.backendExceptionLogService.logNativeExceptionEntry(refusal);
      throw new Error(MSG_DEVICE_NOT_SECURE);
    }
  }

  async getValueForKey(key: string): Promise<string | null> {
    try {
      await this.createStorage();
      return await SecureStorage.getItem(key);
    } catch (failure) {
      if (isEncryptionKeyLost(failure)) {
        await this.clearKeys();
      }
      if (!NO_LOGGING_REGEX.some((pattern) => pattern.test(messageOf(failure)))) {
        this.backendExceptionLogService.logNativeExceptionEntry(failure);
      }
      throw failure;
    }
  }

  async setValueForKey(key: string, value: string): Promise<void> {
    const write = async () => {
      await this.createStorage();
      await SecureStorage.setItem(key, value);
    };
    try {
      await logFailure(this.backendExceptionLogService, write);
    } catch (failure) {
      if (isEncryptionKeyLost(failure)) {
        await this.clearKeys();
        await write();
      }
      throw failure;
    }
  }

  removeKey(key: string): Promise<void> {
    return logFailure(this.backendExceptionLogService, async () => {
      await SecureStorage.setKeyPrefix(bucket);
      await SecureStorage.removeItem(key);
    });
  }

  keys(): Promise<string[]> {
    return logFailure(this.backendExceptionLogService, async () => {
      await this.createStorage();
      return SecureStorage.keys();
    });
  }

  clearKeys(): Promise<void> {
    return logFailure(this.backendExceptionLogService, async () => {
      await this.createStorage();
      await SecureStorage.clear();
    });
  }
}

function isEncryptionKeyLost(failure: unknown): boolean {
  return KEYSTORE_ALIAS_ERROR.test(messageOf(failure));
}

function messageOf(failure: unknown): string {
  return String((failure as Error | undefined)?.message ?? failure ?? '');
}
