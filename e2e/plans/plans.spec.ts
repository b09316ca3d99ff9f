/*
 * Exercises the page of a plan from several sides: opening it from the overview, its figures and
 * groups, orders started from it, the way back through the history, a pension plan and a narrow
 * screen. Server answers are steered in three ways: control makes a service fail and lists its
 * calls, holdNextAnswer delays an answer until it is released, and page.route rewrites one. Each
 * has to be set up before the step that sends the request. The amounts in the different tests
 * belong together, as the groups of a plan add up to its total.
 */
import { MoreScreen } from '../screens/more-screen';
import { OverviewScreen } from '../screens/overview-screen';
import { PlanScreen } from '../screens/plan-screen';
import { expectNoBarriers } from '../support/barriers';
import { holdNextAnswer } from '../support/held-answer';
import { stepInHistory } from '../support/history';
import { expect, test } from '../support/test';

test('every plan opens from its card with the same total, and the overview keeps its place', async ({
  page,
  control,
}) => {
  test.slow();
  const overview = new OverviewScreen(page);
  const screen = new PlanScreen(page);
  await overview.logIn('10000014');
  await expect(overview.plans.locator('h3')).toHaveCount(9);
  const names = await overview.plans.locator('h3').allTextContents();
  // Reads the position from the inner element that scrolls, because ion-content does not scroll
  // itself.
  const place = () =>
    overview.content.evaluate(async (content) => {
      const { scrollTop } = await (content as HTMLIonContentElement).getScrollElement();
      return scrollTop;
    });
  // The first, middle and last of the nine cards, so that the overview is left and found again at
  // different scroll positions. The names are trimmed because allTextContents returns them with
  // the white space of the markup.
  for (const name of [names[0], names[4], names[8]].map((text) => text.trim())) {
    const card = overview.plans.filter({ hasText: name });
    await card.scrollIntoViewIfNeeded();
    const total = (await card.locator('.lower b').textContent())!.trim();
    // Taken only after the card has been scrolled into view, as this is the position to which the
    // overview has to return.
    const placeBefore = await place();
    await screen.open(name);
    await screen.expectToBeShown(name);
    await expect(screen.total).toContainText(total);
    await screen.leave('tlm-plan-module');
    await expect(card).toBeInViewport();
    // Compared once and exactly. The check before it waits until the overview is back.
    expect(await place()).toBe(placeBefore);
  }
  const callsOf = async (service: string) => (await control.calls(service)).length;
  // Details and timeline are requested once for each of the three plans, while a single summary
  // serves the overview and all of them.
  expect([
    await callsOf('planDetails/get'),
    await callsOf('events/timeline'),
    await callsOf('planSummary/get'),
  ]).toEqual([3, 3, 1]);
});

test('a plan tells what it is made of, what comes and what the participant can do', async ({ page, takePicture }) => {
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  // 269 shares at CHF 84.36 make 22,692.84, which is also the sum of the two groups below:
  // 10,123.20 from salary and 12,569.64 from bonus.
  await expect(screen.total).toContainText(/CHF 22,692.84\s*269 shares/);
  await expect(screen.plan).toContainText('You buy with a discount of 15%');
  await expect(screen.plan.locator('tlm-purchase-cycle-widget')).toContainText(/Collecting.*CHF 1,200.00.*15%/);
  await expect(screen.plan.locator('tlm-active-contribution-widget')).toHaveCount(0);
  await expect(screen.plan.locator('tlm-share-price-widget')).toContainText('CHF 84.36');
  await expect(screen.plan.getByText('2 more in the next 90 days')).toBeAttached();
  // The pattern fixes the order as well: salary stands before bonus here, and after it in the
  // breakdown by type.
  await expect(screen.groups).toContainText(/salary\s*CHF 10,123.20.*bonus\s*CHF 12,569.64/);
  await takePicture('plan');
  await expectNoBarriers(page, { include: ['tlm-plan-module'], exclude: ['.trend'] });

  await screen.plan.locator('ion-segment-button', { hasText: 'By type' }).click();
  await screen.press('More');
  await expect(screen.plan.locator('tlm-total-breakdown')).toContainText(
    /bonus\s*CHF 12,569.64.*salary\s*CHF 10,123.20/,
  );

  await screen.press('What happens to your contributions');
  await expect(page.locator('tlm-info-list')).toContainText('collected until the purchase date');
  // The explanation must not open the contribution history along with it.
  await expect(page.locator('tlm-contribution-history')).toHaveCount(0);
});

test('orders start with the plan, or with the kind of holding that was tapped', async ({ page, control }) => {
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.press('Transact');
  // The final dot asks for at least one character after the slash, so the bare address of the
  // order entry is not enough.
  await expect(page).toHaveURL(/\/order-entry\/./);
  await page.goBack();
  await screen.press(/^Bought from bonus/);
  await page.locator('tlm-vehicle-summary-widget').getByRole('button', { name: 'Transact' }).click();
  await expect(page).toHaveURL(/\/order-entry\/./);
  // Further fields in a body are ignored, but the number of calls must be exactly two. The order
  // from the plan has to name the plan, and the one from a holding also the kind of product.
  expect((await control.calls('orderEntry/products')).map(({ body }) => body)).toMatchObject([
    { planModuleId: 'module-101' },
    { planModuleId: 'module-101', initProductType: 'SHARES' },
  ]);
});

test('a group shows its holdings by what is available and what is locked', async ({ page, takePicture }) => {
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.press(/^Bought from bonus/);
  const group = page.locator('tlm-plan-group');
  const holdings = group.locator('tlm-vehicle-summary-widget');
  await expect(group).toContainText(/CHF 12,569.64\s*149 shares/);
  // The segments divide the group: 85 available shares worth 7,170.60 and 64 locked ones worth
  // 5,399.04 make up the 149 shares and 12,569.64 above.
  await expect(holdings).toHaveText(/CHF 7,170.60\s*85 shares.*Estimated gain.*\+43.6%/);
  await group.locator('ion-segment-button', { hasText: 'Locked' }).click();
  await expect(holdings).toHaveText(/CHF 5,399.04\s*64 shares.*Released on: \d+ \w+ \d{4}/);
  await expect(holdings.getByRole('button', { name: 'Transact' })).toBeDisabled();
  await takePicture('plan-group');
  await expectNoBarriers(page, { include: ['tlm-plan-group'] });

  await group.getByRole('combobox').click();
  await page.getByRole('option', { name: 'Bought from salary' }).click();
  await expect(group).toContainText(/CHF 10,123.20\s*120 shares/);
  // The array allows a single segment: with nothing locked in this group, the other one is not
  // offered.
  await expect(group.locator('ion-segment-button')).toHaveText(['Available']);

  await screen.leave('tlm-plan-group');
  // The group chosen in the list must not be remembered. Opened from its own row, the bonus group
  // has to come up again.
  await screen.press(/^Bought from bonus/);
  await expect(group).toContainText('CHF 12,569.64');
});

test('a slow answer for one plan changes nothing on the page of the next', async ({ page }) => {
  const overview = new OverviewScreen(page);
  const screen = new PlanScreen(page);
  await overview.logIn();
  // Both answers are held before the first plan is opened, so they belong to its requests. The
  // requests of the second plan come later and are answered at once.
  const details = await holdNextAnswer(page, /planDetails\/get/);
  const events = await holdNextAnswer(page, /events\/timeline/);
  await screen.open('Share Purchase Plan');
  await expect(screen.plan.locator('[aria-busy]')).toBeVisible();
  await screen.leave('tlm-plan-module');
  await screen.open('Stock Option Plan');
  await screen.expectToBeShown('Stock Option Plan');
  // Kept before the late answers are released, so that anything they write into the page shows up
  // as a difference.
  const shown = await screen.plan.innerText();
  await details.release();
  await events.release();
  expect(await screen.plan.innerText()).toBe(shown);
  // The group is built from the plan's data, so it would also reveal a late answer that had
  // replaced the data without changing the page.
  await screen.press(/^View all allocations/);
  await expect(page.locator('tlm-plan-group')).toContainText('Options');
});

test('the browser’s back button shows no page of one plan with what another plan holds', async ({ page }) => {
  test.slow();
  const screen = new PlanScreen(page);
  // More than one plan page can be in the DOM during these steps, so the last visible total is
  // taken. The doubled backslash reaches the expression as white space between name and amount.
  const expectPlan = (name: string, total: string) =>
    expect(screen.total.filter({ visible: true }).last()).toContainText(new RegExp(`${name}\\s*${total}`));
  await screen.logInAndOpen('Share Purchase Plan');
  // Each round leaves a different page of the first plan through the tab, opens a second plan and
  // then goes back past it and the overview. The first plan has to appear with its own total,
  // without the page that had been open on top of it.
  for (const [opener, component] of [
    ['Bought from bonus', 'tlm-plan-group'],
    ['Recent events', 'tlm-past-plan-activity'],
    ['Collecting contributions', 'tlm-contribution-history'],
  ]) {
    await screen.plan.getByText(opener).filter({ visible: true }).last().click();
    await expect(page.locator(component)).toBeVisible();
    await new MoreScreen(page).tab('Overview').click();
    await expect(page.locator(component)).toHaveCount(0);
    await screen.open('Stock Option Plan');
    await expectPlan('Stock Option Plan', 'CHF 12,519.00');
    await stepInHistory(page, -2);
    await expectPlan('Share Purchase Plan', 'CHF 22,692.84');
    await expect(page.locator(component)).toHaveCount(0);
  }
  // After three rounds a single plan page may remain, so that leaving it once leads to the
  // overview.
  await expect(screen.plan).toHaveCount(1);
  await screen.leave('tlm-plan-module');
  await expect(page).toHaveURL(/\/overview$/);
});

test('what failed of a plan is loaded again, and nothing else', async ({ page, control }) => {
  const overview = new OverviewScreen(page);
  const screen = new PlanScreen(page);
  await overview.logIn();
  await control.fail('events/timeline');
  await screen.open('Share Purchase Plan');
  await expect(screen.failure).toBeVisible();
  await screen.press('Reload');
  await screen.expectToBeShown('Share Purchase Plan');
  // Only the timeline is requested twice, the failed call included. Details and summary had
  // arrived and are not asked for again.
  expect(await control.calls('events/timeline')).toHaveLength(2);
  expect(await control.calls('planDetails/get')).toHaveLength(1);
  expect(await control.calls('planSummary/get')).toHaveLength(1);
  // This failure is shown within the page, so no alert may appear on top of it.
  await expect(page.locator('ion-alert')).toHaveCount(0);
});

test('a pension plan shows how its strategy performs over the range that is chosen', async ({
  page,
  control,
  takePicture,
}) => {
  const overview = new OverviewScreen(page);
  const screen = new PlanScreen(page);
  await overview.logIn('10000014');
  await overview.choosePortfolio('Pension');
  await screen.open('Pension Plan');
  await screen.expectToBeShown('Pension Plan');
  const performance = screen.plan.locator('tlm-pension-plan-performance-widget');
  // The last two amounts are the parts of the first: 29,016.86 and 19,344.58 add up to 48,361.44.
  await expect(screen.plan.locator('tlm-pension-plan-strategy-widget')).toContainText(
    /Pension Fund 40.*CHF 48,361.44.*CHF 29,016.86.*CHF 19,344.58/,
  );
  await expect(performance).toContainText('Since the start of the year');
  await takePicture('plan-pension');

  await screen.press('Change');
  const sheet = page.locator('tlm-performance-range-modal');
  await sheet.getByText('Chosen period').click();
  await expect(sheet.getByRole('button', { name: /^Start date \d/ })).toBeVisible();
  // Set only when the sheet is open, because the plan needed the same service in order to appear.
  await control.fail('planDetails/get');
  await screen.press('Apply');
  await page.locator('ion-alert').getByRole('button').click();
  // After the failure the sheet stays open with the chosen period, so that Apply can simply be
  // pressed again.
  await expect(sheet).toBeVisible();
  await screen.press('Apply');
  await expect(sheet).toHaveCount(0);
  await expect(performance).toContainText(/\+25.3%\s*Chosen period\s*\d\d\/\d\d\/\d{4} - \d\d\/\d\d\/\d{4}/);
  // The last call is the one that succeeded. Both ends of the range have to be sent as midnight,
  // with no time of day from the moment of choosing. The pattern is not anchored, so an offset may
  // follow.
  expect((await control.calls('planDetails/get')).at(-1)?.body).toMatchObject({
    $type: 'PlanPerformanceOption',
    id: '210',
    type: 'PERIOD',
    range: { from: expect.stringMatching(/T00:00:00/), to: expect.stringMatching(/T00:00:00/) },
  });

  await screen.press('Switch strategy');
  await expect(page.locator('tlm-pension-switch-strategy')).toContainText(/more equities.*Share of equities\s*40%/);
});

test('a plan of which the server tells no total is shown all the same', async ({ page }) => {
  await page.route('**/planSummary/get*', async (route) => {
    const response = await route.fetch();
    const summary = await response.json();
    for (const plan of summary.entries) {
      // Takes the total away from every plan in the summary and leaves the other entries as they
      // are.
      plan.entries = plan.entries.filter(({ type }: { type: string }) => type !== 'TOTAL');
    }
    await route.fulfill({ response, json: summary });
  });
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await expect(screen.plan).toContainText('Allocations');
  // A missing total must not leave a placeholder waiting for a value that never comes.
  await expect(screen.plan.locator('.skeleton')).toHaveCount(0);
});

test('on a narrow phone long names push nothing over its neighbour or the edge of its card', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  const actions = ['Sell', 'Buy'].map((title) => ({ id: '7', title, action: { action: title.toLowerCase() } }));
  // The keys are names of fields in the server's answer. Wherever one occurs, at whatever depth,
  // its value is replaced by the one given here.
  const longer = { planActions: actions, actionLabel: 'Aktienbeteiligungsplan verwalten' };
  await page.route(/(planSummary|planDetails)\/get/, async (route) => {
    const response = await route.fetch();
    // The replacer is called for each property and then goes on into whatever it has returned. The
    // inserted actions contain none of the replaced keys, so this comes to an end. A stock market
    // keeps its other fields and gets a name of 81 characters.
    const body = JSON.stringify(await response.json(), (key, value: unknown) =>
      key in longer
        ? longer[key as keyof typeof longer]
        : key === 'stockMarket'
          ? { ...(value as object), name: 'Exchange '.repeat(9) }
          : value,
    );
    await route.fulfill({ response, body });
  });
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  // boundingBox gives null for an element that is not visible, and the test then fails at the
  // first coordinate it reads.
  const boxOf = async (selector: string) => (await screen.plan.locator(selector).first().boundingBox())!;
  const [back, menu] = [await boxOf('tlm-round-button'), await boxOf('tlm-manage-actions button')];
  // The menu has to begin more than 8 pixels to the right of the back button.
  expect(menu.x).toBeGreaterThan(back.x + back.width + 8);
  // The right margin must be at least as wide as the left one: with the back button at 16, the
  // menu has to end by 304.
  expect(menu.x + menu.width).toBeLessThanOrEqual(320 - back.x);
  const [card, price] = [await boxOf('tlm-share-price-widget .card'), await boxOf('tlm-share-price .trend')];
  // At least 12 pixels of the card must remain below the trend, so a trend that ends at 400 needs
  // a card that reaches 412.
  expect(card.y + card.height).toBeGreaterThanOrEqual(price.y + price.height + 12);
});
