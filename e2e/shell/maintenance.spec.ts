import type { Page } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import type { Control } from '../support/control';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

const minute = 60_000;

async function logInBefore(window: { startsIn: number }, page: Page, control: Control): Promise<LoginScreen> {
  const at = (time: number) => new Date(Date.now() + time).toISOString();
  await control.loginMessages({
    minTLMVersion: '3.0',
    entries: [
      {
        severity: 'CRITICAL',
        validFrom: at(window.startsIn),
        validTo: at(window.startsIn + 60 * minute),
        header: 'planned.header',
        title: 'planned.title',
        text: 'planned.text',
      },
    ],
    translations: { 'planned.title': { 'en-GB': 'We are renewing the platform' } },
  });
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn('10000001');
  await login.expectToBeIn();
  return login;
}

test('before a maintenance window the participant is warned and then logged out', async ({ page, control }) => {
  await page.clock.install();
  const login = await logInBefore({ startsIn: 4 * minute }, page, control);
  const toast = page.locator('ion-toast');
  await expect(toast).toContainText('Maintenance starts in 4 min');
  await expect(login.alert).toHaveCount(0);

  await page.clock.fastForward(4 * minute);
  await expect(login.alert).toContainText('TalvorPlus is unavailable until');
  await login.answer('Log out');
  await expect(page).toHaveURL(/source=logout|\/auth\//);
  await expect(page.getByRole('heading', { name: 'We are renewing the platform' })).toBeVisible({ timeout: 15_000 });
});

test('a window weeks ahead does not concern anybody yet', async ({ page, control }) => {
  const login = await logInBefore({ startsIn: 40 * 24 * 60 * minute }, page, control);
  await letTimePass(page, 2500);
  await expect(page.locator('ion-toast')).toHaveCount(0);
  await expect(login.alert).toHaveCount(0);
});

test('a page in place of an answer before the login ends in the downtime notice', async ({ page, control }) => {
  const login = new LoginScreen(page);
  await login.open();
  await control.fail('mobile', 'page', 2);
  await login.enterUserId('10000001');
  await expect(page.getByRole('heading', { name: 'Something went wrong' })).toBeVisible();
  await expect(login.alert).toHaveCount(0);
  await login.press('Return to login');
  await expect(login.userId).toBeVisible();
});
