/*
 * Checks how the greeting after the login and the loading of the overview overlap. The data is
 * fetched while the greeting is still shown, and the tests hold the greeting and the portfolio's
 * answer separately to decide which ends first. Whatever the answer brings, be it figures, an
 * error or a request for a code, may appear only on the overview. Holds and prepared answers have
 * to be in place before the login, because the fetches start during the greeting.
 */
import type { Page } from '@playwright/test';
import { demoCode } from '../../participant-server/participants/people';
import { LoginScreen } from '../screens/login-screen';
import { OverviewScreen } from '../screens/overview-screen';
import { pressBackButton } from '../support/back-button';
import type { Control } from '../support/control';
import { holdNextAnswer } from '../support/held-answer';
import { holdGreeting, type HeldGreeting } from '../support/held-greeting';
import { expect, test } from '../support/test';

const anna = '10000001';
/**
 * The order matters: the counts below are compared by position, and the portfolio comes first.
 */
const fetches = ['portfolioSummary/get', 'planSummary/get', 'sharePrice/vehicles', 'communications/get'];

/**
 * Asks for the counts side by side. Promise.all keeps the order of fetches, whichever comes back
 * first.
 */
const numbersOfCalls = (control: Control) =>
  Promise.all(fetches.map(async (service) => (await control.calls(service)).length));

/**
 * Returns while the greeting is still held, and it stays so until the caller releases it. The hold
 * is set between opening the page and logging in, so the greeting can't slip past.
 */
async function logInToGreeting(page: Page, userId: string): Promise<HeldGreeting> {
  const login = new LoginScreen(page);
  await login.open();
  const greeting = await holdGreeting(page);
  await login.logIn(userId);
  await greeting.untilHeld();
  return greeting;
}

/** The pages over which an alert or a card has come. */
async function recordInterruptions(page: Page): Promise<() => Promise<string[]>> {
  // The array lives in the page and the handle points to it, so later events still add to it. Each
  // call of the returned function reads its state at that moment. Loading the document anew would
  // lose it.
  const pages = await page.evaluateHandle(() => {
    const addresses: string[] = [];
    for (const type of ['ionAlertWillPresent', 'ionModalWillPresent']) {
      document.addEventListener(type, () => addresses.push(location.pathname));
    }
    return addresses;
  });
  return () => pages.jsonValue();
}

/**
 * One way the portfolio's answer can turn out. Without order the server answers as usual, and
 * without mend the participant has nothing to do.
 */
interface Outcome {
  order?: (control: Control) => Promise<unknown>;
  /** What the participant does about it on the overview. */
  mend?: (overview: OverviewScreen) => Promise<void>;
  interruptions: number;
  /**
   * Counts the portfolio calls including the one during the greeting, so a Reload makes it 2.
   */
  timesAsked: number;
}

const portfolio = 'portfolioSummary/get';

/**
 * Each key completes the title of its test, so it has to read as part of that sentence.
 */
const outcomes: Record<string, Outcome> = {
  'is there': { interruptions: 0, timesAsked: 1 },
  'has failed': {
    order: (control) => control.fail(portfolio),
    mend: (overview) => overview.press('Reload'),
    interruptions: 0,
    timesAsked: 2,
  },
  'is a refusal': {
    order: (control) => control.refuse(portfolio, { text: 'Not today.' }),
    mend: async (overview) => {
      await new LoginScreen(overview.page).answer('OK');
      await overview.press('Reload');
    },
    interruptions: 1,
    timesAsked: 2,
  },
  'wants a code': {
    order: (control) => control.challenge(portfolio),
    // The code brings the figures without another Reload, and the count stays at 1.
    mend: ({ page }) => page.locator('tlm-two-fa-modal').getByRole('textbox', { name: 'Security code' }).fill(demoCode),
    interruptions: 1,
    timesAsked: 1,
  },
};

for (const [outcome, { order, mend, interruptions, timesAsked }] of Object.entries(outcomes)) {
  test(`an answer that ${outcome} before the greeting ends is the overview’s own`, async ({ page, control }) => {
    const overview = new OverviewScreen(page);
    await order?.(control);
    const answer = await holdNextAnswer(page, new RegExp(portfolio));
    const greeting = await logInToGreeting(page, anna);
    const interruptedPages = await recordInterruptions(page);
    // Released while the greeting is still held, so the outcome is known too early to be shown.
    await answer.release();
    await expect.poll(() => numbersOfCalls(control)).toEqual([1, 1, 1, 1]);
    await expect(page).toHaveURL(/\/branding$/);

    await greeting.release();
    await mend?.(overview);
    await expect(overview.total).toContainText('CHF 54,793.39');
    // Zero interruptions give an empty list, one gives the overview's path. An alert over the
    // greeting would be listed as /branding and fail here.
    expect(await interruptedPages()).toEqual(Array(interruptions).fill('/main/tabs/overview'));
    expect(await numbersOfCalls(control)).toEqual([timesAsked, 1, 1, 1]);
  });
}

test('an answer that is still on its way when the greeting ends is waited for', async ({ page, control }) => {
  const overview = new OverviewScreen(page);
  const answer = await holdNextAnswer(page, new RegExp(portfolio));
  const greeting = await logInToGreeting(page, anna);
  await answer.isHeld;
  await greeting.release();
  await expect(page.locator('tlm-overview-loading')).toBeVisible();
  await answer.release();
  await expect(overview.total).toContainText('CHF 54,793.39');
  // The overview waits for the call that is already under way and doesn't send a second one.
  expect(await numbersOfCalls(control)).toEqual([1, 1, 1, 1]);
});

test('whoever has something pending is not led past it, and nothing is asked for', async ({ page, control }) => {
  const greeting = await logInToGreeting(page, '10000055');
  // Tries to get out of the greeting by the back button, which must not open a way to the
  // overview.
  await pressBackButton(page);
  await greeting.release();
  await expect(page).toHaveURL(/\/onboarding\/welcome$/);
  expect(await numbersOfCalls(control)).toEqual([0, 0, 0, 0]);
});

test('a session that ends during the greeting leaves nothing to the next participant', async ({ page, control }) => {
  const login = new LoginScreen(page);
  const overview = new OverviewScreen(page);
  await control.answer('globalization/switchLanguage', { errorCode: 'SESSION_KILLED' }, 401);
  const end = await holdNextAnswer(page, /switchLanguage/);
  await logInToGreeting(page, anna);
  // Makes sure that the first participant's data has been asked for before the session ends.
  // Otherwise there would be nothing that could be left over.
  await expect.poll(() => numbersOfCalls(control)).toEqual([1, 1, 1, 1]);
  // The app may start anew before it has drawn anything.
  await end.release().catch(() => undefined);
  await login.answer('OK');

  await login.press('Switch user');
  await page.locator('tlm-switch-user').getByRole('button', { name: 'Add account' }).click();
  await expect(page.locator('tlm-switch-user')).toHaveCount(0);
  await login.logIn('10000016');
  await login.expectToBeIn();
  await expect(overview.total).toContainText('CHF 0.00');
  // Each service is asked once per participant. Together with the total of CHF 0.00 this shows
  // that the second one gets figures of their own.
  expect(await numbersOfCalls(control)).toEqual([2, 2, 2, 2]);
});
