/** A failure whose message holds this means that the phone has lost the key that encrypts the stored values. */
export const KEYSTORE_ALIAS_ERROR = "KeyStore doesn't contain alias:";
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
