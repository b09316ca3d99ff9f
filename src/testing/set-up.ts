import { webcrypto } from 'node:crypto';

// A browser has the digests that its simulation lacks.
Object.defineProperty(crypto, 'subtle', { value: webcrypto.subtle, configurable: true });
