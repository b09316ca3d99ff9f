/*
 * Logs in with a phone that is simulated through a localStorage entry: the phone first ignores the
 * request and then approves it. In between, the status calls that reached the server are counted.
 * Opening the page once more shows that the phone need not be picked a second time.
 */
import { LoginScreen } from '../screens/login-screen';
import { expect, test } from '../support/test';

const answerInApp = (answer: string) => localStorage.setItem('simulated-authenticator-app', answer);

test('the login is confirmed in the authenticator app, once its owner does so', async ({ page, control }) => {
  test.slow();
  const phones = [
    { id: 'phone-1', name: 'iPhone of Elin 2024-11-05 14:32 +01:00' },
    { id: 'phone-2', name: 'Pixel 8 12/03/2025' },
  ];
  await control.change('10000005', {
    twoFa: { activeChannels: ['ACCESS_APP', 'SMS'], pendingSetupChannels: {}, phones },
  });
  const screen = new LoginScreen(page);
  await screen.open();
  // localStorage belongs to an origin, so the page must be open before the entry can be written.
  // The second open then loads the page with the entry in place.
  await page.evaluate(answerInApp, 'ignores');
  await screen.open();
  await screen.logIn('10000005');
  await page.getByRole('option', { name: 'Pixel 8' }).click();
  const statusCalls = async () =>
    (await control.calls('mobile')).filter(({ body }) => 'fidoUafSessionId' in (body as object)).length;
  await expect.poll(statusCalls).toBe(1);
  await expect(page.locator('ion-app.in-transit')).toHaveCount(0);

  await page.evaluate(answerInApp, 'approves');
  await screen.press('Open TalvorAccess');
  await screen.expectToBeIn();
  // The approval is noticed with one further status call.
  expect(await statusCalls()).toBe(2);

  // The phone is remembered.
  await screen.open();
  await screen.enterPassword();
  await screen.expectToBeIn();
});
