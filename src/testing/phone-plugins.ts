import { Capacitor, CapacitorException, type ExceptionCode } from '@capacitor/core';

type Method = (options: never) => unknown;

/** What the plugins of an Android phone answer in the running test, by plugin and method. */
export const phonePlugins: Record<string, Record<string, Method>> = {};

/** Fails as a plugin does that rejects its call on the phone. */
export function reject(message: string, code?: string): never {
  throw new CapacitorException(message, code as ExceptionCode);
}

const methods = {
  FileOpener: ['open'],
  Filesystem: ['downloadFile', 'getUri'],
  NativeBiometric: ['getSecureData', 'isAvailable', 'setData', 'verifyIdentity'],
  SecureStorage: [
    'internalClearItemsWithPrefix',
    'internalGetItem',
    'internalGetPrefixedKeys',
    'internalRemoveItem',
    'internalSetItem',
  ],
};

// A plugin looks for its phone when it is imported, so a test imports this file first.
Object.assign(window, { androidBridge: {} });
Object.assign(Capacitor, {
  PluginHeaders: Object.entries(methods).map(([name, ofPlugin]) => ({
    name,
    methods: ofPlugin.map((method) => ({ name: method, rtype: 'promise' })),
  })),
  nativePromise: async (plugin: string, method: string, options: never) => phonePlugins[plugin][method](options),
});
