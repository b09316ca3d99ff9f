import type { Page } from '@playwright/test';

/**
 * For what must not happen: time as the page counts it. On a busy machine the page's own timers are late too, and end in
 * their order.
 */
export function letTimePass(page: Page, milliseconds: number): Promise<void> {
  return page.evaluate((time) => new Promise((done) => setTimeout(done, time)), milliseconds);
}
