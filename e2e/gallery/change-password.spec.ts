/*
 * Changes the password of a participant who logs in by face and follows what becomes of the stored
 * secret. The form is sent without the old password, with a wrong one, over a lost connection and
 * at last with a code, each attempt building on the fields that the former left filled. The login
 * by face must be off afterwards and, once switched on again, work with a different secret.
 */
import { demoCode, demoPassword } from '../../participant-server/participants/people';
import { LoginScreen } from '../screens/login-screen';
import { expect, test } from '../support/test';

const newPassword = 'Spring-2026';

test('a changed password ends the login by face, which then works with the new secret', async ({ page, control }) => {
  test.slow();
  await page.addInitScript(() => localStorage.setItem('simulated-biometric-sensor', 'face'));
  const screen = new LoginScreen(page);
  const field = (name: string) => page.locator(`tlm-change-password input[name=${name}]`);
  // A query by role skips elements that are hidden from assistive technology. While the form is
  // open, the switch is therefore looked up with includeHidden instead.
  const byFace = page.getByRole('switch', { name: 'Face ID' });
  const button = page.locator('tlm-change-password').getByRole('button', { name: 'Change password' });
  const code = page.locator('tlm-two-fa-modal input');
  await screen.open();
  await screen.logIn('10000001');
  await screen.press('Turn on');
  await screen.expectToBeIn();
  await page.locator('ion-tab-button', { hasText: 'More' }).click();
  await page.getByRole('button', { name: 'Security' }).click();
  await expect(byFace).toBeChecked();
  await page.getByRole('link', { name: 'terms of use' }).click();
  await expect(page.getByRole('heading', { name: 'Terms of use' })).toBeVisible();
  await screen.press('Close');

  await screen.press('Change password');
  await expect(page.getByText('turn on biometric login again')).toBeVisible();
  await field('newPassword').fill(newPassword);
  await field('confirmPassword').fill(newPassword);
  // The old password is still empty here, so the form itself has to object.
  await button.click();
  await expect(page.locator('tlm-change-password').getByText('Please fill in')).toBeVisible();
  await field('oldPassword').fill('mistyped');
  await button.click();
  await expect(page.getByText('This is not your current password.')).toBeVisible();
  await field('oldPassword').fill(demoPassword);
  // A lost connection leaves open whether the server has already changed the password.
  await control.fail('authentication/passwordChange', 'connection');
  await button.click();
  await screen.answer('OK');
  // The password may be the new one, and the secret for the login by face that of the old.
  await expect(page.getByRole('switch', { name: 'Face ID', includeHidden: true }).first()).not.toBeChecked();
  await control.challenge('authentication/passwordChange');
  await button.click();
  await screen.answer('Try again');
  await expect(code).toBeFocused();
  // Typing key by key lets the code field react to each character, which fill would not do.
  await code.pressSequentially(demoCode);
  await expect(page.getByText('Your password has been changed.')).toBeVisible();
  await expect(page.locator('tlm-change-password')).toHaveCount(0);
  await expect(byFace).not.toBeChecked();

  // Switching it on again stores a secret that fits the new password. The next open then logs in
  // without anything being typed.
  await byFace.click();
  await expect(byFace).toBeChecked();
  await screen.open();
  await screen.expectToBeIn();
  const { body } = (await control.calls('mobile')).at(-1)!;
  // The old secret is taken as a pattern without anchors, so a new one that merely contained it
  // would fail too.
  expect(body).toMatchObject({ isiwebpasswd: null, fpc: expect.not.stringMatching('recognised-10000001') });
});
