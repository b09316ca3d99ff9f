/*
 * Follows the activity of a plan through its two lists, past events and future ones, as they are
 * paged, filtered and scrolled. Events arrive 24 at a time when More is pressed, and the tests
 * count the calendar sheets to see how many have come. That count stands for the loaded events
 * only while the list is short, because a long one keeps just the part around the view in the DOM.
 * The last test therefore measures growth by the height of the list.
 */
import { PlanScreen } from '../screens/plan-screen';
import { expect, test } from '../support/test';

test('past events come page by page and by filters, which the next visit has forgotten', async ({
  page,
  takePicture,
}) => {
  test.slow();
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  const openPastEvents = () => screen.plan.getByText('Recent events').click();
  await openPastEvents();
  const past = page.locator('tlm-past-plan-activity');
  const events = past.locator('tlm-calendar-sheet');
  await expect(past.locator('.section-title')).toHaveText(['Last 30 days', 'Earlier']);
  await expect(events).toHaveCount(24);
  await takePicture('plan-past-events');
  await past.getByRole('button', { name: 'More' }).click();
  // The second page brings the remaining 18 of 42 events. With nothing left to load, the button
  // has to go.
  await expect(events).toHaveCount(42);
  await expect(past.getByRole('button', { name: 'More' })).toHaveCount(0);

  const filters = page.locator('tlm-filters-modal');
  await past.getByRole('button', { name: 'Filters' }).click();
  await filters.getByText('Allocation', { exact: true }).click();
  await filters.getByRole('button', { name: 'Show results (3)' }).click();
  await expect(events).toHaveCount(3);
  await expect(past).toContainText('Results: 3');
  // Applying a filter must bring the reader back to the top of the page, where the heading stands.
  await expect(past.getByRole('heading', { name: 'Plan activity' })).toBeInViewport();
  await past.getByRole('button', { name: 'Filters (1)' }).click();
  // The sheet opens with the earlier choice still ticked, and closing it without applying leaves
  // that choice alone.
  await expect(filters.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await filters.getByRole('button', { name: 'Close' }).click();

  await screen.leave('tlm-past-plan-activity');
  await openPastEvents();
  await expect(events).toHaveCount(24);
  // Without exact the name would also match "Filters (1)", and a filter left over from the last
  // visit would go unnoticed.
  await expect(past.getByRole('button', { name: 'Filters', exact: true })).toBeVisible();
});

test('future events stand by month, the next one first', async ({ page, takePicture }) => {
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.plan.getByText('Upcoming events').click();
  const future = page.locator('tlm-future-plan-activity');
  await expect(future.locator('tlm-calendar-sheet')).toHaveCount(24);
  const months = await future.locator('.section-title').allTextContents();
  // A title names a month and a year, so a day put before it makes a date that can be parsed and
  // compared.
  const times = months.map((month) => Date.parse(`1 ${month}`));
  // The set drops repeated months, so equality demands ascending order and one heading per month:
  // January, January, February would be compared with January, February and fail.
  expect(times).toEqual([...new Set(times)].sort((one, other) => one - other));
  await takePicture('plan-future-events');
  await future.getByRole('button', { name: 'More' }).click();
  await expect(future.locator('tlm-calendar-sheet')).toHaveCount(31);
});

test('whoever has come to the third page of events is told of the filters', async ({ page }) => {
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Micro', '10000015');
  await screen.plan.getByText('Recent events').click();
  const past = page.locator('tlm-past-plan-activity');
  const events = past.locator('tlm-calendar-sheet');
  // The second and third pages of 24. Each count is awaited before the next press, so that no
  // press falls into a running load.
  for (const count of [48, 72]) {
    await past.getByRole('button', { name: 'More' }).click();
    await expect(events).toHaveCount(count);
  }
  // Counting from 0, this is the 61st event, which lies on the third page (49 to 72). Scrolling
  // there is what brings up the hint.
  await events.nth(60).scrollIntoViewIfNeeded();
  await page.locator('ion-toast').getByText('Looking for something?').click();
  const filters = page.locator('tlm-filters-modal');
  // The button counts all events of the plan, not just the 72 loaded so far.
  await expect(filters.getByRole('button', { name: 'Show all (3,001)' })).toBeVisible();
});

test('of a very long list only the events around the view exist, and none is missing from it', async ({ page }) => {
  test.slow();
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Micro', '10000015');
  await screen.plan.getByText('Recent events').click();
  const past = page.locator('tlm-past-plan-activity');
  const events = past.locator('tlm-calendar-sheet');
  const rows = past.locator('tlm-long-list-block');
  const list = past.locator('tlm-plan-activity-list');
  // An element that is not rendered has no bounding box, and its height is then taken as 0.
  const height = async () => (await list.boundingBox())?.height ?? 0;
  // The first page comes with the list, so seven presses make eight pages, or 192 events. Inside
  // the loop the name page means this number and hides the browser page of the test.
  for (let page = 2; page <= 8; page++) {
    // Read outside the retried block, so that growth from an earlier press whose answer came late
    // still counts.
    const before = await height();
    // The hint at the filters may come over the button while it is pressed, and takes the press.
    await expect(async () => {
      await past.getByRole('button', { name: 'More' }).click();
      await expect.poll(height, { timeout: 3000 }).toBeGreaterThan(before + 1000);
    }).toPass();
  }
  await expect.poll(() => events.count()).toBeLessThan(150);
  // The end comes last because the final check looks for the last event in view. Going from the
  // middle to the top also tests scrolling upwards.
  for (const place of [0.5, 0, 1]) {
    // ion-content scrolls an inner element, not itself, so that element has to be asked for. For a
    // part of 1 the value exceeds the furthest position, and the browser limits it to the end.
    await past.locator('ion-content').evaluate(async (content, part) => {
      const element = await (content as HTMLIonContentElement).getScrollElement();
      element.scrollTop = part * element.scrollHeight;
    }, place);
    // Looks at each block that overlaps the window, even partly, and requires a calendar sheet in
    // it. It is polled because blocks are filled only after the scrolling.
    const isFilled = () =>
      rows.evaluateAll((blocks) =>
        blocks
          .filter((block) => {
            const { top, bottom } = block.getBoundingClientRect();
            return bottom > 0 && top < window.innerHeight;
          })
          .every((block) => block.querySelector('tlm-calendar-sheet')),
      );
    await expect.poll(isFilled).toBe(true);
  }
  await expect(events.last()).toBeInViewport();
});
