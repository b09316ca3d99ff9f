import type { Page, Route } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

const anna = '10000001';

/** What is fetched once the login is on screen is the part of the app that only a session needs. */
async function handleSignedInPart(page: Page, handle: (route: Route) => unknown): Promise<void> {
  await page.route('**/*.js', (route) => (/\/auth\/\w/.test(page.url()) ? handle(route) : route.continue()));
}

test('a session waits for a part of the app that comes slowly', async ({ page, control }) => {
  let held = 0;
  let letThrough = () => {};
  const arrival = new Promise<void>((resolve) => (letThrough = resolve));
  await handleSignedInPart(page, async (route) => {
    held++;
    await arrival;
    await route.continue();
  });
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn(anna);
  await expect.poll(() => control.calls('mobile')).toHaveLength(2);
  await letTimePass(page, 1000);
  expect(held).toBeGreaterThan(0);
  expect(await control.calls('boot/get')).toEqual([]);
  await expect(login.alert).toHaveCount(0);

  letThrough();
  await login.expectToBeIn();
});

test('a connection that is lost for a moment keeps nobody from logging in', async ({ page }) => {
  let lost = 0;
  await handleSignedInPart(page, (route) => (lost++ === 0 ? route.abort() : route.continue()));
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn(anna);
  await login.expectToBeIn();
  expect(lost).toBeGreaterThan(1);
  await expect(login.alert).toHaveCount(0);
});

test('a part of the app that does not come is told at the login, which can be tried again', async ({
  page,
  control,
}) => {
  await handleSignedInPart(page, (route) => route.abort());
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn(anna);
  await expect(login.alert).toContainText('Network error');
  expect(await control.calls('boot/get')).toEqual([]);

  await page.unroute('**/*.js');
  await login.answer('OK');
  await login.enterPassword();
  await login.expectToBeIn();
});
