/*
 * Goes through sell orders in the browser, above all the questions that come before the quantity,
 * and compares what the page shows with the calls that reached the server. A test logs in, opens
 * the order and answers step by step, waiting for the title of a step before it goes on. Through
 * control it prepares refusals, odd answers or delays, which has to happen before the press that
 * sets off the call, and afterwards it reads back the recorded actions and request bodies. The
 * sequence of those actions shows which questions were passed over and that leaving early orders
 * nothing.
 */
import type { Page } from '@playwright/test';
import { OverviewScreen } from '../screens/overview-screen';
import { PlanScreen } from '../screens/plan-screen';
import { SellingScreen, seller } from '../screens/selling-screen';
import { expectNoBarriers } from '../support/barriers';
import type { Control } from '../support/control';
import { holdNextAnswer } from '../support/held-answer';
import { expect, test } from '../support/test';

const [product, transaction, group, orderType] = [
  'What would you like to trade?',
  'What would you like to do?',
  'Which position is it about?',
  'How would you like to sell?',
];

/**
 * Returns right after the press, without waiting for a step, because participants land on
 * different first steps or on an alert. The caller has to wait for what it expects. Without a
 * userId the choice of participant is left to logIn.
 */
async function start(page: Page, control: Control, userId?: string): Promise<SellingScreen> {
  const overview = new OverviewScreen(page);
  await overview.logIn(userId);
  await overview.press('Transact');
  return new SellingScreen(page, control);
}

/**
 * hasText matches part of a row's text, so several rows may fit. The first one is taken, where a
 * bare click on several matches would fail.
 */
const pick = (order: SellingScreen, choice: string) =>
  order.step.locator('tlm-choice-row').filter({ hasText: choice }).first().click();

/** The calls about orders; an order is what was submitted once. */
const sent = async (control: Control) => (await control.calls('orderEntry')).map(({ action }) => action);

test('is chosen step by step, and leaving sends nothing', async ({ page, control, takePicture }) => {
  const order = await start(page, control);
  await order.expectStep(product);
  await expect(order.button('Next')).toBeDisabled();
  await pick(order, 'Shares');
  await order.press('Next');

  await order.expectStep(transaction);
  await pick(order, 'Sell');
  await takePicture('order-transaction');
  await order.press('Back');
  // Going back keeps the chosen product: its radio is still checked, and Next works without
  // another pick.
  await order.expectStep(product);
  await expect(order.step.getByRole('radio', { name: 'Shares' })).toBeChecked();
  await order.press('Next');
  await order.expectStep(transaction);
  await pick(order, 'Sell');
  await order.press('Next');

  await order.expectStep(group);
  await expect(order.step.locator('tlm-trade-group')).toHaveCount(2);
  await order.step.getByRole('button', { name: 'View allocations' }).first().click();
  // The pattern allows any or no white space between the plan's name and its number, so the layout
  // of the sheet doesn't matter.
  await expect(order.sheet).toContainText(/Share Purchase Plan\s*120/);
  await order.sheet.getByRole('button', { name: 'Close' }).click();
  await expect(order.sheet).toHaveCount(0);
  await pick(order, 'Select');
  await takePicture('order-group');
  await expectNoBarriers(page, { include: ['tlm-order-entry-group-list'] });
  await order.press('Next');

  await order.expectStep(orderType);
  await expect(order.step).toContainText('CHF 84.36');
  await takePicture('order-type');
  await expectNoBarriers(page, { include: ['tlm-order-entry-order-type'] });
  // The first answer keeps the order open, which the title check at the start of the second round
  // proves. Only the second answer leaves it, so the two can't be swapped.
  for (const answer of ['Continue order', 'Leave order']) {
    await expect(order.title).toHaveText(orderType);
    await order.press('Close');
    await order.alert.getByRole('button', { name: answer }).click();
    await expect(order.alert).toHaveCount(0);
  }
  await expect(page).toHaveURL(/\/main\/tabs\/overview$/);
  // Next left the product step twice, hence two calls of transactions, while Back made no call of
  // its own. The list ends with details, so nothing was checked or submitted.
  expect(await sent(control)).toEqual(['products', 'transactions', 'transactions', 'groups', 'details']);
  // Close was pressed twice but cancelled once: continuing the order must not cancel it on the
  // server.
  expect(await control.calls('wizard/cancel')).toHaveLength(1);
});

test('passes over every question that has one answer', async ({ page, control }) => {
  const order = await start(page, control, '10000032');
  await order.expectStep(transaction);
  // The product question was passed over, so there is no earlier step to return to.
  await expect(order.button('Back')).toHaveCount(0);
  await expect(order.step.getByRole('progressbar')).toHaveAttribute('aria-valuenow', '0.25');
  await pick(order, 'Sell');
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  // One press on Next led past the group, the order type and the quantity. Their data was still
  // asked for, in this order, before the question about the proceeds appeared. Only the first five
  // calls are compared, so later ones don't matter here.
  expect((await sent(control)).slice(0, 5)).toEqual(['products', 'transactions', 'groups', 'details', 'distribution']);
  // Back skips the passed-over questions too and returns to the last one that was really asked.
  await order.press('Back');
  await order.expectStep(transaction);
  // Neither answer is enough to go on with: one is empty, the other has a group without any
  // trading location. Each has to end in an alert on the same step. The press after the loop
  // succeeds with nothing reset, so a prepared answer serves one call.
  for (const details of [{}, { group: { tradingLocations: {} } }]) {
    await control.answer('orderEntry/details', details);
    await order.press('Next');
    await order.alert.getByRole('button', { name: 'OK' }).click();
    await expect(order.alert).toHaveCount(0);
    await order.expectStep(transaction);
  }
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  await order.press('Check order');
  await order.expectStep('Check your order');
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  const actions = await sent(control);
  // Nobody entered an order type or a quantity, so neither simulate nor verify is called on the
  // whole way, and submit is called once.
  expect(actions.filter((action) => ['simulate', 'verify', 'submit'].includes(action))).toEqual(['submit']);
});

test('passes over the accounts where none can be added, and pays each order the usual way of its account', async ({
  page,
  control,
}) => {
  // Triples the time limit, as two whole orders are placed one after the other.
  test.slow();
  const order = new SellingScreen(page, control);
  // Places one order of 10 and closes it, so that the next call can start afresh. The summary
  // follows directly on the quantity, which shows that the question about the proceeds was passed
  // over. The bank's name there tells which account was taken without asking.
  const sell = async (bank: string) => {
    await order.startAtQuantity();
    await order.enterTotal('10');
    await order.press('Next');
    await order.expectStep('Check your order');
    await expect(order.step).toContainText(bank);
    await order.accept();
    await order.press('Submit order');
    await order.expectStep('Your order has been submitted');
    await order.press('Close');
  };
  await order.logIn({ allowsNewAccounts: false });
  await sell('Rheinbank Basel');
  expect((await order.bodiesOf('submit')).at(0)).toMatchObject({ cashAccountId: '7001', paymentMethod: 'WIRE' });
  const { accounts } = await control.participant(seller);
  // The list of accounts is handed over whole, so each account is copied and only its preferred
  // mark set anew. Account 7001 loses the mark and the others get it, which makes the second order
  // go to 7002.
  await control.change(seller, {
    accounts: accounts.map((account) => ({ ...account, preferred: account.id !== '7001' })),
  });
  await sell('Nordhafen Bank');
  // The latest order comes first: 7002 belongs to the second sale, 7001 to the first.
  expect((await control.participant(seller)).orders).toMatchObject([
    { cashAccountId: '7002', paymentMethod: 'SEPA', quantity: 10 },
    { cashAccountId: '7001', paymentMethod: 'WIRE', quantity: 10 },
  ]);
});

test('from a plan is about that plan, however early it is started', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  const plan = new PlanScreen(page);
  await order.logIn();
  // Held before the plan is opened, otherwise the details could arrive before the button is looked
  // at. While they are missing, Transact stays disabled, so no order can start without its plan.
  const release = await control.hold('planDetails/get');
  await plan.open('Share Purchase Plan');
  const transact = plan.plan.getByRole('button', { name: 'Transact' });
  await expect(transact).toBeDisabled();
  await release();
  await transact.click();
  // Coming from a plan, the order begins with the transaction and later goes straight to the order
  // type: product and group are not asked for.
  await order.expectStep(transaction);
  await pick(order, 'Sell');
  await order.press('Next');
  await order.expectStep(orderType);
  await order.press('Next');
  await order.press('Select all');
  await expect(order.total).toHaveValue('150');
  // The array has to match in length as well, so this also proves that products was asked for
  // once.
  expect(await order.bodiesOf('products')).toMatchObject([{ planModuleId: 'module-401' }]);
});

test('from a holding is about its plan, also while that is loaded again after an order', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  const plan = new PlanScreen(page);
  // A locator looks for its element at each use, so this one still works after the order, when the
  // plan has been loaded again.
  const transact = page.locator('tlm-vehicle-summary-widget').getByRole('button', { name: 'Transact' }).first();
  await order.logIn();
  await plan.open('Share Purchase Plan');
  await plan.groups.getByRole('button').first().click();
  await transact.click();
  await order.expectStep(transaction);
  await pick(order, 'Sell');
  await order.press('Next');
  await order.expectStep(orderType);
  await order.press('Next');
  await order.enterTotal('10');
  await order.goToSummary();
  await order.accept();
  // Set only now, after the plan has been loaded for the first time, so that it catches the
  // loading that follows the order.
  const release = await control.hold('planDetails/get');
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  await order.press('Close');
  await expect(page.locator('tlm-plan-group [aria-busy]')).toBeVisible();
  await release();
  await transact.click();
  await order.expectStep(transaction);
  const start = { planModuleId: 'module-401', initProductType: 'SHARES' };
  // Both starts, before and after the order, must send the same plan and product. Losing either
  // one during the reload would show in the second entry.
  expect(await order.bodiesOf('products')).toMatchObject([start, start]);
});

test('has the server check a limit and an exchange as they are chosen', async ({ page, control, takePicture }) => {
  const order = await start(page, control, '10000034');
  // The body of the latest simulate call, or undefined before the first. It is a function so that
  // expect.poll can ask again until the call has arrived.
  const checked = async () => (await order.bodiesOf('simulate')).at(-1);
  await pick(order, 'Sell');
  await order.press('Next');
  await order.expectStep(orderType);

  await order.step.locator('ion-segment-button', { hasText: 'With a price limit' }).click();
  // A price limit without a price is incomplete, so Next is blocked before anything has been
  // entered.
  await expect(order.button('Next')).toBeDisabled();
  const limit = order.step.getByLabel('Limit price in CHF');
  await limit.fill('1000');
  await limit.blur();
  await expect(order.step).toContainText('Your limit is too far from the market price.');
  await expect(order.button('Next')).toBeDisabled();
  await takePicture('order-limit-refused');

  // The answer to the first entry comes after that to the second.
  const refusal = await holdNextAnswer(page, /orderEntry\/simulate/, '2000');
  await limit.fill('2000');
  await limit.blur();
  // Waits until the answer for 2000 is really held back. Without this the second entry could
  // overtake the first request, and the late answer would not be the older one.
  await refusal.isHeld;
  await limit.fill('90.5');
  await limit.blur();
  await expect(order.button('Next')).toBeEnabled();
  // The refusal of 2000 arrives when 90.5 has already been accepted. It must neither show its
  // message nor disable Next again, since it is about a value no longer in the field.
  await refusal.release();
  await expect(order.step).not.toContainText('Your limit is too far from the market price.');
  await expect(order.button('Next')).toBeEnabled();
  expect(await checked()).toMatchObject({ limitPrice: 90.5, tradingLocation: 'XSWX' });

  await order.step.locator('tlm-select').getByRole('combobox').click();
  await order.sheet.locator('tlm-lookup-list-item', { hasText: 'Best execution' }).click();
  await expect(order.step).toContainText('where the best result is expected for you');
  await expect.poll(checked).toMatchObject({ limitPrice: 90.5, tradingLocation: 'BEST_EXEC' });
  await order.step.locator('ion-segment-button', { hasText: 'At market price' }).click();
  // Back at the market price, the limit is sent as null instead of the last 90.5, while the chosen
  // exchange stays.
  await expect.poll(checked).toMatchObject({ limitPrice: null, tradingLocation: 'BEST_EXEC' });
  await expect(limit).toHaveCount(0);
});

test('stays where a step is refused and says why', async ({ page, control }) => {
  const order = await start(page, control);
  // Each row names a step, the choice to make there and the action that its Next calls. The order
  // type needs no choice, hence null. With as const each row stays a tuple, so the three values
  // keep their own types.
  for (const [step, choice, action] of [
    [product, 'Shares', 'transactions'],
    [transaction, 'Sell', 'groups'],
    [group, 'Select', 'details'],
    [orderType, null, 'simulate'],
  ] as const) {
    await order.expectStep(step);
    if (choice) {
      await pick(order, choice);
    }
    await control.refuse(`orderEntry/${action}`, { text: `Not now: ${action}` });
    await order.press('Next');
    await expect(order.banners).toContainText(`Not now: ${action}`);
    await expect(order.title).toHaveText(step);
    // The refusal was for one call, so the same press now succeeds. Nothing is picked again, which
    // shows that the choice has survived the refusal.
    await order.press('Next');
  }
  await order.expectStep('Choose the quantity');
  expect(await order.submits()).toHaveLength(0);
});

test('asks for a missing account and leads to the accounts', async ({ page, control, takePicture }) => {
  const order = await start(page, control, '10000030');
  await pick(order, 'Sell');
  await order.press('Next');
  await order.expectStep(group);
  // Cancel has to come first: it stays on the step, so Next can bring up the alert once more.
  // Adding an account leaves the order.
  for (const answer of ['Cancel', 'Add account']) {
    await order.press('Next');
    await expect(order.alert).toContainText('Please add a bank account');
    await takePicture('order-missing-account');
    await order.alert.getByRole('button', { name: answer }).click();
    await expect(order.alert).toHaveCount(0);
  }
  await expect(page).toHaveURL(/\/main\/tabs\/more\/bank-accounts$/);
  // The order stops before details, and the second press on Next doesn't load the groups again.
  expect(await sent(control)).toEqual(['products', 'transactions', 'groups']);
});

test('needs an approval where the employer wants one', async ({ page, control }) => {
  const order = await start(page, control, '10000033');
  await expect(order.alert).toContainText('Your employer has to approve');
  await order.alert.getByRole('button', { name: 'Request approval' }).click();
  await expect(page.locator('ion-toast')).toContainText('Your request has been sent');
  await expect(page).toHaveURL(/\/main\/tabs\/overview$/);
  // The alert comes right after products, and the order goes no further than the request for
  // approval.
  expect(await sent(control)).toEqual(['products', 'requestApproval']);
  // One call comes from the login, the second from the return to the overview. It may arrive after
  // the address has changed, hence the polling.
  await expect.poll(async () => (await control.calls('portfolioSummary/get')).length).toBe(2);
});
