import { chromium } from '@playwright/test';
import { createServer } from '../../participant-server/server.ts';
import { findChromium } from '../chromium.mjs';

const runs = 5;

/**
 * Scrolls through the gallery's table of 10,000 rows, slowly at first, then by whole screens and far jumps. Only the
 * development build has the gallery: what participants run is quicker.
 */
export async function measureScrolling(folder = 'dist/development') {
  const browser = await chromium.launch({ executablePath: findChromium({ prefersWhole: true }) });
  const server = await createServer(folder);
  await server.listen({ port: 0, host: '127.0.0.1' });
  const longest = [];
  for (let run = 0; run < runs; run++) {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true });
    await page.goto(`http://localhost:${server.server.address().port}/gallery/long-table`);
    longest.push((await findLongestTask(browser, page)).milliseconds);
    await page.close();
  }
  await Promise.all([browser.close(), server.close()]);
  return [
    {
      figure: 'longest task while scrolling a table of 10,000 rows',
      value: median(longest),
      unit: 'ms',
      bar: 50,
    },
  ];
}

export async function findLongestTask(browser, page) {
  await page.locator('tlm-table-view-cell').first().waitFor();
  await page.waitForTimeout(1000);
  return traceLongestTask(browser, page, () => page.evaluate(scroll, 'tlm-table-view'));
}

/**
 * The longest time for which the page could not have answered the participant; also in processor time, which other
 * programs of the machine do not lengthen.
 */
export async function traceLongestTask(browser, page, work) {
  await browser.startTracing(page, { categories: ['toplevel'] });
  await work();
  const { traceEvents } = JSON.parse((await browser.stopTracing()).toString());
  const mainThread = traceEvents.find(({ name, args }) => name === 'thread_name' && args.name === 'CrRendererMain');
  const tasks = traceEvents.filter(
    ({ name, pid, tid }) =>
      name === 'ThreadControllerImpl::RunTask' && pid === mainThread.pid && tid === mainThread.tid,
  );
  const longest = (times) => Math.max(...times) / 1000;
  return {
    milliseconds: longest(tasks.map(({ dur = 0 }) => dur)),
    processorMilliseconds: longest(tasks.map(({ tdur = 0 }) => tdur)),
  };
}

export function median(values) {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)];
}

export async function scroll(list) {
  const element = await document.querySelector(list).closest('ion-content').getScrollElement();
  for (const [frames, distance] of [
    [120, 60],
    [60, 844],
    [30, 20_000],
  ]) {
    for (let frame = 0; frame < frames; frame++) {
      await new Promise(requestAnimationFrame);
      element.scrollTop += distance;
    }
  }
}
