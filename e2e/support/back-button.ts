import type { Page } from '@playwright/test';

type Handler = (next: () => void) => unknown;

/** As the phone's system reports its back button: the listener of the highest priority answers. */
export async function pressBackButton(page: Page, times = 1): Promise<void> {
  // A press within half a second of another counts as the same one. The page's own timers end in their order.
  await page.evaluate(() => new Promise((done) => setTimeout(done, 510)));
  await page.evaluate((times) => {
    const handlers: { priority: number; handler: Handler }[] = [];
    const register = (priority: number, handler: Handler) => handlers.push({ priority, handler });
    for (let press = 0; press < times; press++) {
      document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
      void handlers.sort((one, other) => other.priority - one.priority)[0].handler(() => undefined);
    }
  }, times);
}
