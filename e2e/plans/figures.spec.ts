/*
 * Sells shares from a group of holdings and follows the new figures from the group up to the plan,
 * the overview and the transactions. The first test opens all these pages before the order, so
 * that each has old figures it must give up. It also makes the first reloads fail, to see that an
 * amount from before the order is not shown in their place. The second test sells a group
 * completely and looks at what remains of its page.
 */
import { OverviewScreen } from '../screens/overview-screen';
import { PlanScreen } from '../screens/plan-screen';
import { SellingScreen } from '../screens/selling-screen';
import { TransactionsScreen } from '../screens/transactions-screen';
import { expect, test } from '../support/test';

test('an order from a holding changes its figures everywhere, and no page shows old ones', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  const overview = new OverviewScreen(page);
  const transactions = new TransactionsScreen(page);
  const screen = new PlanScreen(page);
  const order = new SellingScreen(page, control);
  const group = page.locator('tlm-plan-group');
  await transactions.logInAndOpen();
  // Loads the list before the order. The fifth card at the end can then come only from a second
  // request.
  await expect(transactions.cards).toHaveCount(4);
  await page.getByRole('tab', { name: 'Overview' }).click();
  await expect(overview.total).toContainText('CHF 54,793.39');
  await screen.open('Share Purchase Plan');
  await screen.press(/^Bought from salary/);
  // 120 shares at CHF 84.36 make CHF 10,123.20. The amounts after the order follow from the same
  // price.
  await expect(group).toContainText(/CHF 10,123.20\s*120 shares/);

  await group.getByRole('button', { name: 'Transact' }).click();
  await order.expectStep('What would you like to do?');
  await order.step.locator('tlm-choice-row', { hasText: 'Sell' }).click();
  await order.press('Next');
  await order.expectStep('How would you like to sell?');
  await order.press('Next');
  await order.expectStep('Choose the quantity');
  await order.enterTotal('10');
  await order.goToSummary();
  await order.accept();
  // Set just before the order is submitted: the pages opened earlier needed these services to
  // answer, and the requests that follow the order are the ones meant to fail.
  await control.fail('planDetails/get');
  await control.fail('planSummary/get', 'server', 2);
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  await order.press('Close');

  await expect(group.getByRole('button', { name: 'Reload' })).toBeVisible();
  // While the new figures are missing the group may show no amount at all, since the one it had is
  // out of date.
  await expect(group).not.toContainText('CHF');
  await takePicture('plan-group-failed');
  await screen.press('Reload');
  // Ten shares fewer: 110 at 84.36 make 9,279.60.
  await expect(group).toContainText(/CHF 9,279.60\s*110 shares/);
  await screen.leave('tlm-plan-group');
  // The plan page has a failure of its own, which reloading the group has not cleared.
  await expect(screen.failure).toBeVisible();
  await screen.press('Reload');
  await expect(screen.total).toContainText(/CHF 21,849.24\s*259 shares/);
  await expect(screen.groups).toContainText(/salary\s*CHF 9,279.60/);
  await screen.leave('tlm-plan-module');
  await expect(overview.plans.first()).toContainText('CHF 21,849.24');
  // The total has fallen by 843.60, the value of the ten shares: 54,793.39 becomes 53,949.79.
  await expect(overview.total).toContainText('CHF 53,949.79');
  await page.getByRole('tab', { name: /^Transa/ }).click();
  await expect(transactions.cards).toHaveCount(5);
  // One call from the first visit and one after the order, so changing tabs does not ask again by
  // itself.
  expect(await control.calls('transactions/library')).toHaveLength(2);
});

test('a group of which everything has been sold says that nothing is left', async ({ page, control, takePicture }) => {
  const screen = new PlanScreen(page);
  const order = new SellingScreen(page, control);
  await order.logIn();
  await screen.open('Performance Share Plan');
  await screen.press('View all allocations');
  await page.locator('tlm-plan-group').getByRole('button', { name: 'Transact' }).click();
  await order.expectStep('What would you like to do?');
  await order.step.locator('tlm-choice-row', { hasText: 'Sell' }).click();
  await order.press('Next');
  await order.expectStep('How would you like to sell?');
  await order.press('Next');
  await order.expectStep('Choose the quantity');
  await order.press('Select all');
  // Select all has to fill in the whole holding, because the empty group at the end depends on
  // nothing being left.
  await expect(order.total).toHaveValue('150');
  await order.goToSummary();
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  await order.press('Close');
  await expect(page.locator('tlm-plan-group')).toContainText('As soon as you receive an allocation');
  await takePicture('plan-group-sold');
});
