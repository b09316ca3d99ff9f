import { findChromium } from '../../tools/chromium.mjs';
import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import { stepInHistory } from '../support/history';
import { expect, test } from '../support/test';

// Like the browsers that people use, and unlike one for tests, it keeps the pages that were left.
test.use({
  launchOptions: { executablePath: findChromium(), ignoreDefaultArgs: ['--disable-back-forward-cache'] },
});

test('whoever steps back can give another user id, and meets the language of the phone', async ({ page, control }) => {
  test.slow();
  const screen = new LoginScreen(page);
  await screen.open();
  await page.evaluate(() => {
    const account = { userId: '10000002', companyName: 'Brenholt AG', selectedLanguage: { code: 'de-CH', name: '' } };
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

  const release = await control.hold('mobile');
  await screen.enterPassword('mistyped');
  await stepInHistory(page, -1);
  await release();
  await screen.answer('Try again');
  await screen.press('Continue');
  await screen.enterPassword();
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
  await page.evaluate(() => void setTimeout(() => history.back()));
  await page.waitForTimeout(1000);
  await expect(screen.password).toBeVisible();
  await expect(page.locator('tlm-user-section')).toHaveCount(0);
});
