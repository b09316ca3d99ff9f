import { OverviewScreen } from '../screens/overview-screen';
import { SellingScreen } from '../screens/selling-screen';
import { expectWholeFigures } from '../support/figures';
import { expect, test } from '../support/test';

/** Owns so much that hardly an amount fits beside its label. */
const userId = '10000015';
const sizes = [100, 130, 150, 200];
const widths = [390, 320];

test('amounts of any length are whole on every page, in letters of every size', async ({
  page,
  control,
  takePicture,
}) => {
  test.setTimeout(300_000);
  const examine = (name: string) =>
    test.step(name, async () => {
      for (const width of widths) {
        await page.setViewportSize({ width, height: width === 320 ? 640 : 844 });
        for (const size of sizes) {
          await page.evaluate((percent) => (document.documentElement.style.fontSize = `${percent}%`), size);
          await takePicture(`letters-${name}-${width}-${size}`);
          await expect.soft(expectWholeFigures(page), `${name}, ${width} points, ${size} %`).resolves.toBeUndefined();
        }
      }
      await page.setViewportSize({ width: 390, height: 844 });
      await page.evaluate(() => (document.documentElement.style.fontSize = ''));
    });

  const overview = new OverviewScreen(page);
  await overview.logIn(userId);
  await expect(overview.total).toContainText('CHF 13,399,844,222.53');
  await examine('overview');
  await overview.plans.first().click();
  await expect(page.locator('tlm-plan-module')).toContainText('CHF 13,399,844,222.5');
  await examine('plan');
  await page.getByRole('button', { name: 'Back', exact: true }).click();

  const order = new SellingScreen(page, control);
  await order.start();
  await order.expectStep('Which position is it about?');
  await examine('positions');
  await order.step.getByRole('radio').first().check();
  await order.press('Next');
  await order.expectStep('How would you like to sell?');
  await order.press('Next');
  await order.expectStep('Choose the quantity');
  await order.press('Select all');
  await order.goToSummary();
  await examine('summary');
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  await examine('confirmation');
  await order.press('Close');

  await page.getByRole('tab', { name: /^Transa/ }).click();
  await expect(page.locator('tlm-transaction-widget')).toBeVisible();
  await examine('transactions');
});

test('the labels of the tabs are whole on a tablet with letters of twice the size', async ({ page }) => {
  await page.setViewportSize({ width: 820, height: 1180 });
  await new OverviewScreen(page).logIn('10000001', { textSize: '200%' });
  const cutBelow = await page
    .locator('ion-tab-bar ion-label')
    .evaluateAll((labels) => labels.filter(({ scrollHeight, clientHeight }) => scrollHeight > clientHeight).length);
  expect(cutBelow).toBe(0);
});
