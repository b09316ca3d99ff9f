import { ToBase64, ToUtf8 } from './bytes';

/** The SHA-256 digest of a text or of bytes, as Base64 text. */
export async function GetHash(value: string | Uint8Array<ArrayBuffer>): Promise<string> {
  // Web views offer it to pages of a secure origin only.
  const subtle = globalThis.crypto?.subtle as SubtleCrypto | undefined;
  if (!subtle) {
    throw new Error('Cryptographic functions are not available.');
  }
  return ToBase64(await subtle.digest('SHA-256', typeof value === 'string' ? ToUtf8(value) : value));
}
