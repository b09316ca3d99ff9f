/*
 * Exercises the login by face with a simulated sensor that is steered through localStorage
 * entries. The first test switches the login on, uses it, switches it off and on again and then
 * has the server refuse the secret. The second makes the device objectionable and checks that no
 * prompt comes up by itself. Calls recorded by the server and entries left in the page serve as
 * evidence.
 */
import type { Locator } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import { expect, test } from '../support/test';

const secret = 'recognised-10000001';

test('a participant who switched it on logs in by face, and by password once the secret is refused', async ({
  page,
  control,
}) => {
  test.slow();
  // The init script runs before the page's own scripts on each load, so the sensor is still there
  // after every later open.
  await page.addInitScript(() => localStorage.setItem('simulated-biometric-sensor', 'face'));
  const screen = new LoginScreen(page);
  const closePromptOf = async (button: Locator) => {
    await page.evaluate(() => localStorage.setItem('simulated-biometric-failure', '-108'));
    await button.click();
    // The entry disappears once a prompt has failed with it. Without this wait, the next click
    // could meet the failure that was meant for this one.
    await expect.poll(() => page.evaluate(() => localStorage.getItem('simulated-biometric-failure'))).toBeNull();
  };
  await screen.open();
  await screen.logIn('10000001');
  const turnOn = page.getByRole('button', { name: 'Turn on' });
  await closePromptOf(turnOn);
  await turnOn.click();
  await screen.expectToBeIn();

  await screen.openToBeLetIn();
  // The last call carried the secret in place of a password, so the login was made by face.
  expect((await control.calls('mobile')).at(-1)?.body).toMatchObject({ isiwebpasswd: null, fpc: secret });

  // The switch shows what holds, not where it was moved.
  const more = new MoreScreen(page);
  await more.open();
  await more.row('Security').click();
  const biometricLogin = page.locator('tlm-security').getByRole('switch');
  await expect(biometricLogin).toBeChecked();
  await biometricLogin.click();
  await expect(biometricLogin).not.toBeChecked();
  const keptSecrets = () => Object.keys(localStorage).filter((key) => key.startsWith('simulated-biometric-secret'));
  // Switching off must delete the secret as well, not just move the switch.
  expect(await page.evaluate(keptSecrets)).toEqual([]);
  await closePromptOf(biometricLogin);
  await expect(biometricLogin).not.toBeChecked();
  await biometricLogin.click();
  await expect(biometricLogin).toBeChecked();

  // The server now holds another value than the secret on the device, so the next login by face is
  // refused.
  await control.change('10000001', { fpc: 'another' });
  await screen.open();
  await expect(screen.alert).toContainText('Biometric login turned off');
  await screen.answer('OK');
  await screen.enterPassword();
  await expect(page.getByRole('heading', { name: 'again' })).toBeVisible();
  await screen.press('Skip');
  await screen.expectToBeIn();
});

test('a device that can’t be trusted logs nobody in by face unasked', async ({ page }) => {
  await page.addInitScript(() => {
    localStorage.setItem('simulated-biometric-sensor', 'face');
    localStorage.setItem('simulated-integrity-objection', 'yes');
  });
  const screen = new LoginScreen(page);
  await screen.open();
  await screen.logIn('10000001');
  await screen.press('Turn on');
  await screen.expectToBeIn();

  // The first prompt would use it up and end in an alert.
  const failure = 'simulated-biometric-failure';
  await page.evaluate((entry) => localStorage.setItem(entry, '-111'), failure);
  await screen.open();
  await screen.enterPassword();
  await screen.expectToBeIn();
  // The entry is still there, so no prompt has used it up: the login went by password alone.
  expect(await page.evaluate((entry) => localStorage.getItem(entry), failure)).toBe('-111');
});
