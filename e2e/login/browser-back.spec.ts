/*
 * Steps back through the browser's history where that could break a login: before it, while it
 * runs, once it is through and after logging out. A request that is to be interrupted follows one
 * order: its answer is held, the page sends it, expectToStay steps back and finds the address
 * unchanged, and the release lets the login go on.
 */
import type { Page } from '@playwright/test';
import { findChromium } from '../../tools/chromium.mjs';
import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import { holdNextAnswer, type HeldAnswer } from '../support/held-answer';
import { stepInHistory } from '../support/history';
import { expect, test } from '../support/test';

// Like the browsers that people use, and unlike one for tests, it keeps the pages that were left.
test.use({
  launchOptions: { executablePath: findChromium(), ignoreDefaultArgs: ['--disable-back-forward-cache'] },
});

/**
 * Takes an answer whose hold was set up before the press that sends the request. Without the wait
 * for isHeld the step back could come before the request, when leaving the page is still allowed.
 */
async function expectToStay(page: Page, answer: HeldAnswer): Promise<void> {
  await answer.isHeld;
  await stepInHistory(page, -1);
  await expect(page).toHaveURL(/auth\/password$/);
  await answer.release();
}

test('whoever steps back can give another user id, and meets the language of the phone', async ({ page }) => {
  test.slow();
  const screen = new LoginScreen(page);
  await screen.open();
  await page.evaluate(() => {
    const account = { userId: '10000002', companyName: 'Brenholt AG', selectedLanguage: { code: 'de-CH', name: '' } };
    // Storage belongs to the address of the page, so this needs the open before it, and the open
    // after it lets the app start with the German-speaking account.
    localStorage.setItem('tlm3-user-accounts', JSON.stringify({ accounts: [account] }));
  });
  await screen.open();
  await screen.press('Benutzer wechseln');
  const sheet = page.locator('tlm-switch-user');
  await sheet.getByRole('button', { name: 'Konto hinzufügen' }).click();
  await expect(sheet).toHaveCount(0);
  await screen.enterUserId('10000002');
  await expect(page.getByRole('button', { name: 'Anmelden' })).toBeVisible();
  await stepInHistory(page, -1);
  await screen.userId.fill('10000001');
  await screen.press('Weiter');
  await expect(screen.shownUserId).toHaveValue('10000001');

  // Not while a login runs: its session would be taken for that of the user id that is typed meanwhile.
  const refusal = await holdNextAnswer(page, /mobile\/\?login/);
  await screen.enterPassword('mistyped');
  await expectToStay(page, refusal);
  await screen.answer('Try again');
  await stepInHistory(page, -1);
  await screen.press('Continue');
  const session = await holdNextAnswer(page, /boot\/get/);
  await screen.enterPassword();
  await expectToStay(page, session);
  await screen.expectToBeIn();
});

test('the way back leads neither to a login on top of a session nor into a session that has ended', async ({
  page,
}) => {
  const screen = new LoginScreen(page);
  const more = new MoreScreen(page);
  await screen.open();
  await screen.logIn('10000001');
  await screen.expectToBeIn();
  await stepInHistory(page, -1);
  await more.open();
  await expect(page.locator('tlm-user-section')).toContainText('Anna');
  await more.row('Contact').click();
  await stepInHistory(page, -1);
  await expect(more.sheet).toHaveCount(0);
  await more.open();

  await page.locator('tlm-more').getByRole('button', { name: 'Log out' }).click();
  await expect(screen.password).toBeVisible();
  const stepBack = page.waitForEvent('framenavigated');
  // The timer lets evaluate return before the navigation tears down the page it runs in.
  await page.evaluate(() => void setTimeout(() => history.back()));
  await stepBack;
  // The password field was visible before the step too, so a late redirect needs time to show.
  await page.waitForTimeout(1000);
  await expect(screen.password).toBeVisible();
  await expect(page.locator('tlm-user-section')).toHaveCount(0);
});
