/*
 * Walks through the contribution history of share plans: from the list by year to one record and
 * the calculation behind its amount, then the widget of plans that save in other ways, then a list
 * of thousands of rows. The first test is one continuous walk, so each step begins on the page
 * that the step before it has left. Locators are resolved anew at each use, which is why one taken
 * early still serves after the page has changed. The last test alters the server's answer, so its
 * route has to be in place before the plan is opened.
 */
import { MyDataScreen } from '../screens/my-data-screen';
import { PlanScreen } from '../screens/plan-screen';
import { expectNoBarriers } from '../support/barriers';
import { expect, test } from '../support/test';

test('contributions lead by year down to how one value was worked out', async ({ page, takePicture }) => {
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.plan.getByText('Collecting contributions').click();
  const history = page.locator('tlm-contribution-history');
  await expect(history.locator('.row-item')).toHaveCount(39);
  const years = (await history.locator('.section-title').allTextContents()).map(Number);
  expect(years.length).toBeGreaterThan(3);
  // toSorted returns a copy. With sort the array would be reordered itself and then equal itself
  // whatever order the page had shown.
  expect(years).toEqual(years.toSorted((one, other) => other - one));
  await expect(history.locator('.row-item').first()).toContainText(/Salary deduction\s*CHF 400.00\s*Being collected/);
  await takePicture('contributions');

  await history.locator('.row-item').last().click();
  const record = page.locator('tlm-contribution-history-record');
  await expect(record).toContainText(/€ 538.95\s*Shares purchased\s*:\s*10 shares/);
  await expectNoBarriers(page, { include: ['tlm-contribution-history-record'] });
  await screen.press(/^Amount invested/);
  const details = page.locator('tlm-contribution-history-details');
  // The array demands exactly three lines in this order. They form one calculation: 538.95 at a
  // rate of 0.9500 gives 512.0025, shown as CHF 512.00, which the total repeats.
  await expect(details.locator('.line')).toHaveText([/€ 538.95/, /CHF 0.9500/, /CHF 512.00/]);
  await expect(details.locator('.total')).toHaveText(/Amount invested\s*CHF 512.00/);
  await takePicture('contribution-calculation');
  await details.getByRole('button', { name: 'Close' }).click();
  await record.getByText('Purchase date').click();
  await expect(details).toHaveCount(0);

  await screen.leave('tlm-contribution-history-record');
  // The click had scrolled to the last row, so finding it in view after leaving the record means
  // that the list has kept its position.
  await expect(history.locator('.row-item').last()).toBeInViewport();

  // An open contribution follows the preferences, as the list beneath it does.
  await history.locator('.row-item').last().click();
  await expect(record).toContainText('Shares purchased');
  const my = new MyDataScreen(page);
  await my.open();
  await my.row('Preferences').click();
  await my.preferences.getByRole('button', { name: 'Language' }).click();
  await my.pick('Deutsch');
  // The labels have changed with the language by now, so the tab is found only by its German name.
  await my.tab('Übersicht').click();
  await expect(record).toContainText(/€ 538.95\s*Aktien gekauft\s*:\s*10 Aktien/);
});

test('plans that save differently show what was paid in, or where the history is', async ({ page }) => {
  const screen = new PlanScreen(page);
  const card = screen.plan.locator('tlm-active-contribution-widget');
  await screen.logInAndOpen('Matching Shares', '10000014');
  await expect(card).toContainText(/CHF 1,200.00.*Company match: CHF 300.00.*3 of 6 contributions.*You are on track/);
  await screen.leave('tlm-plan-module');
  await screen.open('Founders Plan');
  await expect(card).toContainText(/CHF 4,000.00.*10 of 36.*Contributions missed: 1/);
  await card.locator('.card').click();
  await expect(page).toHaveURL(/plan-module\/8\/208$/);
  await screen.leave('tlm-plan-module');
  await screen.open('Global Share Plan');
  await card.getByRole('button', { name: 'View history', exact: true }).click();
  await expect(page.locator('tlm-contribution-history .row-item')).toHaveCount(24);
});

test('thousands of contributions come into view as they are scrolled to', async ({ page }) => {
  await page.route('**/planDetails/get*', async (route) => {
    const response = await route.fetch();
    const details = await response.json();
    // Each line that has entries gets 3,000 references to its first one, which become separate
    // objects once serialised. A line without entries, or with an empty array, ends up with
    // undefined, and JSON leaves that property out.
    for (const line of details.entries.flatMap((group: { entries: { entries?: object[] }[] }) => group.entries)) {
      const [first] = line.entries ?? [];
      line.entries = first && Array.from({ length: 3000 }, () => first);
    }
    await route.fulfill({ response, json: details });
  });
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.plan.getByText('Collecting contributions').click();
  const history = page.locator('tlm-contribution-history');
  const rows = history.locator('.row-item');
  await expect(rows.first()).toContainText('CHF 400.00');
  // Far fewer rows than the 3,000 entries may exist in the DOM at once.
  expect(await rows.count()).toBeLessThan(100);
  // Rows that are drawn for the first time may take more room than they had been given.
  await expect(async () => {
    await history.locator('ion-content').evaluate((content) => (content as HTMLIonContentElement).scrollToBottom());
    // The short timeout ends a failed attempt quickly, so that toPass scrolls to the new bottom
    // again instead of waiting at the old one.
    await expect(rows.last()).toBeInViewport({ timeout: 1000 });
  }).toPass();
  await expect.poll(() => rows.count()).toBeLessThan(100);
  // Empty places cost time in each frame too.
  expect(await history.locator('tlm-long-list *:not(.row-item *)').count()).toBeLessThan(1500);
  await rows.last().click();
  await expect(page.locator('tlm-contribution-history-record')).toContainText('CHF 400.00');
  await screen.leave('tlm-contribution-history-record');
  await expect(rows.last()).toBeInViewport();
});
