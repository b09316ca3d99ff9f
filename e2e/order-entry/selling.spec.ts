import { usualAccounts } from '../../participant-server/participants/accounts';
import { holdingsOfShares } from '../../participant-server/participants/holdings';
import { SellingScreen, seller } from '../screens/selling-screen';
import { TransactionsScreen } from '../screens/transactions-screen';
import { expectNoBarriers } from '../support/barriers';
import { stepInHistory } from '../support/history';
import { expectToBeReadable } from '../support/reading';
import { expect, test } from '../support/test';

test('sells at the market price, and the overview knows of it', async ({ page, control, takePicture }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  await expect(order.button('Next')).toBeDisabled();
  await order.enterTotal('100');
  await expect(order.estimation).toContainText(/Net value\s*CHF 8,387.49/);
  await takePicture('order-quantity');
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  await takePicture('order-accounts');
  await order.press('Check order');
  await order.expectStep('Check your order');

  await expect(order.value('Order')).toHaveText('Sell at market price');
  await expect(order.value('Gross value')).toHaveText('CHF 8,436.00');
  await expect(order.value('Net value')).toHaveText('CHF 8,387.49');
  await expect(order.step).toContainText('Rheinbank Basel');
  await takePicture('order-summary');
  await order.step.locator('tlm-instrument-to-exercise').click();
  await expect(order.sheet.locator('tlm-table-view-cell')).toHaveText([/90/, /10/]);
  await order.sheet.getByRole('button', { name: 'Close' }).click();
  await expect(order.sheet).toHaveCount(0);
  await expect(order.button('Submit order')).toBeDisabled();
  await order.step.getByRole('link', { name: 'order agreement' }).click();
  await expect(order.sheet).toContainText('at my cost');
  await expect(order.sheet.getByRole('checkbox')).toHaveCount(0);
  await order.sheet.getByRole('button', { name: 'Close' }).click();
  await expect(order.sheet).toHaveCount(0);
  await order.accept();
  await order.press('Submit order');

  await order.expectStep('Your order has been submitted');
  await expect(order.value('Confirmation number')).toHaveText('034-1001');
  await expect(order.value('Quantity')).toHaveText('100');
  await takePicture('order-confirmation');
  expect((await order.submits()).map(({ body }) => body)).toEqual([
    {
      $type: 'OrderEntryRequest',
      cashAccountId: '7001',
      depotAccountId: null,
      paymentMethod: 'WIRE',
      sendToMarket: true,
      termsAndConditionsAccepted: true,
    },
  ]);
  await order.press('Close');
  await expect(page).toHaveURL(/\/main\/tabs\/overview/);
  await expect(page.locator('tlm-overview')).toContainText('CHF 16,872.00');

  // The way back passes over the steps of an order that is placed.
  await stepInHistory(page, -1);
  await expect(page).toHaveURL(/\/main\/tabs\/overview/);
  await expect(page.locator('tlm-order-entry')).toHaveCount(0);
  expect(await order.bodiesOf('products')).toHaveLength(1);
});

test('sells with a limit that the summary repeats', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.start();
  await order.expectStep('How would you like to sell?');
  await order.step.locator('ion-segment-button', { hasText: 'With a price limit' }).click();
  await order.step.getByLabel('Limit price').fill('90.5');
  await order.step.getByLabel('Limit price').press('Tab');
  await order.press('Next');
  await order.expectStep('Choose the quantity');
  await order.press('Select all');
  await expect(order.total).toHaveValue('300');
  await order.goToSummary();
  await expect(order.value('Limit price').first()).toHaveText('CHF 90.50');
  await expect(order.step).not.toContainText('Indicative market price');
  await expect(order.value('Gross value')).toHaveText('CHF 27,150.00');
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  expect(await order.submits()).toHaveLength(1);
  expect((await order.bodiesOf('verify')).at(-1)).toMatchObject({ limitPrice: 90.5, totalQuantity: 300 });
});

test('a limit of less than a cent is shown as it was entered', async ({ page, control }) => {
  const [share] = holdingsOfShares.shares;
  const holdings = { ...holdingsOfShares, shares: [{ ...share, price: 0.0043, precision: 10_000 }] };
  await control.change(seller, { holdings });
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.start();
  await order.expectStep('How would you like to sell?');
  await order.step.locator('ion-segment-button', { hasText: 'With a price limit' }).click();
  await order.step.getByLabel('Limit price').fill('0.0045');
  await order.press('Next');
  await order.expectStep('Choose the quantity');
  await order.press('Select all');
  await order.goToSummary();
  await expect(order.value('Limit price').first()).toHaveText('CHF 0.0045');
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  await order.press('Close');
  await page.getByRole('tab', { name: /^Transa/ }).click();
  const transactions = new TransactionsScreen(page);
  await transactions.openCard('Sent to market');
  await expect(transactions.record).toContainText('CHF 0.0045');
});

test('without an account leads to the accounts, and later begins again', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await control.change(seller, { accounts: [] });
  await order.logIn();
  await order.start();
  await order.expectStep('Which position is it about?');
  await order.press('Next');
  await order.alert.getByRole('button', { name: 'Continue with a check' }).click();
  await order.expectStep('How would you like to sell?');
  await order.press('Next');
  await order.expectStep('Choose the quantity');
  await order.enterTotal('10');
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  await expect(order.button('Check order')).toBeDisabled();
  await order.choose('Send cash by', 'Check');
  await expect(order.step).toContainText('Rheingasse 12');
  await expect(order.button('Check order')).toBeEnabled();
  await order.choose('Send cash by', 'Add a bank account');
  await expect(page).toHaveURL(/\/main\/tabs\/more\/bank-accounts/);
  expect(await control.calls('wizard/cancel')).toHaveLength(1);
  expect(await order.submits()).toHaveLength(0);

  await control.change(seller, { accounts: usualAccounts('Anna Keller') });
  await page.locator('ion-tab-button', { hasText: 'Overview' }).click();
  await order.startAtQuantity();
  await expect(order.total).toHaveValue('');
  await order.enterTotal('20');
  await order.goToSummary();
  await expect(order.step).toContainText('Rheinbank Basel');
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  expect((await order.submits()).map(({ body }) => body)).toMatchObject([{ cashAccountId: '7001' }]);
});

test('an order of millions can be perceived and operated in large text', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  const check = async (part: string) => {
    await expectNoBarriers(page, { include: [part] });
    await expectToBeReadable(page);
  };
  const { shares, plans, awards } = holdingsOfShares;
  await control.change(seller, {
    holdings: {
      shares: shares.map((share) => ({ ...share, name: 'Brenholt Beteiligungsgesellschaft Namenaktie' })),
      plans: plans.map((plan) => ({ ...plan, name: 'Mitarbeiterbeteiligungsprogramm der Unternehmensgruppe' })),
      awards: awards.map((award) => ({ ...award, quantity: 10_000 * award.quantity })),
      cash: [],
    },
  });
  await page.setViewportSize({ width: 360, height: 740 });
  await order.logIn();
  await page.evaluate(() => (document.documentElement.style.fontSize = '150%'));
  await expect(page.locator('tlm-plan-summary')).toHaveCount(2);
  await expectToBeReadable(page);
  await order.startAtQuantity();
  await order.enterTotal('1463450');
  await expect(order.estimation).toContainText('Net value');
  await check('tlm-order-entry-order-quantity');
  await order.estimation.click();
  await expect(order.sheet).toContainText('CHF 123,456,642.00');
  await expectToBeReadable(page);
  await order.sheet.getByRole('button', { name: 'Close' }).click();
  await expect(order.sheet).toHaveCount(0);
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  await check('tlm-order-entry-account-selection');
  await order.press('Check order');
  await order.expectStep('Check your order');
  await check('tlm-order-summary');
  await order.accept();
  const release = await control.hold('orderEntry/confirmation');
  await order.press('Submit order');
  await expect(order.step.locator('.skeleton')).toBeVisible();
  await release();
  await order.expectStep('Your order has been submitted');
  await check('tlm-order-entry-order-confirmation');
});
