import type { Services } from '../services.ts';

/** Takes usage reports and exception logs; tests read them from the list of received calls. */
export function register(services: Services): void {
  const dateTexts = ['localDate'];
  services.post('monitoring', 'report', () => undefined, { reach: 'open' });
  services.post('logger', 'exception', () => undefined, { reach: 'open', dateTexts });
  services.post('static-cdn', 'services/logger/submit', () => undefined, { reach: 'host', dateTexts });
}
