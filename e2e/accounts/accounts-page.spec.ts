import { AccountsScreen } from '../screens/accounts-screen';
import { pressBackButton } from '../support/back-button';
import { expectNoBarriers } from '../support/barriers';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';

let accounts: AccountsScreen;

test.beforeEach(({ page }) => {
  accounts = new AccountsScreen(page);
});

test('shows the accounts, makes another one the default and deletes the one that was meant', async ({
  page,
  control,
  takePicture,
}) => {
  await accounts.logInAndOpen();
  await expect(accounts.cards).toHaveCount(3);
  await expect(accounts.card('Rheinbank Basel')).toContainText('2957');
  await expect(accounts.card('Rheinbank Basel')).toContainText('Default');
  await expect(accounts.card('Aare Brokers')).not.toContainText('Default');
  await takePicture('accounts');
  await expectNoBarriers(page, { include: ['tlm-bank-accounts'] });

  await accounts.manage('Nordhafen Bank', 'Set as default');
  await expect(accounts.card('Nordhafen Bank')).toContainText('Default');
  await expect(accounts.card('Rheinbank Basel')).not.toContainText('Default');

  await accounts.manage('Rheinbank Basel', 'Delete account');
  await expect(accounts.alert).toContainText('Rheinbank Basel');
  await accounts.answer('Cancel');
  expect(await control.calls('bankAccounts/delete')).toHaveLength(0);
  await accounts.manage('Rheinbank Basel', 'Delete account');
  await accounts.answer('Delete');
  await expect(accounts.cards).toHaveCount(2);
  expect((await control.calls('bankAccounts/delete')).map(({ body }) => body)).toMatchObject([{ id: '7001' }]);

  // A single account needs neither the mark nor the way to set it.
  await expect(accounts.card('Nordhafen Bank')).not.toContainText('Default');
  await accounts.card('Nordhafen Bank').getByRole('button', { name: 'Manage' }).click();
  await expect(accounts.sheet.locator('tlm-lookup-list-item')).toHaveText(['Edit bank account', 'Delete account']);
});

test('says when the accounts could not be loaded, and loads them again', async ({ page, control }) => {
  await control.fail('bankAccounts/list');
  await accounts.logInAndOpen();
  await page.getByRole('button', { name: 'Reload' }).filter({ visible: true }).click();
  await expect(accounts.cards).toHaveCount(3);
  await page.locator('tlm-bank-accounts').getByRole('button', { name: 'Back' }).click();
  await page.locator('tlm-more .row-item', { hasText: 'Accounts' }).click();
  await expect(accounts.cards).toHaveCount(3);
  expect(await control.calls('bankAccounts/list')).toHaveLength(2);
});

test('stays where it is when a wizard cannot be opened or a change is refused', async ({ page, control }) => {
  await accounts.logInAndOpen();
  await control.fail('cashAccounts/paymentOptions');
  await control.answer('cashAccounts/paymentOptions', { countryCurrencies: {} });
  for (let attempt = 0; attempt < 2; attempt++) {
    await accounts.manage('Nordhafen Bank', 'Edit bank account');
    await accounts.answer('OK');
    await expect(page).toHaveURL(/bank-accounts$/);
  }
  await control.fail('bankAccounts/delete');
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await accounts.answer('Delete');
  await accounts.answer('OK');
  await control.refuse('bankAccounts/delete', { text: 'A payment to it is on its way.' });
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await accounts.answer('Delete');
  await accounts.answer('Try again');
  await expect(page.locator('tlm-bank-accounts')).toContainText('A payment to it is on its way.');
  await control.answer('bankAccounts/delete', {
    messages: { entries: [{ type: 'ERROR', text: 'It is still needed.' }] },
  });
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await accounts.answer('Delete');
  await expect(page.locator('tlm-bank-accounts')).toContainText('It is still needed.');
  await expect(accounts.cards).toHaveCount(3);
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await expect(accounts.heading).toHaveText('Before you start');
  // There is nothing to go back to within the wizard.
  await pressBackButton(page);
  await accounts.answer('Leave');
  await expect(page).toHaveURL(/bank-accounts$/);
  await expect(accounts.cards).toHaveCount(3);

  await loseNextAnswer(page, /bankAccounts\/delete/);
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await accounts.answer('Delete');
  await accounts.answer('OK');
  await expect(accounts.cards).toHaveCount(2);
});

test('offers the first account to somebody who has none, and no brokerage account where there is none to have', async ({
  page,
  control,
  takePicture,
}) => {
  await control.answer('bankAccounts/list', { cashAccounts: [null] });
  await accounts.logInAndOpen('10000016');
  await expect(page.getByText('You have no accounts yet')).toBeVisible();
  await takePicture('accounts-none');
  await accounts.press('Add an account');
  await expect(accounts.sheet.locator('tlm-lookup-list-item')).toHaveText([
    'Add a bank account',
    'Add a brokerage account',
  ]);
});

test('leaves brokerage accounts out where the employer does not offer them', async ({ page }) => {
  await accounts.logInAndOpen('10000042');
  await expect(accounts.cards).toHaveCount(2);
  await expect(page.getByText('Brokerage accounts')).toHaveCount(0);
});

for (const [userId, address] of [
  ['10000001', '/cash-account'],
  ['10000040', '/legacy-cash-account'],
]) {
  test(`user ${userId} enters a bank account at ${address}`, async ({ page }) => {
    await accounts.logInAndOpen(userId);
    // A quick finger picks from a list that is still on its way up.
    await page.evaluate(() => {
      const pick = () => {
        const entries = [...document.querySelectorAll<HTMLElement>('ion-modal tlm-lookup-list-item button')];
        const edit = entries.find(({ textContent }) => textContent?.includes('Edit bank account'));
        return edit ? edit.click() : requestAnimationFrame(pick);
      };
      pick();
    });
    await accounts.card('Nordhafen Bank').getByRole('button', { name: 'Manage' }).click();
    await expect(page).toHaveURL(new RegExp(address));
  });
}
