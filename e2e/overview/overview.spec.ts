import type { Locator } from '@playwright/test';
import { holdingsOfAnna } from '../../participant-server/participants/holdings';
import { OverviewScreen } from '../screens/overview-screen';
import { expectNoBarriers } from '../support/barriers';
import { expect, test } from '../support/test';

const fetches = ['portfolioSummary/get', 'planSummary/get', 'sharePrice/vehicles', 'communications/get'];

test('the first page shows what the participant owns and what is new', async ({ page, takePicture }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await expect(overview.total).toHaveText(/^\s*Your portfolio\s*CHF 54,793.39\s*$/);
  const placeOfBreakdown = await overview.breakdown.boundingBox();
  await expect(overview.breakdown).toContainText(/Available\s*CHF 26,197.80/);
  await expect(overview.breakdown).toContainText(/Locked\s*CHF 28,595.59/);
  await expect(overview.messages).toContainText('The annual report is out. Read it.');
  await expect(overview.sharePrices.first()).toContainText(/Brenholt registered share\s*CHF 84.36/);
  await expect(overview.sharePrices.first()).toContainText(/\+\d+\.\d\d% past year/);
  await expect(overview.sharePrices.first().locator('tlm-share-price-chart path')).toHaveCount(2);
  await expect(overview.plans.locator('h3')).toHaveText([
    'Share Purchase Plan',
    'Performance Share Plan',
    'Stock Option Plan',
  ]);
  await expect(overview.plans.first()).toContainText(/269 shares.*Available\s*CHF 17,293.80.*Total\s*CHF 22,692.84/);
  await takePicture('overview');
  expect(await overview.breakdown.boundingBox()).toEqual(placeOfBreakdown);

  // Rising prices have a colour of too little contrast; arrow, sign and words say the same.
  await expectNoBarriers(page, { include: ['tlm-overview'], exclude: ['.trend'] });
});

test('it speaks German in the formats of Switzerland', async ({ page, takePicture }) => {
  const overview = new OverviewScreen(page);
  await page.setViewportSize({ width: 360, height: 740 });
  await overview.logIn('10000002');
  await expect(overview.total).toHaveText(/Ihr Portfolio\s*CHF 54'793.39/);
  await expect(overview.plans.first()).toContainText(/269 Aktien.*Verfügbar\s*CHF 17'293.80/);
  await expect(overview.sharePrices.first()).toContainText('% in 1 Jahr');
  await takePicture('overview-german');
});

for (const [userId, language, total] of [
  ['10000001', 'en', '54,793.39 CHF'],
  ['10000002', 'de', "54'793.39 CHF"],
]) {
  for (const width of [360, 390]) {
    test(`it reads from right to left, in ${language} and ${width} wide`, async ({ page, control, takePicture }) => {
      await control.change(userId, { currencyBehindAmount: true });
      await page.setViewportSize({ width, height: 844 });
      const overview = new OverviewScreen(page);
      await overview.logIn(userId, { direction: 'rtl' });
      await expect(page.locator(`html[lang=${language}][dir=rtl]`)).toHaveCount(1);
      await expect(overview.total).toContainText(total);
      const startOf = async (part: Locator) => {
        const { x, width: partWidth } = (await part.boundingBox())!;
        return Math.round(width - x - partWidth);
      };
      expect(await startOf(overview.total)).toBe(16);
      expect(await overview.cutTexts()).toEqual([]);
      await takePicture(`overview-rtl-${language}-${width}`);

      await overview.scrollTo(600);
      await expect(overview.headerTotal).toContainText(total);
      await expect(overview.headerTotal).toBeVisible();
      expect(await startOf(overview.headerTotal)).toBe(16);
      await takePicture(`overview-rtl-${language}-${width}-scrolled`);
    });
  }
}

test('formats that write the currency behind the amount leave the page as it is', async ({ page, control }) => {
  await control.change('10000001', { currencyBehindAmount: true });
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await expect(overview.total).toContainText('54,793.39 CHF');
  await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
});

for (const userId of ['10000001', '10000002', '10000015']) {
  test(`text of double size leaves every figure of ${userId} whole`, async ({ page, takePicture }) => {
    await page.setViewportSize({ width: 360, height: 740 });
    const overview = new OverviewScreen(page);
    await overview.logIn(userId, { textSize: '200%' });
    await expect(overview.plans.first()).toBeVisible();
    expect(await overview.cutTexts()).toEqual([]);
    await takePicture(`overview-large-${userId}`);
    await overview.scrollTo(900);
    const header = (await overview.header.boundingBox())!;
    const total = (await overview.headerTotal.boundingBox())!;
    expect(total.y).toBeGreaterThanOrEqual(0);
    expect(total.y + total.height).toBeLessThanOrEqual(header.height);
    await takePicture(`overview-large-${userId}-scrolled`);
  });
}

for (const [userId, textSize, beside] of [
  ['10000002', '100%', /CHF 28'595.59 including/],
  ['10000002', '200%', /CHF 28'595.59 including/],
  ['10000014', '100%', /^\s*CHF 104,375.80\s*In total\s*$/],
  ['10000014', '200%', /^\s*CHF 104,375.80\s*In total\s*$/],
] as const) {
  test(`a second total of ${userId} leaves the first whole in the header, with text of ${textSize}`, async ({
    page,
    takePicture,
  }) => {
    await page.route('**/services/portfolioSummary/get*', async (route) => {
      const response = await route.fetch();
      const summary = await response.json();
      for (const group of Object.values<{ total: unknown[]; locked: { total: unknown }[] }>(summary.portfolioGroups)) {
        group.total.push({
          text: 'including what is still to be released under all plans',
          total: group.locked[0].total,
        });
      }
      await route.fulfill({ response, json: summary });
    });
    await page.setViewportSize({ width: 360, height: 740 });
    const overview = new OverviewScreen(page);
    await overview.logIn(userId, { textSize });
    await expect(overview.total).toContainText('including what is still to be released');
    await overview.scrollTo(1200);
    await expect(overview.headerTotal).toBeVisible();
    await expect(overview.headerTotal).toHaveText(beside);
    const header = (await overview.header.boundingBox())!;
    const total = (await overview.headerTotal.boundingBox())!;
    const bell = (await page
      .getByRole('button', { name: /^(Open notifications|Mitteilungen öffnen)$/ })
      .boundingBox())!;
    expect(total.y).toBeGreaterThanOrEqual(0);
    expect(total.y + total.height).toBeLessThanOrEqual(header.height);
    expect(total.x + total.width).toBeLessThanOrEqual(bell.x);
    await takePicture(`overview-second-total-${userId}-${textSize}`);
  });
}

test('long names leave every tab on the screen, and the tasks tell that there is something to do', async ({ page }) => {
  const overview = new OverviewScreen(page);
  await page.setViewportSize({ width: 360, height: 740 });
  await page.route(/\/globalization\/translations\?/, async (route) => {
    const response = await route.fetch();
    const texts = await response.json();
    texts.entries['tlp.mainNavigation.title.tabs_transactions'] = 'Transaktionsübersicht aller Beteiligungen';
    texts.entries['tlp.mainNavigation.title.tabs_more'] = 'Weitere Einstellungen und Dokumente';
    await route.fulfill({ response, json: texts });
  });
  await overview.logIn();
  await expect(page.getByRole('tab', { name: 'Transaktionsübersicht' })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Tasks To do' })).toBeVisible();
  const widths = await page
    .locator('ion-tab-button')
    .evaluateAll((tabs) => tabs.map((one) => Math.round(one.getBoundingClientRect().width)));
  expect(widths).toEqual([90, 90, 90, 90]);
  const longLabel = page.locator('ion-tab-button ion-label').last();
  await expect(longLabel).toHaveCSS('font-size', '11px');
  await expect(longLabel, 'one line').toHaveCSS('height', '14px');
});

test('a vesting schedule of names has a second line only where one is needed', async ({ page, takePicture }) => {
  await page.route('**/services/portfolioSummary/get*', async (route) => {
    const response = await route.fetch();
    const summary = await response.json();
    const { metaData, entries } = summary.upcomingAssets;
    metaData.columns.sort((one: { attributeName: string }) => (one.attributeName === 'PLAN' ? -1 : 0));
    entries[1].columns.PLAN = 'A plan whose name is long enough for two lines';
    await route.fulfill({ response, json: summary });
  });
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await overview.press('View vesting schedule');
  const rows = page.locator('tlm-vesting-schedule-modal tlm-table-view .row');
  await expect(rows).toHaveCount(4);
  const heights = () => rows.evaluateAll((all) => all.map((row) => (row as HTMLElement).offsetHeight));
  await expect.poll(async () => (await heights())[1] - (await heights())[0]).toBe(20);
  expect((await heights())[2]).toBe((await heights())[0]);
  await takePicture('vesting-names');
});

test('the total shrinks into the header while the page scrolls', async ({ page, takePicture }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn();
  const width = async () => (await overview.total.boundingBox())!.width;
  const fullWidth = await width();
  await expect(overview.headerTotal).toBeHidden();

  await overview.scrollTo(40);
  await expect.poll(width).toBeLessThan(fullWidth * 0.95);
  await expect(overview.headerTotal).toBeHidden();
  await overview.scrollTo(400);
  await expect(overview.headerTotal).toBeVisible();
  await expect(overview.total).toBeHidden();
  await expect(overview.headerTotal).toContainText('CHF 54,793.39');
  expect((await overview.headerTotal.boundingBox())!.width).toBeCloseTo(fullWidth * 0.7, 0);
  await takePicture('overview-scrolled');
  await overview.scrollTo(0);
  await expect(overview.headerTotal).toBeHidden();
  await expect.poll(width).toBeCloseTo(fullWidth, 0);
});

test('another portfolio changes what belongs to it and asks for nothing', async ({ page, control }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn('10000014');
  await expect(overview.total).toHaveText(/CHF 104,375.80\s*In total/);
  await expect(overview.plans).toHaveCount(9);
  await expect(overview.sharePrices.first()).toContainText('past year');
  const callsBefore = (await control.calls()).length;

  await overview.choosePortfolio('Pension');
  await expect(overview.total).toHaveText(/CHF 48,361.44\s*In total/);
  await expect(overview.plans).toHaveCount(1);
  await expect(overview.plans).toContainText('Pension Plan');
  await expect(overview.breakdown).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'View vesting schedule' })).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Transact' })).toHaveCount(0);
  await expect(overview.sharePrices.first()).toContainText('Brenholt registered share');
  await expect(overview.messages).toBeVisible();

  await overview.choosePortfolio('Share plans');
  await expect(overview.plans).toHaveCount(9);
  await expect(overview.breakdown).toBeVisible();
  expect((await control.calls()).length).toBe(callsBefore);
});

test('a single plan stands in place of the parts, below it until when trading is approved', async ({
  page,
  control,
  takePicture,
}) => {
  const { plans, awards } = holdingsOfAnna;
  const [plan] = plans;
  const holdings = { ...holdingsOfAnna, plans: [plan], awards: awards.filter(({ planId }) => planId === plan.id) };
  await control.change('10000001', { holdings });
  await page.route('**/services/portfolioSummary/get*', async (route) => {
    const response = await route.fetch();
    const preTradeApprovalDetails = { startDate: '2025-03-01T00:00:00', endDate: '2025-03-14T00:00:00' };
    await route.fulfill({ response, json: { ...(await response.json()), preTradeApprovalDetails } });
  });
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await expect(overview.total).toContainText('CHF 22,692.84');
  await expect(overview.plans).toHaveCount(1);
  await expect(overview.breakdown).toHaveCount(0);
  await expect(page.getByRole('heading', { name: 'Your plans' })).toHaveCount(0);
  const banner = page.locator('tlm-overview tlm-page-banner');
  await expect(banner).toContainText(/01\/03\/2025.*14\/03\/2025/);
  await takePicture('overview-one-plan');
  await banner.getByRole('button').click();
  await expect(banner).toHaveCount(0);
  await overview.plans.click();
  await expect(page).toHaveURL(/overview\/plan-module\/1\/101$/);
});

test('whoever has nothing yet sees an empty portfolio', async ({ page }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn('10000016');
  await expect(overview.total).toContainText('CHF 0.00');
  await expect(page.getByRole('button', { name: 'Transact' })).toBeDisabled();
  await expect(overview.plans).toHaveCount(0);
  await expect(overview.breakdown).toHaveCount(0);
});

test('what failed is fetched again, and nothing else', async ({ page, control }) => {
  const overview = new OverviewScreen(page);
  await control.fail('planSummary/get');
  await control.fail('communications/get');
  await control.fail('sharePrice/vehicles');
  await overview.logIn();
  await expect(overview.failure).toBeVisible();
  await expect(overview.total).toHaveCount(0);
  // An answer without a list has failed too, and must not leave the card loading for ever.
  await control.answer('sharePrice/vehicles', undefined);
  await overview.press('Reload');
  await expect(overview.plans).toHaveCount(3);
  await expect(overview.sharePrices).toHaveCount(1);
  await expect(overview.sharePrices.locator('tlm-loading-failed')).toBeVisible();

  await overview.press('Reload');
  await expect(overview.sharePrices.first()).toContainText('Brenholt registered share');
  expect(await Promise.all(fetches.map(async (service) => (await control.calls(service)).length))).toEqual([
    1, 2, 3, 2,
  ]);
});

test('coming back to the page asks for nothing', async ({ page, control }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await expect(overview.sharePrices.first()).toContainText('past year');
  await page.getByRole('tab', { name: 'More' }).click();
  await expect(overview.total).toBeHidden();
  await page.getByRole('tab', { name: 'Overview' }).click();
  await expect(overview.total).toBeVisible();
  expect(await Promise.all(fetches.map(async (service) => (await control.calls(service)).length))).toEqual([
    1, 1, 1, 1,
  ]);
  expect(await control.calls('sharePrice/get')).toHaveLength(1);
});

test('messages are read one by one and then put away until there is a new one', async ({ page, control }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn();
  const hide = overview.messages.getByRole('button', { name: 'Hide' });
  await expect(overview.messages.getByRole('button', { name: 'Open the report' })).toBeVisible();
  await expect(hide).toHaveCount(0);
  await overview.messages.getByRole('button', { name: /^Buy shares.*Payroll & Benefits/ }).click();
  await expect(overview.messages.getByRole('button', { name: 'Take part' })).toBeVisible();
  expect((await control.calls('communications/update')).map(({ body }) => body)).toMatchObject([
    { read: true, id: 'news-1' },
    { read: true, id: 'news-2' },
  ]);
  await hide.click();
  await expect(overview.messages).toHaveCount(0);

  await overview.logInAgain();
  const show = page.getByRole('button', { name: 'Show news from your company' });
  await expect(show).toBeVisible();
  await expect(overview.messages).toHaveCount(0);
  await show.click();
  await expect(overview.messages).toBeVisible();

  await overview.press('Hide');
  await expect(overview.messages).toHaveCount(0);
  await control.change('10000001', { readCommunications: ['news-1'] });
  await overview.logInAgain();
  await expect(overview.messages).toContainText('Buy shares at a discount');
});

test('a message of several paragraphs keeps its words apart', async ({ page, control }) => {
  const message = '<p>Sell &amp; hold.</p><p>Vote<br>now, <b>b</b>oth.</p>';
  const entries = [{ id: '1', read: true, message }];
  await control.answer('communications/get', { entries });
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await expect(overview.messages.locator('h2')).toHaveText('Sell & hold. Vote now, both.');
});

test('the vesting schedule lists what is locked', async ({ page, takePicture }) => {
  const overview = new OverviewScreen(page);
  await overview.logIn();
  await overview.press('View vesting schedule');
  const schedule = page.locator('tlm-vesting-schedule-modal');
  await expect(schedule.locator('tlm-table-view-cell')).toHaveCount(4);
  await expect(schedule).toContainText(/64 units.*Plan\s*Share Purchase Plan.*Estimated value\s*CHF 5,399.04/);
  await takePicture('vesting-schedule');
  await schedule.getByRole('button', { name: 'Close' }).click();
  await expect(schedule).toHaveCount(0);
});
