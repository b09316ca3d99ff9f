import { OverviewScreen } from '../screens/overview-screen';
import { expect, test } from '../support/test';

test('a tap on what cannot be loaded is answered, and works once the connection is back', async ({ page }) => {
  const overview = new OverviewScreen(page);
  const alert = page.locator('ion-alert');
  await overview.logIn();
  await expect(overview.sharePrices).toHaveCount(2);
  for (const [button, opened] of [
    [page.getByRole('button', { name: 'View vesting schedule' }), page.locator('tlm-vesting-schedule-modal')],
    [page.getByRole('tab', { name: 'More' }), page.locator('tlm-more')],
  ]) {
    await page.route('**/*.js', (route) => route.abort());
    await button.click();
    await expect(alert).toContainText('Network error');
    await alert.getByRole('button').click();
    await expect(alert).toHaveCount(0);
    await page.unroute('**/*.js');
    await button.click();
    await expect(opened).toBeVisible();
    await page.keyboard.press('Escape');
    await expect(page.locator('ion-modal')).toHaveCount(0);
  }
});
