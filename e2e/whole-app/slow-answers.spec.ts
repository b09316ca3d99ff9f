import type { Page } from '@playwright/test';
import { AccountsScreen } from '../screens/accounts-screen';
import { MoreScreen } from '../screens/more-screen';
import { MyDataScreen } from '../screens/my-data-screen';
import { TransactionsScreen } from '../screens/transactions-screen';
import { holdNextAnswer } from '../support/held-answer';
import { recordOpenedWindows } from '../support/opened-windows';
import { expect, test } from '../support/test';

interface Change {
  service: string;
  open: (page: Page) => Promise<void>;
  /** Up to the question. */
  press: (page: Page) => Promise<void>;
  confirmation: string;
}

const changes: Record<string, Change> = {
  'a deleted account': {
    service: 'bankAccounts/delete',
    open: (page) => new AccountsScreen(page).logInAndOpen(),
    press: (page) => new AccountsScreen(page).manage('Nordhafen Bank', 'Delete account'),
    confirmation: 'Delete',
  },
  'a payment': {
    service: 'transactions/payment',
    open: async (page) => {
      const transactions = new TransactionsScreen(page);
      await transactions.logInAndOpen();
      await transactions.openCard('Payment returned');
    },
    press: async (page) => {
      const transactions = new TransactionsScreen(page);
      await transactions.press('Fix the problem');
      await transactions.sheet.getByRole('button', { name: /Nordhafen/ }).click();
    },
    confirmation: 'Send payment again',
  },
  'contact data': {
    service: 'personalData/save',
    open: (page) => new MyDataScreen(page).openContactDetails('10000050'),
    press: (page) => new MyDataScreen(page).group('Business').getByRole('button', { name: 'Delete' }).click(),
    confirmation: 'Delete',
  },
};

async function expectLoading(page: Page, isLoading: boolean): Promise<void> {
  await expect(page.locator('ion-app > ion-router-outlet')).toHaveJSProperty('inert', isLoading);
  await expect(page.locator('ion-loading')).toHaveCount(Number(isLoading));
}

for (const [name, { service, open, press, confirmation }] of Object.entries(changes)) {
  test(`${name} on its way blocks its own page only, and its refusal is told on any`, async ({ page, control }) => {
    const app = new MoreScreen(page);
    await open(page);
    const answer = await holdNextAnswer(page, new RegExp(service));
    await control.refuse(service, { text: 'Not today.' });
    await press(page);
    await app.answer(confirmation);
    await answer.isHeld;
    await expectLoading(page, true);

    await page.goBack();
    await expectLoading(page, false);
    // Whatever was asked for here now would be taken for the first change, and not be sent.
    await page.goForward();
    await expectLoading(page, true);
    await page.goBack();
    await expectLoading(page, false);
    await app.tab('Overview').click();
    await expect(page).toHaveURL(/overview$/);

    await answer.release();
    await expect(app.alert).toContainText('Not today.');
    expect(await control.calls(service)).toHaveLength(1);
  });
}

test('a document that comes late does not free the page that loads by then', async ({ page }) => {
  const app = new MoreScreen(page);
  const { service, press, confirmation } = changes['a deleted account'];
  const openedWindows = await recordOpenedWindows(page);
  await app.logInAndOpen();
  await app.row('Documents').click();
  const document = await holdNextAnswer(page, /documents\/get/);
  await page.locator('tlm-document-list button').first().click();
  await app.answer('Continue');
  await document.isHeld;
  await expectLoading(page, true);
  await page.goBack();

  await app.row('Accounts').click();
  const deletion = await holdNextAnswer(page, new RegExp(service));
  await press(page);
  await app.answer(confirmation);
  await deletion.isHeld;
  await document.release();
  await expect.poll(openedWindows).toHaveLength(1);
  await expectLoading(page, true);
  await deletion.release();
  await expectLoading(page, false);
});
