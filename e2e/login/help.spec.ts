/*
 * Asks for help from the password page, calls a number from the list and checks that the
 * half-typed password outlives the sheet. Opened windows are recorded from before the app starts,
 * so that the test can compare the number on the button with the address that the app opens.
 */
import { LoginScreen } from '../screens/login-screen';
import { recordOpenedWindows } from '../support/opened-windows';
import { expect, test } from '../support/test';

test('who cannot log in finds a number to call, and the password is still there', async ({ page, takePicture }) => {
  const openedWindows = await recordOpenedWindows(page);
  const screen = new LoginScreen(page);
  const sheet = page.locator('tlm-static-contact-us');
  await screen.open();
  await screen.enterUserId('10000001');
  await screen.password.fill('half of it');
  await expect(page.getByRole('button', { name: 'Clear', exact: true })).toBeVisible();
  await screen.press('Help');
  await expect(sheet.getByRole('listitem')).toHaveText([
    /International/,
    /Australia/,
    /New Zealand/,
    /Switzerland/,
    /United Kingdom/,
    /United States/,
  ]);
  await takePicture('static-contact-us');

  const australia = sheet.getByRole('button', { name: 'Australia' });
  const number = await australia.locator('bdi').textContent();
  expect(number).toMatch(/^\+61 /);
  await australia.click();
  // The number goes into the address just as shown, blanks included, and in the same window.
  await expect.poll(openedWindows).toEqual([[`tel:${number}`, '_self']]);
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toHaveCount(0);
  await expect(screen.password).toHaveValue('half of it');
});
