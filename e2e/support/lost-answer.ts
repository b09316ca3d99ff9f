import type { Page, Route } from '@playwright/test';

const gatewayPage = { contentType: 'text/html', body: '<html><title>Proxy</title><p>Bad gateway</p></html>' };

/** How an answer can fail to arrive. Only "after" lets the server carry the call out. */
const losses = {
  before: (route: Route) => route.abort('connectionreset'),
  after: async (route: Route) => {
    await route.fetch();
    await route.abort('connectionreset');
  },
  failure: (route: Route) => route.fulfill({ status: 500, json: { message: 'The trading system has stopped.' } }),
  page: (route: Route) => route.fulfill(gatewayPage),
  gateway: (route: Route) => route.fulfill({ ...gatewayPage, status: 502 }),
  silence: async () => undefined,
};
export type Loss = keyof typeof losses;

/** The connection breaks before the answer to the next such call arrives, or whatever else becomes of it. */
export async function loseNextAnswer(page: Page, call: RegExp, loss: Loss = 'after'): Promise<void> {
  await page.route(call, losses[loss], { times: 1 });
}

/**
 * From the next such call on every answer is lost. That call itself is lost, carried out without an answer, or the last to
 * be answered. The function returned ends it.
 */
export async function beginOutage(
  page: Page,
  call: RegExp,
  loss: Loss,
  first: 'lost' | 'carried out' | 'answered' = 'carried out',
): Promise<() => Promise<void>> {
  let hasBegun = false;
  const everything = /\/services\//;
  const lose = async (route: Route) => {
    if (hasBegun) {
      return losses[loss](route);
    }
    if (!call.test(route.request().url())) {
      return route.fallback();
    }
    hasBegun = true;
    if (first === 'answered') {
      return route.fallback();
    }
    if (first === 'carried out') {
      await route.fetch();
    }
    return losses[loss](route);
  };
  await page.route(everything, lose);
  return () => page.unroute(everything, lose);
}
