import { LoginScreen } from '../screens/login-screen';
import { expect, test } from '../support/test';

test('questions wait for each other, and whoever asked gets the answer', async ({ page }) => {
  await page.goto('/gallery/questions');
  await page.getByRole('button', { name: 'Ask two questions' }).click();
  const { alert } = new LoginScreen(page);
  const answers = page.locator('tlm-questions-section p');
  await expect(alert).toHaveCount(1);
  await expect(alert).toContainText('Sell the shares?');
  await alert.getByRole('button', { name: 'No' }).click();

  await expect(alert).toContainText('Keep the cash?');
  await expect(answers).toHaveText(['Sell the shares? No']);
  await alert.getByRole('button', { name: 'Yes' }).click();
  await expect(alert).toHaveCount(0);
  await expect(answers).toHaveText(['Sell the shares? No', 'Keep the cash? Yes']);
});
