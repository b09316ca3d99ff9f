import { LoginScreen } from '../screens/login-screen';
import { expect, test } from '../support/test';

test.use({ hasSeenTutorials: false });

test('a tutorial greets a new device once, whoever logs in', async ({ page }) => {
  const login = new LoginScreen(page);
  const tutorial = page.locator('tlm-tutorial');
  await login.open();
  await login.logIn('10000001');
  await login.expectToBeIn();
  await expect(tutorial.getByRole('heading')).toHaveText('All important news in one place');
  await expect(tutorial.getByRole('img', { name: 'Picture' })).toBeVisible();
  await tutorial.getByRole('button', { name: 'Close' }).last().click();
  await expect(tutorial).toHaveCount(0);

  await login.open();
  await login.enterPassword();
  await login.expectToBeIn();
  await page.waitForTimeout(1500);
  await expect(tutorial).toHaveCount(0);
});
