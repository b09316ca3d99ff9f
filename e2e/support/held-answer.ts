import type { Page } from '@playwright/test';

/** Keeps the answer to the next call back until it is released. */
export async function holdAnswer(
  page: Page,
  service: string,
): Promise<{ isAwaited: Promise<unknown>; release: () => void }> {
  let release = (): void => undefined;
  const isReleased = new Promise<void>((resolve) => (release = resolve));
  const address = new RegExp(`/${service}`);
  const isAwaited = page.waitForRequest(address);
  let isTaken = false;
  // Without `times`: when the last route ends, the browser lets go of the calls that others still hold.
  await page.route(address, async (route) => {
    if (!isTaken) {
      isTaken = true;
      await isReleased;
    }
    await route.fallback();
  });
  return { isAwaited, release };
}
