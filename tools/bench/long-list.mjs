import { chromium } from '@playwright/test';
import { PlanScreen } from '../../e2e/screens/plan-screen.ts';
import { rememberTutorials } from '../../e2e/support/seen-tutorials.ts';
import { createServer } from '../../participant-server/server.ts';
import { findChromium } from '../chromium.mjs';
import { median, scroll, traceLongestTask } from './scrolling.mjs';

const runs = 5;

/** Scrolls through a plan's 3,000 contributions, as a slow phone would. */
export async function measureLongList() {
  const browser = await chromium.launch({ executablePath: findChromium({ prefersWhole: true }) });
  const server = await createServer('dist/client');
  await server.listen({ port: 0, host: '127.0.0.1' });
  const baseURL = `http://localhost:${server.server.address().port}/`;
  const page = await browser.newPage({
    baseURL,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
  });
  await rememberTutorials(page.context());
  await page.route('**/planDetails/get*', async (route) => {
    const response = await route.fetch();
    const details = await response.json();
    for (const line of details.entries.flatMap(({ entries }) => entries)) {
      line.entries &&= Array.from({ length: 3000 }, () => line.entries[0]);
    }
    await route.fulfill({ response, json: details });
  });
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.plan.getByText('Collecting contributions').click();
  await page.locator('tlm-contribution-history .row-item').first().waitFor();
  // A phone has no pointer that rests on the list, beneath which the browser would look anew in every frame.
  await page.mouse.move(-1, -1);
  await (await page.context().newCDPSession(page)).send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const longest = [];
  for (let run = 0; run < runs; run++) {
    await page.waitForTimeout(1000);
    longest.push((await traceLongestTask(browser, page, () => page.evaluate(scroll, 'tlm-long-list'))).milliseconds);
    await page.evaluate(scrollToTop);
  }
  await Promise.all([browser.close(), server.close()]);
  return [
    {
      figure: 'longest task while scrolling 3,000 contributions, the processor slowed four times',
      value: median(longest),
      unit: 'ms',
      bar: 50,
    },
  ];
}

async function scrollToTop() {
  (await document.querySelector('tlm-long-list').closest('ion-content').getScrollElement()).scrollTop = 0;
}
