/*
 * Opens the developer console by tapping with two fingers and tries three of its tools in a row: a
 * failure for the next call, the reset of the tutorials and a simulated location. The console is
 * closed or the page restarted in between, and the login screen shows the effect of each. The
 * location is checked last, by the legal section that appears after the login.
 */
import type { Page } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import { expect, test } from '../support/test';

/**
 * Playwright's own touchscreen taps with one finger, so the touches are sent through the DevTools
 * protocol, which Chromium browsers offer. The fingers lie at (100, 300) and (200, 300) with ids 0
 * and 1. The end of a touch must list no points.
 */
async function tapWithTwoFingers(page: Page, times: number): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const touchPoints = [100, 200].map((x, id) => ({ x, y: 300, id }));
  for (let tap = 0; tap < times; tap++) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  }
}

test('a developer makes the next call fail, forgets the tutorials and travels to China', async ({ page }) => {
  test.slow();
  const login = new LoginScreen(page);
  const more = new MoreScreen(page);
  // Within this test the name hides the global console.
  const console = page.locator('tlm-console-modal');
  const press = (name: string) => console.getByRole('button', { name }).click();
  await login.open();
  await tapWithTwoFingers(page, 3);
  await expect(console).toHaveCount(1);
  await expect(console.getByRole('heading', { level: 1 })).toHaveText('RodaduZaredi 3.28 (336)');
  await expect(console.getByRole('button', { name: 'Force logout' })).toBeDisabled();

  await press('Throw exception');
  await page.getByText('Timeout', { exact: true }).click();
  await press('Close');
  await expect(console).toHaveCount(0);
  await login.enterUserId('10000001');
  await expect(login.alert).toContainText('We did not get an answer in time');
  await login.answer('OK');
  // The same step now succeeds, so the failure applied to one call and was then used up.
  await login.press('Continue');
  await expect(login.password).toBeVisible();

  await tapWithTwoFingers(page, 2);
  await press('Manage tutorials');
  await expect(page.getByText('SHARE_PRICE_CHART_INTERACTIVE_MODE_1, OP12')).toBeVisible();
  await page.getByText('Reset all and restart').click();
  // The restart leads back to the user ID, although the password had already been asked for.
  await expect(login.userId).toBeVisible();

  await tapWithTwoFingers(page, 2);
  await press('Simulate user location');
  await login.press('Accept');
  await login.logIn('10000001');
  await login.expectToBeIn();
  await more.open();
  // The s flag lets the dots match line breaks, so the texts must come in this order but may stand
  // on separate lines.
  await expect(page.locator('tlm-legal-section')).toContainText(/Legal notice.*ICP.*Version 3\.28/s);
});
