import { chromium } from '@playwright/test';
import { createServer } from '../../participant-server/server.ts';
import { findChromium } from '../chromium.mjs';

const runs = 15;
const slowedTimes = 4;

/** Starts the client and a blank application of the same stack in turn; a page counts once it can be touched. */
export async function measureStarting() {
  const browser = await chromium.launch({ executablePath: findChromium({ prefersWhole: true }) });
  const client = await serve('dist/client', 'tlm-auth-user-id input');
  const blank = await serve('dist/blank', '#first-page');
  const starts = { client: [], blank: [] };
  for (let run = 0; run < runs; run++) {
    starts.blank.push(await start(browser, blank));
    starts.client.push(await start(browser, client));
  }
  await Promise.all([browser.close(), client.server.close(), blank.server.close()]);

  const transfer = median(starts.client.map(({ bytes }) => bytes)) / 1000;
  const times = starts.client.map(({ time }) => time);
  const blankTimes = starts.blank.map(({ time }) => time);
  return [
    { figure: 'transfer until the first login page can be used', value: transfer, unit: 'kB', bar: 340 },
    {
      figure: `time to that page (${spread(times)}), against a blank application (${spread(blankTimes)})`,
      value: median(times) / median(blankTimes),
      unit: 'times',
      bar: 2.2,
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
  const time = await page.evaluate(timeUntilTouchable, selector);
  await context.close();
  return { time, bytes };
}

/** Runs in the page, where looking once a frame costs it next to nothing. */
function timeUntilTouchable(selector) {
  return new Promise((resolve) => {
    const look = () => {
      const element = document.querySelector(selector);
      const box = element?.getBoundingClientRect();
      const isOnTop =
        box?.width && element.contains(document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2));
      if (isOnTop) {
        resolve(performance.now());
      } else {
        requestAnimationFrame(look);
      }
    };
    look();
  });
}

function median(values) {
  return quantile(values, 1 / 2);
}

function quantile(values, share) {
  return values.toSorted((one, other) => one - other)[Math.floor(values.length * share)];
}

/** The middle half tells how quiet the machine was. */
function spread(values) {
  const [low, middle, high] = [1, 2, 3].map((quarter) => Math.round(quantile(values, quarter / 4)));
  return `${middle} ms, half of them within ${low} and ${high}`;
}
