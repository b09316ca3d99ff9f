import type { APIResponse, Page } from '@playwright/test';
import { settings } from '../../../src/app/base/settings/settings.release';
import { connectPlugins, notifyListeners, type PhonePlatform, PluginFailure } from './bridge';
import { seenTutorials } from '../seen-tutorials';
import { FingerprintSensor } from './fingerprint-sensor';

interface Request {
  url: string;
  headers: Record<string, string>;
  data?: string;
}

interface OpenedFile {
  address: string;
  type: string;
  content: string;
  /** The headers with which the app had it fetched. */
  headers: Record<string, string>;
}

interface Place {
  path: string;
  directory: string;
}

/** The places that a download reaches, by the plugin's names; an iPhone takes every other name for its documents. */
const folders: Record<PhonePlatform, Partial<Record<string, string>>> = {
  ios: { CACHE: 'Library/Caches', LIBRARY: 'Library' },
  android: { CACHE: 'cache', DATA: 'files', LIBRARY: 'files' },
};

/** A phone as the release meets it: the platform's bridge, the app's plugins, and the platform's hosts. */
export class SimulatedPhone {
  readonly sensor: FingerprintSensor;
  readonly openedFiles: OpenedFile[] = [];
  /** The size of letters that the owner has chosen, `1` for ordinary ones. The answer may still be on its way. */
  letterSize: number | Promise<number> = 1;
  /** How much the web view enlarges every text by itself; Android's does so until it is told otherwise. */
  webViewZoom?: number;
  private keyboardHeight = 0;
  private readonly folders = new Set<string>();
  private readonly files = new Map<string, Omit<OpenedFile, 'type'>>();
  private readonly stored = new Map([['talvor-mobile3complete-tutorials', seenTutorials]]);
  private readonly held = new Set<{ service: string; arrive: () => void; isLost: Promise<boolean> }>();

  private constructor(
    private readonly page: Page,
    private readonly platform: PhonePlatform,
    private readonly server: string,
  ) {
    this.sensor = new FingerprintSensor(platform);
  }

  /** Everything that the app sends to the platform reaches the stand-in server. */
  static async start(page: Page, platform: PhonePlatform, server: string): Promise<SimulatedPhone> {
    const phone = new SimulatedPhone(page, platform, server);
    await connectPlugins(page, platform, phone.plugins());
    await page.route(`${settings.contentHost}/**`, async (route) => {
      const request = route.request();
      const response = await page.context().request.fetch(phone.onServer(request.url()), {
        method: request.method(),
        headers: request.headers(),
        data: request.postDataBuffer() ?? undefined,
      });
      await route.fulfill({ response, headers: { 'access-control-allow-origin': '*' } });
    });
    return phone;
  }

  receiveNotification(notification: object): Promise<void> {
    return notifyListeners(this.page, 'PushNotifications', 'pushNotificationReceived', notification);
  }

  tapNotification(notification: object): Promise<void> {
    const tap = { actionId: 'tap', notification };
    return notifyListeners(this.page, 'PushNotifications', 'pushNotificationActionPerformed', tap);
  }

  /** The server carries the next such call out, and its answer stays on its way until it is released or lost. */
  holdNextAnswer(service: string): { isHeld: Promise<void>; release: () => void; lose: () => void } {
    let end!: (isLost: boolean) => void;
    const isLost = new Promise<boolean>((resolve) => (end = resolve));
    const isHeld = new Promise<void>((arrive) => this.held.add({ service, arrive, isLost }));
    return { isHeld, release: () => end(false), lose: () => end(true) };
  }

  /** The keyboard takes its place from the page, and nobody but the page brings the field back into sight. */
  async openKeyboard(): Promise<void> {
    const { width, height } = this.page.viewportSize()!;
    const keyboardHeight = width > height ? 200 : 260;
    this.keyboardHeight = keyboardHeight;
    await notifyListeners(this.page, 'Keyboard', 'keyboardWillShow', { keyboardHeight });
    await notifyListeners(this.page, 'Keyboard', 'keyboardDidShow', { keyboardHeight });
    await this.page.setViewportSize({ width, height: height - keyboardHeight });
  }

  async closeKeyboard(): Promise<void> {
    const { width, height } = this.page.viewportSize()!;
    await notifyListeners(this.page, 'Keyboard', 'keyboardWillHide');
    await this.page.setViewportSize({ width, height: height + this.keyboardHeight });
    await notifyListeners(this.page, 'Keyboard', 'keyboardDidHide');
  }

  /** The owner has been elsewhere, such as in the phone's settings. */
  async returnToApp(): Promise<void> {
    for (const isActive of [false, true]) {
      await notifyListeners(this.page, 'App', 'appStateChange', { isActive });
    }
  }

  private plugins() {
    const { platform } = this;
    return {
      App: {
        getInfo: () => ({ name: 'RodaduZaredi', id: settings.packageIdentifier, build: '336', version: '3.28' }),
        getLaunchUrl: () => undefined,
        getState: () => ({ isActive: true }),
      },
      AppLauncher: { canOpenUrl: () => ({ value: false }) },
      Connection: { init: () => undefined, call: (request: Request) => this.call(request) },
      Device: {
        getInfo: () => ({ operatingSystem: platform, osVersion: '18', platform, model: 'Small', isVirtual: false }),
      },
      FileOpener: {
        open: ({ filePath, contentType }: { filePath: string; contentType: string }) => {
          const file = this.files.get(filePath);
          if (!file) {
            throw new PluginFailure('File not found', '9');
          }
          this.openedFiles.push({ ...file, type: contentType });
        },
      },
      Filesystem: {
        downloadFile: (request: Request & Place) => this.download(request),
        getUri: (place: Place) => ({ uri: this.addressOf(place) }),
        mkdir: (place: Place) => void this.folders.add(this.addressOf(place)),
        rmdir: (place: Place) => {
          if (!this.folders.delete(this.addressOf(place))) {
            throw new PluginFailure('The folder does not exist.', 'OS-PLUG-FILE-0008');
          }
          this.files.clear();
        },
      },
      Haptics: {
        impact: () => undefined,
        selectionStart: () => undefined,
        selectionChanged: () => undefined,
        selectionEnd: () => undefined,
      },
      Keyboard: {
        hide: () => undefined,
        getResizeMode: () => {
          if (platform === 'android') {
            throw new PluginFailure('not implemented', 'UNIMPLEMENTED');
          }
          return { mode: 'native' };
        },
        setAccessoryBarVisible: () => undefined,
      },
      NativeBiometric: this.sensor.plugin,
      PushNotifications: {
        requestPermissions: () => ({ receive: 'granted' }),
        register: () => notifyListeners(this.page, 'PushNotifications', 'registration', { value: 'push-token' }),
      },
      IsRoot: { isRooted: () => ({ result: false }) },
      SecureStorage: {
        internalGetItem: ({ prefixedKey }: Record<string, string>) => ({ data: this.stored.get(prefixedKey) ?? null }),
        internalSetItem: ({ prefixedKey, data }: Record<string, string>) => void this.stored.set(prefixedKey, data),
        internalGetPrefixedKeys: ({ prefix }: { prefix: string }) => ({
          keys: [...this.stored.keys()].filter((key) => key.startsWith(prefix)),
        }),
      },
      SplashScreen: { show: () => undefined, hide: () => undefined },
      StatusBar: {
        getInfo: () => ({ visible: true, style: 'LIGHT', overlays: true }),
        setStyle: () => undefined,
        setOverlaysWebView: () => undefined,
      },
      TextZoom: {
        getPreferred: async () => ({ value: await this.letterSize }),
        // An iPhone's web view enlarges nothing; there the plugin answers the rest by itself.
        ...(platform === 'android' && {
          get: async () => ({ value: this.webViewZoom ?? (await this.letterSize) }),
          set: ({ value }: { value: number }) => void (this.webViewZoom = value),
        }),
      },
      TlmNativeBridge: { getDeviceRegion: () => ({ region: 'CH' }) },
    };
  }

  private async call({ url, data, headers }: Request): Promise<object> {
    const response = await this.page.context().request.fetch(this.onServer(url), {
      method: data === undefined ? 'GET' : 'POST',
      headers,
      data: data === undefined ? undefined : Buffer.from(data),
    });
    const held = [...this.held].find(({ service }) => url.includes(service));
    if (held) {
      this.held.delete(held);
      held.arrive();
      if (await held.isLost) {
        throw new PluginFailure('error', undefined, { httpStatusCode: 0, message: 'error' });
      }
    }
    const answer = { data: await response.text(), headers: response.headers() };
    if (!response.ok()) {
      const message = response.statusText();
      throw new PluginFailure(message, undefined, { ...answer, message, httpStatusCode: response.status() });
    }
    return {
      ...answer,
      statusCode: response.status(),
      statusText: response.statusText(),
      cookies: cookiesOf(response),
    };
  }

  private async download({ url, headers, ...place }: Request & Place): Promise<object> {
    const response = await this.page.context().request.get(this.onServer(url), { headers });
    const address = this.addressOf(place);
    if (!response.ok() || !this.folders.has(address.slice(0, address.lastIndexOf('/')))) {
      throw new PluginFailure(`Error downloading file: ${url}`);
    }
    const content = (await response.body()).toString('latin1');
    this.files.set(address, { address, content, headers });
    return { path: address };
  }

  private addressOf({ path, directory }: Place): string {
    const folder = folders[this.platform][directory] ?? (this.platform === 'ios' ? 'Documents' : undefined);
    if (!folder) {
      throw new PluginFailure('Invalid directory.');
    }
    return `file:///${folder}/${path}`;
  }

  private onServer(address: string): string {
    const { pathname, search } = new URL(address);
    return this.server + pathname + search;
  }
}

function cookiesOf(response: APIResponse): Record<string, string> {
  const cookies = response.headersArray().filter(({ name }) => name.toLowerCase() === 'set-cookie');
  return Object.fromEntries(cookies.map(({ value }) => value.split(';')[0].split('=') as [string, string]));
}
