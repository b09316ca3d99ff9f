import { LoginScreen } from '../screens/login-screen';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

test('a tapped notification leads its participant through the login to the task, once', async ({ page, control }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn('10000001');
  await login.expectToBeIn();

  // Somebody else has used the phone since.
  await page.evaluate(() => {
    const stored = JSON.parse(localStorage.getItem('tlm3-user-accounts')!);
    const lastUsed = new Date(Date.now() + 60_000).toISOString();
    stored.accounts.push({ ...stored.accounts[0], userId: '10000002', lastUsed });
    localStorage.setItem('tlm3-user-accounts', JSON.stringify(stored));
  });
  await login.open();
  await expect(login.shownUserId).toHaveValue('•••••002');

  await login.open('/?source=push-notification&userId=10000001&monitorRuleId=501');
  await expect(login.shownUserId).toHaveValue('•••••001');
  await login.enterPassword();
  await expect(page).toHaveURL(/\/main\/tabs\/more\/bank-accounts$/, { timeout: 15_000 });

  await page.locator('ion-tab-button', { hasText: 'Overview' }).click();
  await letTimePass(page, 1000);
  await expect(page).toHaveURL(/\/main\/tabs\/overview$/);
  const calls = await control.calls('pushNotification/get');
  expect(calls.map(({ body }) => body)).toEqual([{ $type: 'PushNotificationRequest', monitorRuleId: '501' }]);
});
