import type { Page } from '@playwright/test';

/** The server carries out the next such call, and the connection breaks before its answer arrives. */
export async function loseNextAnswer(page: Page, call: RegExp): Promise<void> {
  await page.route(
    call,
    async (route) => {
      await route.fetch();
      await route.abort('connectionreset');
    },
    { times: 1 },
  );
}
