import type { Page, Route } from '@playwright/test';

/** How an answer can fail to arrive. Only "after" lets the server carry the call out. */
const losses = {
  before: (route: Route) => route.abort('connectionreset'),
  after: async (route: Route) => {
    await route.fetch();
    await route.abort('connectionreset');
  },
  failure: (route: Route) => route.fulfill({ status: 500, json: { message: 'The trading system has stopped.' } }),
  page: (route: Route) =>
    route.fulfill({ contentType: 'text/html', body: '<html><title>Proxy</title><p>Bad gateway</p></html>' }),
  silence: async () => undefined,
};
export type Loss = keyof typeof losses;

/** The connection breaks before the answer to the next such call arrives, or whatever else becomes of it. */
export async function loseNextAnswer(page: Page, call: RegExp, loss: Loss = 'after'): Promise<void> {
  await page.route(call, losses[loss], { times: 1 });
}
