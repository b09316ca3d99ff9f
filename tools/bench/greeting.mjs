import { chromium } from '@playwright/test';
import { setTimeout as wait } from 'node:timers/promises';
import { LoginScreen } from '../../e2e/screens/login-screen.ts';
import { rememberTutorials } from '../../e2e/support/seen-tutorials.ts';
import { createServer } from '../../participant-server/server.ts';
import { findChromium } from '../chromium.mjs';
import { median } from './scrolling.mjs';

const runs = 7;
const answerTime = 300;

/** Logs in at a platform that takes its time, and looks how long after the greeting the participant is told the value. */
export async function measureGreeting(folder = 'dist/client') {
  const browser = await chromium.launch({ executablePath: findChromium({ prefersWhole: true }) });
  const server = await createServer(folder);
  server.addHook('onRequest', async ({ url }) => {
    await wait(url.includes('TalvorPlusParticipant2/') ? answerTime : 0);
  });
  await server.listen({ port: 0, host: '127.0.0.1' });
  const baseURL = `http://localhost:${server.server.address().port}/`;
  const times = [];
  for (let run = 0; run < runs; run++) {
    const context = await browser.newContext({ baseURL, viewport: { width: 390, height: 844 }, hasTouch: true });
    await rememberTutorials(context);
    const login = new LoginScreen(await context.newPage());
    await login.open();
    const time = await login.page.evaluateHandle(watchForValue);
    await login.logIn('10000001');
    times.push(await time.evaluate(({ arrival }) => arrival));
    await context.close();
  }
  await Promise.all([browser.close(), server.close()]);
  return [
    {
      figure: `from the end of the greeting to the portfolio's value, each answer taking ${answerTime} ms`,
      value: median(times),
      unit: 'ms',
      bar: 100,
    },
  ];
}

/** Runs in the page. The greeting begins to count its time when it has come in. */
function watchForValue() {
  const greetingTime = 1500;
  const arrival = new Promise((resolve) => {
    let end;
    const greetingHasCome = ({ target }) => {
      if (target.matches('tlm-branding')) {
        setTimeout(() => (end = performance.now()), greetingTime);
      }
    };
    document.addEventListener('ionViewDidEnter', greetingHasCome, { capture: true });
    const look = () => {
      if (/\d\.\d\d/.test(document.querySelector('tlm-overview .large-total')?.textContent ?? '')) {
        resolve(performance.now() - end);
      } else {
        requestAnimationFrame(look);
      }
    };
    look();
  });
  return { arrival };
}
