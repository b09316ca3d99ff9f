import { webcrypto } from 'node:crypto';

// A browser has the digests that its simulation lacks.
Object.defineProperty(crypto, 'subtle', { value: webcrypto.subtle, configurable: true });

// Nothing has a size in the simulation, so nobody is ever told of one.
const noop = (): void => undefined;
globalThis.ResizeObserver ??= class {
  readonly observe = noop;
  readonly unobserve = noop;
  readonly disconnect = noop;
};
