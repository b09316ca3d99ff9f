import { LoginScreen } from '../screens/login-screen';
import { pressBackButton } from '../support/back-button';
import { expect, test } from '../support/test';

// The tutorial of a new device is the modal page that the button closes first.
test.use({ hasSeenTutorials: false });

test('the back button closes a modal page, leaves a page, and asks on a tab whether to log out', async ({ page }) => {
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn('10000001');
  await login.expectToBeIn();
  await expect(page.locator('ion-modal')).toBeVisible();
  await pressBackButton(page);
  await expect(page.locator('ion-modal')).toHaveCount(0);

  await page.locator('ion-tab-button', { hasText: 'More' }).click();
  await page.getByText('Preferences').click();
  await expect(page).toHaveURL('/main/tabs/more/preferences');
  await pressBackButton(page);
  await expect(page).toHaveURL('/main/tabs/more');

  await pressBackButton(page);
  await expect(login.alert).toBeVisible();
  await pressBackButton(page);
  await expect(login.alert).toHaveCount(0);
  await expect(page).toHaveURL('/main/tabs/more');
});
