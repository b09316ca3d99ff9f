/*
 * Checks how documents reach the participant: from the filtered list of a plan, from the library
 * and as a statement made for a period. A question in an alert stands between the press and the
 * file, and the tests answer it, cancel it or go back from it. The windows that the page opens are
 * recorded from before login, and expectPdf then fetches the recorded address and looks into the
 * file. The calls listed by control show what was really requested, including that a cancelled
 * question requests nothing.
 */
import { expect, type Page } from '@playwright/test';
import { MoreScreen } from '../screens/more-screen';
import { PlanScreen } from '../screens/plan-screen';
import { recordOpenedWindows, type OpenedWindow } from '../support/opened-windows';
import { standStill } from '../support/stand-still';
import { test } from '../support/test';

const question = (page: Page) => page.locator('ion-alert');

/** What the browser gets that follows the address: the file itself. */
async function expectPdf(page: Page, [[address]]: OpenedWindow[], text: string): Promise<void> {
  // Only the first item of the first window is fetched. The request goes through the browser
  // context and so carries the cookies of the page.
  const file = await page.context().request.get(address);
  expect(file.headers()['content-type']).toBe('application/pdf');
  // Latin-1 turns each byte into one character, so the binary parts of the file cannot spoil the
  // decoding and plain text within it can be searched.
  const content = (await file.body()).toString('latin1');
  expect(content).toMatch(/^%PDF-/);
  expect(content).toContain(text);
}

/**
 * Built from local parts because toISOString converts to UTC, where local midnight east of
 * Greenwich falls on the day before. Months count from 0, hence the 1 that is added: 5 March 2024
 * has month 2 and gives 2024-03-05.
 */
const day = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0')).join('-');

test('the documents of a plan are filtered and opened, and lead to the library', async ({
  page,
  control,
  takePicture,
}) => {
  const opened = await recordOpenedWindows(page);
  const screen = new PlanScreen(page);
  await screen.logInAndOpen('Share Purchase Plan');
  await screen.press('Documents');
  const documents = page.locator('tlm-documents');
  const rows = documents.locator('tlm-document-list button');
  await expect(rows).toHaveCount(4);
  await takePicture('plan-documents');
  await documents.getByRole('button', { name: 'Filters' }).click();
  // Larger root text is what could make the labels of the years wrap, so the lines are measured
  // under it.
  await page.evaluate(() => (document.documentElement.style.fontSize = '150%'));
  const years = page.locator('tlm-year-filters .years button');
  await expect(years).toHaveCount(4);
  await expect(years.first()).toBeVisible();
  // A range around the text has one rectangle for each line it runs over, so a wrapped label gives
  // 2 where 1 is expected. evaluateAll does not wait for elements, which is why their count and
  // visibility are settled first.
  const linesOfYears = await years.evaluateAll((buttons) =>
    buttons.map((year) => {
      const text = document.createRange();
      text.selectNodeContents(year);
      return text.getClientRects().length;
    }),
  );
  expect(linesOfYears).toEqual([1, 1, 1, 1]);
  // The empty value removes the inline size, and the remaining steps run at the usual one.
  await page.evaluate(() => (document.documentElement.style.fontSize = ''));
  await page.locator('tlm-filters-modal').getByText('Plan rules').click();
  await page.getByRole('button', { name: 'Show results (1)' }).click();
  await expect(documents).toContainText('Results: 1');
  // A click needs a locator that matches a single element, so this also relies on the filter
  // having left one row.
  await rows.click();
  await question(page).getByRole('button', { name: 'Continue' }).click();
  await expect(question(page)).toHaveCount(0);
  // Polled, as the question can be gone before the request has been counted.
  await expect.poll(() => control.calls('documents/get')).toHaveLength(1);
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expectPdf(page, await opened(), 'Share Purchase Plan: rules');

  await documents.getByRole('button', { name: 'Browse all documents' }).click();
  await expect(page).toHaveURL(/more\/documents$/);
  // Ionic can keep earlier pages hidden in the DOM, and the plan's own list uses the same
  // component. Without the filter its rows could be counted with the 13 of the library.
  const library = page.locator('tlm-document-list button').filter({ visible: true });
  await expect(library).toHaveCount(13);
  // Whoever goes back has not answered.
  await library.first().click();
  await expect(question(page)).toBeVisible();
  await page.goBack();
  await expect(question(page)).toHaveCount(0);
});

test('documents that cannot be listed are asked for again', async ({ page, control }) => {
  const more = new MoreScreen(page);
  await more.logInAndOpen();
  await control.fail('documents/library');
  await page.getByText('Documents', { exact: true }).click();
  await page.locator('tlm-documents').getByRole('button', { name: 'Reload' }).click();
  await expect(page.locator('tlm-document-list button')).toHaveCount(13);
  // The failed call counts too: one for the first attempt and one for Reload.
  expect(await control.calls('documents/library')).toHaveLength(2);
});

test('a statement is asked for the last quarter or for days of one’s own', async ({ page, control, takePicture }) => {
  test.slow();
  const opened = await recordOpenedWindows(page);
  const more = new MoreScreen(page);
  await more.logInAndOpen();
  const statement = page.locator('tlm-generate-plan-statement');
  const download = statement.getByRole('button', { name: 'Download PDF' });
  // Used for each round, since the statement leaves the page both after a cancelled question and
  // after a finished download.
  const openStatement = () => page.getByText('Plan statement').first().click();
  await openStatement();
  await expect(download).toBeDisabled();
  await statement.getByText('Last quarter').click();
  await download.click();
  await question(page).getByRole('button', { name: 'Cancel' }).click();
  await expect(statement).toHaveCount(0);
  expect(await control.calls('statements')).toHaveLength(0);

  await openStatement();
  await statement.getByText('Last quarter').click();
  await download.click();
  await question(page).getByRole('button', { name: 'Continue' }).click();
  await expect(statement).toHaveCount(0);
  const now = new Date();
  // First month of the current quarter, counted from 0. In February, month 1 gives quarter 0: the
  // start is month -3, which Date turns into 1 October of the year before, and day 0 of January is
  // 31 December.
  const quarter = Math.floor(now.getMonth() / 3) * 3;
  const [from, to] = [new Date(now.getFullYear(), quarter - 3, 1), new Date(now.getFullYear(), quarter, 0)].map(day);
  // The list holds one query only, so the round cancelled before has left no call behind.
  expect((await control.calls('statements')).map(({ query }) => query)).toEqual([`fromDate=${from}&toDate=${to}`]);
  await expectPdf(page, await opened(), 'Share Purchase Plan');

  await openStatement();
  await statement.getByText('Choose a period').click();
  await takePicture('plan-statement');
  await expect(statement.getByRole('button', { name: /^End date/ })).toBeDisabled();
  // The order matters: the end date stays disabled until a start date has been chosen.
  for (const name of ['Start date', 'End date']) {
    await statement.getByRole('button', { name }).click();
    const picker = page.locator('tlm-date-picker');
    await expect(page.locator('ion-datetime.datetime-ready')).toBeInViewport({ ratio: 1 });
    await standStill(page);
    // Takes the first selectable day of the second month drawn. For the start date this has to be
    // the first of that month, as the check for -01 further down expects.
    await picker.locator('.calendar-month').nth(1).locator('.calendar-day:not([disabled])').first().click();
    await picker.getByRole('button', { name: 'Done' }).click();
    await expect(picker).toHaveCount(0);
  }
  await control.fail('statements/current');
  await download.click();
  await question(page).getByRole('button', { name: 'Continue' }).click();
  await question(page).getByRole('button', { name: 'OK' }).click();
  // After a failure the statement stays open with its period, so the second download needs no
  // dates to be entered again.
  await expect(statement).toBeVisible();
  await download.click();
  await question(page).getByRole('button', { name: 'Continue' }).click();
  await expect(statement).toHaveCount(0);
  // The last call is the one that succeeded, as the failed one stands before it. The leading comma
  // skips the whole match and keeps the captured start date.
  const [, period] = /fromDate=(.*)&toDate=/.exec((await control.calls('statements')).at(-1)!.query)!;
  expect(period).toMatch(/^\d{4}-\d\d-01$/);
  await expectPdf(page, await opened(), 'Plan statement');
});
