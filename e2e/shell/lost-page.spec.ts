import { OverviewScreen } from '../screens/overview-screen';
import { expect, test } from '../support/test';

test('a tap on a page that cannot be loaded is answered', async ({ page }) => {
  const overview = new OverviewScreen(page);
  const alert = page.locator('ion-alert');
  await overview.logIn();
  await expect(overview.sharePrices).toHaveCount(2);
  await page.route('**/*.js', (route) => route.abort());
  for (const button of [
    page.getByRole('button', { name: 'View vesting schedule' }),
    page.getByRole('tab', { name: 'More' }),
  ]) {
    await button.click();
    await expect(alert).toContainText('Network error');
    await alert.getByRole('button').click();
    await expect(alert).toHaveCount(0);
  }
  await expect(overview.sharePrices.first()).toBeVisible();
});
