import { chromium } from '@playwright/test';
import { createServer } from '../../participant-server/server.ts';
import { findChromium } from '../chromium.mjs';

const runs = 7;
const slowedTimes = 4;

/** Starts the client and a blank application of the same stack in turn; a page counts once it can be touched. */
export async function measureStarting() {
  const browser = await chromium.launch({ executablePath: findChromium() });
  const client = await serve('dist/client', 'tlm-auth-user-id input');
  const blank = await serve('dist/blank', '#first-page');
  const starts = { client: [], blank: [] };
  for (let run = 0; run < runs; run++) {
    starts.blank.push(await start(browser, blank));
    starts.client.push(await start(browser, client));
  }
  await Promise.all([browser.close(), client.server.close(), blank.server.close()]);

  const transfer = median(starts.client.map(({ bytes }) => bytes)) / 1000;
  const time = median(starts.client.map(({ time }) => time));
  const blankTime = median(starts.blank.map(({ time }) => time));
  return [
    { figure: 'transfer until the first login page can be used', value: transfer, unit: 'kB', bar: 400 },
    {
      figure: `time to that page (${Math.round(time)} ms), against a blank application (${Math.round(blankTime)} ms)`,
      value: time / blankTime,
      unit: 'times',
      bar: 1.5,
    },
  ];
}

async function serve(folder, selector) {
  const server = await createServer(folder);
  await server.listen({ port: 0, host: '127.0.0.1' });
  return { server, selector, address: `http://localhost:${server.server.address().port}/` };
}

async function start(browser, { address, selector }) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, hasTouch: true, locale: 'en-GB' });
  const page = await context.newPage();
  const devtools = await context.newCDPSession(page);
  let bytes = 0;
  devtools.on('Network.loadingFinished', ({ encodedDataLength }) => (bytes += encodedDataLength));
  await devtools.send('Network.enable');
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: slowedTimes });
  await page.goto(address, { waitUntil: 'commit' });
  const ready = await page.waitForFunction(
    (selector) => {
      const element = document.querySelector(selector);
      const box = element?.getBoundingClientRect();
      const isOnTop =
        box?.width && element.contains(document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2));
      return isOnTop && performance.now();
    },
    selector,
    { polling: 'raf', timeout: 60_000 },
  );
  const time = await ready.jsonValue();
  await context.close();
  return { time, bytes };
}

function median(values) {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length / 2)];
}
