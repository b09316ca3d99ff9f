import type { Page } from '@playwright/test';
import { AccountsScreen } from '../screens/accounts-screen';
import { MyDataScreen } from '../screens/my-data-screen';
import { TransactionsScreen } from '../screens/transactions-screen';

/** Another question may follow at once. */
export async function answer(page: Page, name: string): Promise<void> {
  await page.locator('ion-alert').getByRole('button', { name, exact: true }).click();
}

/** Changes outside wizards: `open` leads to the page of one, `press` makes it and answers its question. */
export const confirmedChanges = {
  'a deleted account': {
    service: 'bankAccounts/delete',
    open: (page: Page) => new AccountsScreen(page).logInAndOpen(),
    press: async (page: Page) => {
      await new AccountsScreen(page).manage('Nordhafen Bank', 'Delete account');
      await answer(page, 'Delete');
    },
  },
  'a new default account': {
    service: 'bankAccounts/default',
    open: (page: Page) => new AccountsScreen(page).logInAndOpen(),
    press: (page: Page) => new AccountsScreen(page).manage('Nordhafen Bank', 'Set as default'),
  },
  'a payment': {
    service: 'transactions/payment',
    open: async (page: Page) => {
      const transactions = new TransactionsScreen(page);
      await transactions.logInAndOpen();
      await transactions.openCard('Payment returned');
    },
    press: async (page: Page) => {
      const transactions = new TransactionsScreen(page);
      await transactions.press('Fix the problem');
      await transactions.sheet.getByRole('button', { name: /Nordhafen/ }).click();
      await answer(page, 'Send payment again');
    },
  },
  'contact data': {
    service: 'personalData/save',
    open: (page: Page) => new MyDataScreen(page).openContactDetails('10000050'),
    press: async (page: Page) => {
      await new MyDataScreen(page).group('Business').getByRole('button', { name: 'Delete' }).click();
      await answer(page, 'Delete');
    },
  },
};
