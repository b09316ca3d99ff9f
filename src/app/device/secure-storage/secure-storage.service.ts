/** How Android's key store tells that a key which encrypts the stored values is gone or damaged. */
export const KEYSTORE_ALIAS_ERROR = /\((AEADBadTag|InvalidKey|UnrecoverableKey)Exception\)/;
export const MSG_DEVICE_NOT_SECURE = 'Device is not secure';

/** Texts that stay on the device between runs, encrypted by the phone. */
export abstract class SecureStorageService {
  /** Null when nothing is stored under the key. */
  abstract getValueForKey(key: string): Promise<string | null>;
  abstract setValueForKey(key: string, value: string): Promise<void>;
  abstract removeKey(key: string): Promise<void>;
  abstract keys(): Promise<string[]>;
  abstract clearKeys(): Promise<void>;
}
