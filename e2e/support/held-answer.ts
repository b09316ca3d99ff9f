import type { Page } from '@playwright/test';

export interface HeldAnswer {
  /** The server has carried the call out. */
  readonly isHeld: Promise<void>;
  /** Ends once the page has got the answer and has drawn what it makes of it at once. */
  release(): Promise<void>;
}

/** Keeps the answer to the next such call from the page; `member` tells apart calls to one address by their body. */
export async function holdNextAnswer(page: Page, call: RegExp, member = ''): Promise<HeldAnswer> {
  let hold: (deliver: () => Promise<void>) => void;
  const held = new Promise<() => Promise<void>>((done) => (hold = done));
  let isTaken = false;
  await page.route(call, async (route) => {
    if (isTaken || !(route.request().postData() ?? '').includes(member)) {
      return route.fallback();
    }
    isTaken = true;
    const response = await route.fetch();
    hold(async () => {
      await route.fulfill({ response });
      await (await route.request().response())?.finished();
      await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))));
    });
  });
  return { isHeld: held.then(() => undefined), release: async () => (await held)() };
}
