import type { Locator } from '@playwright/test';
import { TransactionsScreen } from '../screens/transactions-screen';
import { openAddress, stepInHistory } from '../support/history';
import { expect, test } from '../support/test';

/** Faster than the page can answer. */
const pressTwice = (button: Locator) =>
  button.evaluate((element) => {
    (element as HTMLElement).click();
    (element as HTMLElement).click();
  });

test('a returned payment goes to another account, once', async ({ page, control, takePicture }) => {
  const transactions = new TransactionsScreen(page);
  const { sheet, alert, status } = transactions;
  const payments = () => control.calls('transactions/payment');
  const chooseAccount = (name: RegExp) => sheet.getByRole('button', { name }).click();
  await transactions.logInAndOpen();
  await transactions.openCard('Payment returned');

  await transactions.press('Fix the problem');
  await expect(sheet.getByRole('button', { name: /Alpina Sparkasse/ })).toBeDisabled();
  await takePicture('fix-issue');
  await chooseAccount(/Seebank/);
  await expect(alert).toContainText('Your bank has yet to confirm this account.');
  await transactions.answer('OK');

  await transactions.press('Fix the problem');
  await chooseAccount(/Rheinbank/);
  await expect(alert).toContainText(/Rheinbank Basel\s*•+\u200b2957 • CHF/);
  // Whoever goes back has not answered, and no question stays behind that nobody would hear the answer to.
  await stepInHistory(page, -1);
  await expect(transactions.record).toHaveCount(0);
  await expect(alert).toHaveCount(0);
  await transactions.openCard('Payment returned');
  await transactions.press('Fix the problem');
  await chooseAccount(/Rheinbank/);
  await transactions.answer('Change account');
  await chooseAccount(/Nordhafen/);
  expect(await payments()).toHaveLength(0);

  await control.refuse('transactions/payment', { text: 'This account does not take euros.' });
  await transactions.answer('Send payment again');
  await expect(transactions.record).toContainText('This account does not take euros.');
  await expect(alert).toHaveCount(0);
  await expect(status).toHaveText('Payment returned');

  await control.fail('transactions/payment', 'connection');
  await transactions.press('Fix the problem');
  await chooseAccount(/Nordhafen/);
  await transactions.answer('Send payment again');
  await expect(alert).toContainText('We did not get an answer in time.');
  await transactions.answer('OK');
  await expect(transactions.record).not.toContainText('This account does not take euros.');
  expect(await payments()).toHaveLength(2);
  await expect(status).toHaveText('Payment returned');

  const releasePayment = await control.hold('transactions/payment');
  await transactions.press('Fix the problem');
  await chooseAccount(/Nordhafen/);
  await pressTwice(alert.getByRole('button', { name: 'Send payment again' }));
  await pressTwice(alert.getByRole('button', { name: 'Try again' }));
  await releasePayment();
  await expect(status).toHaveText('Payment sent');
  const sent = await payments();
  expect(sent).toHaveLength(3);
  expect(sent[2].body).toMatchObject({ transactionId: '9001', accountId: '7002', distributionType: 'PAYMENT' });

  // The answer to the alert is still there, and must not be heard again.
  await transactions.leave(transactions.record);
  await expect(transactions.cards).toHaveCount(3);
  await transactions.recentRows.filter({ hasText: 'Sell shares' }).first().click();
  await expect(status).toHaveText('Payment sent');
  expect(await payments()).toHaveLength(3);
});

test('shares that came back go to the account entered since', async ({ page, control }) => {
  const transactions = new TransactionsScreen(page);
  await transactions.logInAndOpen();
  await transactions.openCard('Transfer failed');
  await expect(transactions.record.locator('tlm-transaction-section')).toContainText(/Aare Brokers\s*•+8822/);
  const release = await control.hold('transactions/transfer');
  await pressTwice(transactions.record.getByRole('button', { name: 'Transfer shares again' }));
  await release();
  await expect(transactions.status).toHaveText('Shares on their way');
  expect((await control.calls('transactions/transfer')).map(({ body }) => body)).toMatchObject([
    { transactionId: '9002', accountId: '7101', distributionType: 'TRANSFER' },
  ]);
});

test('a failed transfer is cancelled only when the server says so, and once', async ({ page, control }) => {
  const transactions = new TransactionsScreen(page);
  const { alert, status } = transactions;
  const ask = async () => {
    await transactions.press('Cancel transfer');
    await expect(alert).toContainText('Do you want to cancel this transfer?');
  };
  await transactions.logInAndOpen();
  await transactions.openCard('Transfer failed');
  await ask();
  await transactions.answer('No');
  expect(await control.calls('transactions/cancelTransfer')).toHaveLength(0);

  await control.refuse('transactions/cancelTransfer', { text: 'The broker has taken the shares after all.' });
  await ask();
  await transactions.answer('Yes');
  await expect(transactions.record).toContainText('The broker has taken the shares after all.');
  await expect(status).toHaveText('Transfer failed');

  await control.fail('transactions/cancelTransfer', 'connection');
  await ask();
  await transactions.answer('Yes');
  await expect(alert).toBeVisible();
  await alert.getByRole('button').last().click();
  await expect(status).toHaveText('Transfer failed');

  const release = await control.hold('transactions/cancelTransfer');
  await ask();
  await pressTwice(alert.getByRole('button', { name: 'Yes' }));
  await pressTwice(alert.getByRole('button', { name: 'Try again' }));
  await release();
  await expect(status).toHaveText('Transfer cancelled');
  expect(await control.calls('transactions/cancelTransfer')).toHaveLength(3);
  await transactions.leave(transactions.record);
  await expect(transactions.cards.filter({ hasText: 'Transfer shares' })).toHaveCount(0);
});

test('a wizard begun from a record of the history leads back there, and the record to the history', async ({
  page,
}) => {
  const transactions = new TransactionsScreen(page);
  await transactions.logInAndOpen();
  await openAddress(page, '/main/tabs/transactions/transaction-history/transaction-record/9001');
  await transactions.press('Fix the problem');
  await transactions.sheet.getByRole('button', { name: 'Add a new account' }).click();
  await expect(page).toHaveURL(/cash-account/);
  await transactions.press('Close');
  await transactions.answer('Leave');
  await transactions.leave(transactions.record);
  await expect(transactions.history.locator('.row')).toHaveCount(8);
});
