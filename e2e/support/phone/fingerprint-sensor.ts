import { type PhonePlatform, PluginFailure } from './bridge';

type Touch = 'right finger' | 'misread finger';

/** The sensor and the secrets behind it, with the answers and failures of the app's plugin. */
export class FingerprintSensor {
  /** What the owner does at the coming prompts; without an entry the right finger touches. */
  readonly touches: Touch[] = [];
  /** Titles of the prompts that were shown. */
  readonly prompts: string[] = [];
  private readonly secrets = new Map<string, string>();

  constructor(private readonly platform: PhonePlatform) {}

  readonly plugin = {
    isAvailable: () => ({
      isAvailable: true,
      strongBiometryIsAvailable: true,
      biometryType: this.platform === 'ios' ? 1 : 3,
    }),
    verifyIdentity: ({ title, maxAttempts }: { title: string; maxAttempts?: number }) => this.ask(title, maxAttempts),
    // Neither phone asks for a finger here.
    setData: ({ key, value }: Record<string, string>) => void this.secrets.set(key, value),
    getSecureData: ({ key, title }: Record<string, string>) => {
      const value = this.secrets.get(key);
      if (value === undefined) {
        throw new PluginFailure('No protected data found', '21');
      }
      this.ask(title);
      return { value };
    },
    deleteData: ({ key }: Record<string, string>) => void this.secrets.delete(key),
  };

  /** An iPhone lets its owner try again by itself; Android's side of the plugin counts the attempts. */
  private ask(title: string, maxAttempts = 1): void {
    this.prompts.push(title);
    for (let attempt = 1; this.touches.shift() === 'misread finger'; attempt++) {
      if (this.platform === 'android' && attempt >= maxAttempts) {
        throw new PluginFailure('Too many failed attempts', '4');
      }
    }
  }
}
