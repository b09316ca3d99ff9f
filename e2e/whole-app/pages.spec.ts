import { AxeBuilder } from '@axe-core/playwright';
import type { Locator, Page } from '@playwright/test';
import { noRequest } from '../../participant-server/participants/german-tax';
import { taxElection } from '../../participant-server/participants/elections';
import { OverviewScreen } from '../screens/overview-screen';
import { expectNoBarriers } from '../support/barriers';
import { expectToBeReadable } from '../support/reading';
import { expectTapAreasApart } from '../support/tap-areas';
import { expect, test } from '../support/test';

const plan = 'overview/plan-module/0/101';
const pages = [
  ['overview', 'tlm-overview'],
  ['overview/notifications', 'tlm-notification-list'],
  ['overview/share-price-details', 'tlm-share-price-details'],
  [plan, 'tlm-plan-module'],
  [`${plan}/future-plan-activity/101`, 'tlm-future-plan-activity'],
  [`${plan}/past-plan-activity/101`, 'tlm-past-plan-activity'],
  [`${plan}/contribution-history/101`, 'tlm-contribution-history'],
  ['transactions', 'tlm-transactions'],
  ['transactions/transaction-history', 'tlm-transaction-history'],
  ['transactions/transaction-record/9002', 'tlm-transaction-record'],
  ['transactions/transaction-record/8009', 'tlm-transaction-record'],
  ['tasks', 'tlm-tasks'],
  ['more', 'tlm-more'],
  ['more/agreements', 'tlm-library-agreements'],
  ['more/documents', 'tlm-documents'],
  ['more/tasks', 'tlm-task-library'],
  ['more/user-details', 'tlm-user-details'],
  ['more/contact-details', 'tlm-contact-details'],
  ['more/bank-accounts', 'tlm-bank-accounts'],
  ['more/security', 'tlm-security'],
  ['more/preferences', 'tlm-preferences'],
] as const;

/** What opens a sheet or a card, by the page that it stands on. */
const sheets: Partial<Record<string, string>> = {
  'more/documents': 'ion-header tlm-button',
  'more/bank-accounts': 'tlm-bank-account-widget tlm-button',
  'transactions/transaction-record/8009': 'tlm-transaction-proceeds tlm-button',
};

/** The wizards by the addresses that start them, each with the last step to look at. */
const wizards = [
  ['order-entry', 'confirmation'],
  ['tav-election?id=6501', 'confirmation'],
  ['brokerage-account', 'summary'],
  ['cash-account', 'account-location'],
  ['legacy-cash-account', 'account-number'],
  ['fsa', 'summary'],
  ['natural-person-identifier', 'confirmation'],
  ['dynamic-task?type=introductionForm&id=7', 'confirmation'],
] as const;

/** What the wizards want to have entered, by the names of the fields. */
const entries = {
  totalQuantity: '10',
  requestedAmount: '500',
  accountNumber: '00987654',
  brokerEmailAddress: 'desk@rhein-brokers.test',
  clearingInformation: 'SIC 4711',
  bankName: 'Rhein Brokers',
  swiftId: 'RHBRDEFF',
  accountHolderTin: '01234567890',
  PERCENT: '10',
};

async function goTo(page: Page, address: string): Promise<void> {
  await page.evaluate((url) => {
    history.pushState({}, '', url);
    dispatchEvent(new PopStateEvent('popstate'));
  }, address);
}

async function fillIn(step: Locator): Promise<void> {
  const seen = (locator: Locator): Locator => locator.filter({ visible: true });
  const choices = seen(step.getByRole('radio'));
  if ((await choices.count()) > 0 && (await step.getByRole('radio', { checked: true }).count()) === 0) {
    await choices.first().click();
  }
  const boxes = seen(step.locator('tlm-checkbox input:not(:checked)'));
  while ((await boxes.count()) > 0) {
    await boxes.first().click();
  }
  for (const [name, entry] of Object.entries(entries)) {
    const field = seen(step.locator(`input[name=${name}]:enabled`));
    if ((await field.count()) > 0 && (await field.inputValue()) === '') {
      await field.fill(entry);
      await field.blur();
    }
  }
}

for (const { language, userId, textSize } of [
  { language: 'English', userId: '10000001', textSize: '100%' },
  { language: 'German', userId: '10000002', textSize: '100%' },
  { language: 'German in large letters', userId: '10000002', textSize: '150%' },
]) {
  test.describe(`on a narrow phone, ${language},`, () => {
    test.use({ viewport: { width: 360, height: 740 } });

    let examine: (name: string, component: string) => Promise<void>;

    test.beforeEach(async ({ page, control, takePicture }) => {
      test.slow();
      await control.change(userId, {
        legalEntity: 'KOR_Germany',
        germanTax: { blockedFrom: 20, blockedUntil: 40, request: noRequest },
        taxElections: [taxElection('6501', 'RSU 2022')],
      });
      await new OverviewScreen(page).logIn(userId, { textSize });
      examine = (name, component) =>
        test.step(name, async () => {
          const shown = page.locator(component).filter({ visible: true }).last();
          await expect(shown).toBeVisible();
          await expect(shown.locator('tlm-loading, ion-skeleton-text').filter({ visible: true })).toHaveCount(0);
          await takePicture(`page-${userId}-${textSize.slice(0, 3)}-${name.replaceAll(/\W/g, '-')}`);
          await expect.soft(expectToBeReadable(page), name).resolves.toBeUndefined();
          await expect.soft(expectTapAreasApart(page), name).resolves.toBeUndefined();
          // Browsers let the keyboard scroll a text without fields by themselves, which the rule does not know.
          const examination = new AxeBuilder({ page }).disableRules('scrollable-region-focusable');
          await expect.soft(expectNoBarriers(examination.include(component)), name).resolves.toBeUndefined();
        });
    });

    test('every page can be read and operated', async ({ page }) => {
      for (const [address, component] of pages) {
        await goTo(page, `/main/tabs/${address}`);
        await examine(address, `${component}:not(.ion-page-hidden)`);
        const opener = sheets[address];
        if (opener) {
          await page.locator(component).locator(opener).first().click();
          await examine(`${address} sheet`, 'ion-modal');
          await page.keyboard.press('Escape');
          await expect(page.locator('ion-modal')).toHaveCount(0);
        }
      }
    });

    test('every step of a wizard can be read and operated', async ({ page }) => {
      const step = page.locator('tlm-flow-step').filter({ visible: true }).last();
      for (const [wizard, lastStep] of wizards) {
        await goTo(page, `/${wizard}`);
        await expect(page).toHaveURL(new RegExp(`/${wizard.split('?')[0]}/.`));
        for (;;) {
          const address = page.url();
          await expect(page.locator('.step-is-changing')).toHaveCount(0);
          await examine(new URL(address).pathname.slice(1), 'tlm-flow');
          if (address.endsWith(lastStep)) {
            break;
          }
          await fillIn(step);
          await step.locator('ion-footer .boss-kind').click();
          await expect(page).not.toHaveURL(address);
        }
        await goTo(page, '/main/tabs/overview');
        await expect(page.locator('tlm-overview')).toBeVisible();
      }
    });
  });
}
