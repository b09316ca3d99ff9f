import type { Page } from '@playwright/test';
import { TransactionsScreen } from '../screens/transactions-screen';
import { expectNoBarriers } from '../support/barriers';
import { loseNextAnswer } from '../support/lost-answer';
import { pressQuickly } from '../support/quick-presses';
import { expect, test } from '../support/test';

const agreement = (page: Page) => page.locator('tlm-order-cancellation-agreement');
const confirmation = (page: Page) => page.locator('tlm-order-cancellation-confirmation');
const submit = (page: Page) => agreement(page).getByRole('button', { name: 'Cancel order' });
const quit = (page: Page) => agreement(page).locator('ion-header').getByRole('button', { name: 'Close' });
const accept = (page: Page) => agreement(page).getByText('I want to cancel this order.').click();
/** The box came without its text. */
const unnamedAcceptance = {
  $type: 'MultiFieldOfString',
  name: 'ACCEPT_FORM_CONDITIONS',
  visible: true,
  input: true,
  multiSelectType: 'MULTIPLE',
  members: { ACCEPTED: null },
};

test('an order is cancelled through its agreement', async ({ page, control, takePicture }) => {
  const transactions = new TransactionsScreen(page);
  await transactions.logInAndOpen();
  await transactions.openCard('Sent to market');
  const address = page.url();

  // The wizard stays closed, and the record says why.
  await control.refuse('orderCancellation/details', { text: 'The market has just opened.' });
  await transactions.press('Cancel order');
  await expect(transactions.record).toContainText('The market has just opened.');
  await expect(page).toHaveURL(address);

  for (const answer of [{}, { sections: { AGREEMENT: null } }]) {
    await control.answer('orderCancellation/agreement', answer);
    await transactions.press('Cancel order');
    await expect(transactions.alert).toContainText('Something went wrong on our side.');
    await transactions.answer('OK');
    await expect(page).toHaveURL(address);
  }

  await transactions.press('Cancel order');
  await expect(submit(page)).toBeDisabled();
  await accept(page);
  await expect(submit(page)).toBeEnabled();
  await accept(page);
  await expect(submit(page)).toBeDisabled();
  await accept(page);
  await takePicture('cancellation-agreement');
  await expectNoBarriers(page, { include: ['tlm-order-cancellation-agreement'] });

  // None of the refreshes that follow decides whether the order is cancelled.
  await control.fail('portfolioSummary/get');
  await control.fail('planSummary/get');
  const release = await control.hold('orderCancellation/submit');
  await pressQuickly(page, { on: 'tlm-flow .main button' }, { on: 'tlm-flow .main button', after: 400 });
  await release();
  await expect(confirmation(page)).toContainText('Order 001-1001 is cancelled.');
  await takePicture('cancellation-confirmation');
  expect(await control.calls('orderCancellation/submit')).toHaveLength(1);

  await confirmation(page).locator('ion-footer').getByRole('button', { name: 'Close' }).click();
  await expect(transactions.status).toHaveText('Cancelled');
  await expect(page).toHaveURL(address);
  await expect(transactions.record.getByRole('button', { name: 'Cancel order' })).toHaveCount(0);
  await transactions.leave(transactions.record);
  await expect(transactions.cards).toHaveCount(3);
  await expect(transactions.recentRows.first()).toContainText(/Sell shares\s*25.*Cancelled/);
  await page.getByRole('tab', { name: 'Overview' }).click();
  await transactions.press('Reload');
  // The shares of the order are the participant's again: 25 at CHF 84.36.
  await expect(page.locator('.large-total')).toContainText('CHF 56,902.39');
});

test('an order that the server does not cancel is not called cancelled', async ({ page, control }) => {
  const transactions = new TransactionsScreen(page);
  await transactions.logInAndOpen();
  await transactions.openCard('Sent to market');
  await control.answer('orderCancellation/agreement', { sections: { AGREEMENT: { fields: [unnamedAcceptance] } } });
  await transactions.press('Cancel order');
  await agreement(page).getByText('Accept', { exact: true }).click();

  await control.refuse('orderCancellation/submit', { text: 'Please try again in a minute.' });
  await submit(page).click();
  await expect(agreement(page)).toContainText('Please try again in a minute.');

  const message = { type: 'ERROR', text: 'The order has been executed.', field: null, fieldPath: null };
  await control.answer('orderCancellation/submit', { message });
  await submit(page).click();
  await expect(agreement(page)).toContainText('The order has been executed.');

  expect(await control.calls('transactions/library')).toHaveLength(1);

  await quit(page).click();
  await transactions.answer('Stay here');
  await expect(submit(page)).toBeEnabled();
  await expect(confirmation(page)).toHaveCount(0);
  await quit(page).click();
  await transactions.answer('Leave');
  await expect(transactions.status).toHaveText('Sent to market');

  // Cancelled it is, but nobody hears of it: every page shows how things stand.
  await transactions.record.getByRole('button', { name: 'Cancel order' }).click();
  await accept(page);
  await loseNextAnswer(page, /orderCancellation\/submit/);
  await submit(page).click();
  await transactions.answer('OK');
  await quit(page).click();
  await expect(transactions.status).toHaveText('Cancelled');
  await page.getByRole('tab', { name: 'Overview' }).click();
  await expect(page.locator('.large-total')).toContainText('CHF 56,902.39');
});
