import type { Page } from '@playwright/test';
import { ElectionScreen } from '../screens/election-screen';
import { PlanScreen } from '../screens/plan-screen';
import { SellingScreen } from '../screens/selling-screen';
import { TransactionsScreen } from '../screens/transactions-screen';
import type { Control } from '../support/control';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

interface Subjects {
  /** The first call, the only one that names the subject. */
  service: string;
  open: (page: Page, control: Control) => Promise<void>;
  /** Presses the button that starts the wizard for the one or the other. */
  start: (page: Page, isOther: boolean) => Promise<void>;
  /** Goes on as far as it takes to see what the wizard is about. */
  expectOther: (page: Page, control: Control) => Promise<void>;
}

const anna = '10000001';

const wizards: Record<string, Subjects> = {
  'a cancellation': {
    service: 'orderCancellation/details',
    open: async (page, control) => {
      const [order] = (await control.participant(anna)).orders;
      await control.change(anna, { orders: [order, { ...order, id: '001-1002' }] });
      await new TransactionsScreen(page).logInAndOpen();
    },
    start: async (page, isOther) => {
      const transactions = new TransactionsScreen(page);
      const cards = transactions.cards.filter({ hasText: 'Sent to market' });
      await expect(cards).toHaveCount(2);
      await cards.nth(Number(isOther)).locator('.card').click();
      await transactions.record.getByRole('button', { name: 'Cancel order' }).click();
    },
    expectOther: async (page, control) => {
      const agreement = page.locator('tlm-order-cancellation-agreement');
      await agreement.getByText('I want to cancel this order.').click();
      await agreement.getByRole('button', { name: 'Cancel order' }).click();
      await expect(page.locator('tlm-order-cancellation-confirmation')).toContainText('Order 001-1002 is cancelled.');
      expect((await control.participant(anna)).orders.map(({ status }) => status)).toEqual(['SENT', 'CANCELLED']);
    },
  },
  'an election': {
    service: 'tavElections/introduction',
    open: (page) => new ElectionScreen(page).app.logInAndOpen('10000065'),
    start: async (page, isOther) => {
      const election = new ElectionScreen(page);
      await election.app.tab('Tasks').click();
      await election
        .task(isOther ? 'RSU 2023' : 'RSU 2022')
        .getByRole('button')
        .click();
    },
    expectOther: async (page) => {
      const election = new ElectionScreen(page);
      await election.goOnTo('What your choice applies to', 'Start');
      await expect(election.shown('tlm-election-instrument-widget').first()).toContainText('RSU 2023');
    },
  },
  'an order': {
    service: 'orderEntry/products',
    open: (page, control) => new SellingScreen(page, control).logIn(),
    start: async (page, isOther) => {
      const plan = new PlanScreen(page);
      await plan.open(isOther ? 'Performance Share Plan' : 'Share Purchase Plan');
      await plan.plan.getByRole('button', { name: 'Transact' }).click();
    },
    expectOther: async (page, control) => {
      const order = new SellingScreen(page, control);
      await order.expectStep('What would you like to do?');
      await order.step.locator('tlm-choice-row', { hasText: 'Sell' }).click();
      await order.press('Next');
      await order.expectStep('How would you like to sell?');
      await order.press('Next');
      await order.expectStep('Choose the quantity');
      await order.openPositions('Available');
      await expect(order.sheet.locator('tlm-table-view-cell')).toHaveText([/Performance Share Plan/]);
    },
  },
};

for (const [name, { service, open, start, expectOther }] of Object.entries(wizards)) {
  test(`${name} is about what was chosen last, though the server is late to hear of the former choice`, async ({
    page,
    control,
  }) => {
    await open(page, control);
    const release = await control.hold(service);
    await Promise.all([page.waitForRequest(new RegExp(service)), start(page, false)]);
    await page.goBack();
    await expect(page.locator('tlm-transaction-record, tlm-plan-module')).toHaveCount(0);
    await start(page, true);
    // Time for a call that would overtake the one before.
    await letTimePass(page, 500);
    await release();
    await expectOther(page, control);
  });
}
