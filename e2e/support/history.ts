import type { Page } from '@playwright/test';

/** Presses the browser's own back or forward button within a page that stays, and waits for what the app makes of it. */
export async function stepInHistory(page: Page, steps: number): Promise<void> {
  await page.evaluate(
    (steps) =>
      new Promise((done) => {
        addEventListener('popstate', () => setTimeout(done, 700), { once: true });
        history.go(steps);
      }),
    steps,
  );
}

/** Within the running app, as the browser's own buttons open a page: a typed address would start the app anew. */
export async function openAddress(page: Page, address: string): Promise<void> {
  await page.evaluate((url) => {
    history.pushState({}, '', url);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);
}
