import type { CDPSession, Page } from '@playwright/test';
import { AccountsScreen } from '../screens/accounts-screen';
import { MoreScreen } from '../screens/more-screen';
import { SellingScreen } from '../screens/selling-screen';
import { expect, test } from '../support/test';

/** Enough to show a leak; the setting plays more. */
const rounds = Number(process.env['ROUNDS'] ?? 4);

async function measure(session: CDPSession, page: Page) {
  await page.waitForTimeout(1500);
  await session.send('HeapProfiler.collectGarbage');
  await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  const metric = (name: string) => metrics.find((each) => each.name === name)!.value;
  return { megabytes: metric('JSHeapUsedSize') / 1e6, listeners: metric('JSEventListeners'), nodes: metric('Nodes') };
}

test(
  'going round through the tabs and two wizards leaves nothing in memory',
  { tag: '@measures' },
  async ({ page, control }) => {
    test.setTimeout(90_000 + rounds * 20_000);
    const app = new MoreScreen(page);
    const order = new SellingScreen(page, control);
    const accounts = new AccountsScreen(page);
    await order.logIn();
    const goRound = async () => {
      await order.start();
      await order.expectStep('How would you like to sell?');
      await order.press('Close');
      await app.answer('Leave');
      await app.tab('Transactions').click();
      await expect(page.locator('tlm-transactions')).toBeVisible();
      await app.tab('Tasks').click();
      await expect(page.locator('tlm-tasks')).toBeVisible();
      await app.open();
      await app.row('Accounts').click();
      await accounts.add('Add a bank account');
      await accounts.goOnTo('Where is your account?', 'Start');
      await order.press('Close');
      await app.answer('Leave');
      await page.locator('tlm-bank-accounts').getByRole('button', { name: 'Back', exact: true }).click();
      await expect(page.locator('tlm-bank-accounts')).toHaveCount(0);
      await app.tab('Overview').click();
      await expect(page.locator('tlm-overview')).toBeVisible();
    };
    // The first rounds load pages and fill caches.
    await goRound();
    await goRound();
    const session = await page.context().newCDPSession(page);
    await session.send('Performance.enable');
    const before = await measure(session, page);
    for (let round = 0; round < rounds; round++) {
      await goRound();
    }
    const after = await measure(session, page);
    // What the browser compiles on the way stays, ever less of it with each round.
    expect((after.megabytes - before.megabytes) / rounds).toBeLessThan(0.8);
    expect((after.listeners - before.listeners) / rounds).toBeLessThan(2);
    expect((after.nodes - before.nodes) / rounds).toBeLessThan(20);
  },
);
