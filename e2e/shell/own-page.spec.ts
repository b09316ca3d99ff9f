import { expect, type Page } from '@playwright/test';
import { MoreScreen } from '../screens/more-screen';
import { OverviewScreen } from '../screens/overview-screen';
import { PlanScreen } from '../screens/plan-screen';
import { StepUpScreen } from '../screens/step-up-screen';
import { recordOpenedWindows } from '../support/opened-windows';
import { test } from '../support/test';

const continueOutside = (page: Page) => page.locator('ion-alert').getByRole('button', { name: 'Continue' }).click();

/** Each opens a sheet whose last button sends a call, and gives that button's name. */
const sheets: [sheet: string, service: string, fillIn: (page: Page) => Promise<void>][] = [
  [
    'tlm-performance-range-modal',
    'planDetails/get',
    async (page) => {
      const [overview, plan] = [new OverviewScreen(page), new PlanScreen(page)];
      await overview.logIn('10000014');
      await overview.choosePortfolio('Pension');
      await plan.open('Pension Plan');
      await plan.expectToBeShown('Pension Plan');
      await plan.press('Change');
    },
  ],
  [
    'tlm-reorder-list-modal',
    'preferences/save',
    async (page) => {
      const overview = new OverviewScreen(page);
      await overview.logIn();
      await overview.press('Choose share prices');
      await page.locator('tlm-reorder-list-modal').getByRole('button', { name: 'Brenholt registered share' }).click();
    },
  ],
  [
    'tlm-generate-plan-statement',
    'statements/current',
    async (page) => {
      await new MoreScreen(page).logInAndOpen();
      await page.getByText('Plan statement').first().click();
      await page.getByText('Last quarter').click();
    },
  ],
];

for (const [name, service, fillIn] of sheets) {
  test(`a code given for what was asked on ${name} closes that sheet too`, async ({ page, control }) => {
    const opened = await recordOpenedWindows(page);
    const stepUp = new StepUpScreen(page, control);
    const sheet = page.locator(name);
    await fillIn(page);
    await control.challenge(service);
    await sheet.getByRole('button', { name: /^(Apply|Done|Download PDF)$/ }).click();
    if (service.startsWith('statements')) {
      await continueOutside(page);
    }
    await expect(stepUp.card).toBeVisible();
    await stepUp.enterCode();
    await expect(page.locator('ion-modal')).toHaveCount(0);
    expect(await opened()).toHaveLength(service.startsWith('statements') ? 1 : 0);
  });
}

test('a document that asks for a code opens after the right one, and not without', async ({ page, control }) => {
  const opened = await recordOpenedWindows(page);
  const stepUp = new StepUpScreen(page, control);
  const more = new MoreScreen(page);
  await more.logInAndOpen();
  await page.getByText('Documents', { exact: true }).click();
  const open = async () => {
    await control.challenge('documents/get');
    await page.locator('tlm-document-list button').first().click();
    await continueOutside(page);
    await expect(stepUp.card).toBeVisible();
  };
  await open();
  await stepUp.card.getByRole('button', { name: 'Close' }).click();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(more.alert).toContainText('The action was not authorised');
  await more.answer('OK');
  expect(await opened()).toEqual([]);

  await open();
  await stepUp.enterCode();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect
    .poll(opened)
    .toEqual([[expect.stringMatching(/documents\/get\?id=.*&downloadType=attachment$/), '_blank']]);
});

test.describe('on a new device', () => {
  test.use({ hasSeenTutorials: false });

  test('a tutorial that came over a sheet, beneath the card, stays to be read', async ({ page, control }) => {
    const overview = new OverviewScreen(page);
    const stepUp = new StepUpScreen(page, control);
    const [tutorial, list] = ['tlm-tutorial', 'tlm-reorder-list-modal'].map((name) => page.locator(name));
    const isSaving = page.waitForRequest(/preferences\/save/);
    await page.route(/\/chunk-[^/]*\.js$/, async (route) => {
      const response = await route.fetch();
      if ((await response.text()).includes('tlm-tutorial')) {
        await isSaving;
      }
      await route.fulfill({ response });
    });
    await page.route(/preferences\/save/, async (route) => {
      await tutorial.waitFor();
      await route.continue();
    });
    await overview.logIn();
    await overview.press('Choose share prices');
    await page.locator('tlm-reorder-list-modal').getByRole('button', { name: 'Brenholt registered share' }).click();
    await control.challenge('preferences/save');
    await list.getByRole('button', { name: 'Done' }).click();
    await expect(stepUp.card).toBeVisible();
    await stepUp.enterCode();
    await expect(stepUp.card).toHaveCount(0);
    await expect(list).toHaveCount(0);
    await expect(tutorial).toBeVisible();
    await tutorial.getByRole('button', { name: 'Close' }).first().click();
    await expect(tutorial).toHaveCount(0);
  });
});
