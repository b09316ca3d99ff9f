import type { Services } from '../services.ts';

/** Every wizard says when it is left, also after its work is done: nothing may be undone here. */
export function register(services: Services): void {
  services.get('wizard', 'cancel', () => undefined);
}
