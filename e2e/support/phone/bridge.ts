import type { Page } from '@playwright/test';
import { readFileSync } from 'node:fs';

export type PhonePlatform = 'android' | 'ios';

type Method = (options: never) => unknown;
/** The methods of each plugin by its registered name. What is missing here fails in the app as it does on a phone. */
export type Plugins = Record<string, Record<string, Method>>;

interface PluginCall {
  pluginId: string;
  methodName: string;
  options: never;
}

/** How a plugin refuses: its message and code, and what else it tells. */
export class PluginFailure extends Error {
  constructor(
    message: string,
    readonly code?: string,
    readonly data?: unknown,
  ) {
    super(message);
  }
}

const bridgeScripts = {
  android: 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js',
  ios: 'node_modules/@capacitor/ios/Capacitor/Capacitor/assets/native-bridge.js',
};

/** Puts the platform's own script before the app's and answers it as the phone's side of it would. */
export async function connectPlugins(page: Page, platform: PhonePlatform, plugins: Plugins): Promise<void> {
  await page.exposeFunction('callPlugin', async ({ pluginId, methodName, options }: PluginCall) => {
    try {
      return { success: true, data: (await plugins[pluginId][methodName](options)) ?? null };
    } catch (failure) {
      const { message, code, data } = failure as PluginFailure;
      return { success: false, error: { message, code, data } };
    }
  });
  const headers = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: [
      { name: 'addListener' },
      { name: 'removeListener' },
      ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
    ],
  }));
  await page.addInitScript(installBridge, { platform, headers });
  await page.addInitScript({ content: readFileSync(bridgeScripts[platform], 'utf8') });
}

/** Reports an event to the app's listeners and, as the keyboard does, to its window. */
export async function notifyListeners(page: Page, plugin: string, event: string, data: object = {}): Promise<void> {
  await page.evaluate(
    ({ plugin, event, data }) => {
      const phone = window as unknown as PhoneWindow;
      phone.pluginListeners
        .filter((listener) => listener.plugin === plugin && listener.event === event)
        .forEach(({ callbackId }) => phone.Capacitor.fromNative({ callbackId, success: true, data, save: true }));
      if (plugin === 'Keyboard') {
        window.dispatchEvent(Object.assign(new Event(event), data));
      }
    },
    { plugin, event, data },
  );
}

interface PhoneWindow {
  Capacitor: { fromNative(result: object): void };
  pluginListeners: { plugin: string; event: string; callbackId: string }[];
  callPlugin(call: PluginCall): Promise<object>;
}

/** Runs in the page, before its scripts. */
function installBridge({ platform, headers }: { platform: PhonePlatform; headers: unknown }): void {
  const phone = window as unknown as PhoneWindow;
  phone.pluginListeners = [];
  const receive = async (call: PluginCall & { callbackId: string }) => {
    const { callbackId, pluginId, methodName, options } = call;
    if (methodName === 'addListener') {
      phone.pluginListeners.push({ plugin: pluginId, event: options['eventName'], callbackId });
    } else if (pluginId && pluginId !== 'Console') {
      phone.Capacitor.fromNative({ callbackId, ...(await phone.callPlugin({ pluginId, methodName, options })) });
    }
  };
  Object.assign(window, {
    Capacitor: { DEBUG: false, isLoggingEnabled: false, Plugins: {}, PluginHeaders: headers },
    ...(platform === 'android'
      ? { androidBridge: { postMessage: (call: string) => receive(JSON.parse(call) as never) } }
      : { webkit: { messageHandlers: { bridge: { postMessage: receive } } } }),
  });
  if (platform === 'ios') {
    // An iPhone's web view keeps no cookies for the app's own address.
    Object.defineProperty(document, 'cookie', { get: () => '', set: () => undefined });
  }
}
