import type { Page } from '@playwright/test';
import type { Award } from '../../participant-server/participants/holdings';
import { holdingsOfShares } from '../../participant-server/participants/holdings';
import { SellingScreen, seller } from '../screens/selling-screen';
import { expectNoBarriers } from '../support/barriers';
import { pressBackButton } from '../support/back-button';
import type { Control } from '../support/control';
import { holdNextAnswer } from '../support/held-answer';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';
import { traceLongestTask } from '../../tools/bench/scrolling.mjs';

const net = (amount: string) => new RegExp(`Net value\\s*CHF ${amount}`);

test('a total typed quickly shows the figures of the newest answer', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  const earlier = await holdNextAnswer(page, /orderEntry\/simulate/, '"totalQuantity":200');
  await order.enterTotal('200');
  await earlier.isHeld;
  await order.total.fill('50');
  await order.total.press('Enter');
  await expect(order.estimation).toContainText(net('4,193.75'));
  await earlier.release();
  await expect(order.estimation).toContainText(net('4,193.75'));
  await expect(order.total).toHaveValue('50');

  for (const [entry, message] of [
    ['301', 'This is more than you have available.'],
    ['0', 'This quantity is too low.'],
    ['', 'Please fill in the required information.'],
  ]) {
    await order.enterTotal(entry);
    await expect(order.step.locator('tlm-inline-field-error')).toContainText(message);
    await expect(order.button('Next')).toBeDisabled();
    await expect(order.estimation).toHaveCount(0);
  }

  // The call about 60 is the last to reach the server. One tap is enough, though the field has not been left.
  const releaseEarlier = await control.hold('orderEntry/simulate');
  await Promise.all([page.waitForRequest(/orderEntry\/simulate/), order.enterTotal('60')]);
  await order.total.fill('70');
  await order.press('Next');
  await releaseEarlier();
  await order.expectStep('Where should the proceeds go?');
  expect((await order.bodiesOf('verify')).map(({ totalQuantity }) => totalQuantity)).toEqual([70]);
  await order.press('Back');
  await order.expectStep('Choose the quantity');
  await expect(order.step.locator('tlm-quantity-group-list')).toContainText('Selected: 70');
  // A key that comes too late for the quantity on its way must not change the order behind it.
  const releaseVerification = await control.hold('orderEntry/verify');
  await Promise.all([page.waitForRequest(/orderEntry\/verify/), order.press('Next')]);
  await order.total.press('End');
  await order.total.press('Backspace');
  await expect(order.total).toHaveValue('70');
  await releaseVerification();
  await order.expectStep('Where should the proceeds go?');
  await order.press('Check order');
  await order.expectStep('Check your order');
  await expect(order.value('Brenholt registered share').last()).toHaveText('70');
});

test('quantities of positions stay as entered while answers are late', async ({ page, control, takePicture }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  await order.openPositions('Available');
  const [first, second] = [
    order.sheet.locator('tlm-table-view-cell').nth(0),
    order.sheet.locator('tlm-table-view-cell').nth(2),
  ];
  await first.getByRole('checkbox').check();
  await expect(first.getByLabel('Quantity')).toHaveValue('90');
  await second.getByRole('checkbox').check();
  await expect(order.sheet.locator('ion-footer')).toContainText(/240\s*\/\s*300/);
  await takePicture('order-positions');
  await expectNoBarriers(page, { include: ['tlm-order-individual'] });

  const answer = await holdNextAnswer(page, /orderEntry\/simulate/);
  await first.getByLabel('Quantity').fill('12');
  await second.getByLabel('Quantity').click();
  await answer.isHeld;
  await second.getByLabel('Quantity').fill('3');
  await answer.release();
  await expect(second.getByLabel('Quantity')).toHaveValue('3');
  await second.getByLabel('Quantity').press('End');
  await page.keyboard.type('4');
  await order.closePositions();
  await expect(order.total).toHaveValue('46');
  await expect(order.estimation).toContainText(net('3,857.'));

  // A mere look changes nothing.
  await order.openPositions('Available');
  await order.closePositions();
  await order.goToSummary();
  const [verified] = await order.bodiesOf('verify');
  expect(verified).toMatchObject({
    totalQuantity: null,
    allocationQuantities: [
      { id: '4001', amount: 12 },
      { id: '4002', amount: 0 },
      { id: '4003', amount: 34 },
    ],
  });
  await expect(order.value('Brenholt registered share').last()).toHaveText('46');
});

test('quantities by group, and a large order asks first', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn({ quantity: 'by-kind', hasNotice: true, asksAboutLargeOrders: true });
  await order.start();
  await order.expectStep('How would you like to sell?');
  await order.press('Next');
  await expect(order.sheet).toContainText('must not trade');
  await order.sheet.getByRole('button', { name: 'Close' }).click();
  await expect(order.sheet).toHaveCount(0);

  await order.openPositions('Awarded shares');
  await order.sheet.getByLabel('Quantity').fill('151');
  await order.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(order.sheet).toContainText('This is more than you have available.');
  // The press itself counts only after the time in which a second tap would belong to it.
  await letTimePass(page, 400);
  await expect(order.sheet.getByRole('button', { name: 'Done' })).toBeVisible();
  await order.sheet.getByLabel('Quantity').fill('140');
  await order.closePositions();
  await expect(order.total).toHaveValue('140');
  await order.openPositions('Purchased shares');
  await order.sheet.getByLabel('Quantity').fill('20');
  await order.closePositions();
  await expect(order.total).toHaveValue('160');

  await order.press('Next');
  await order.alert.getByRole('button', { name: 'Change it' }).click();
  await expect(order.alert).toHaveCount(0);
  await expect(order.total).toHaveValue('160');
  await order.press('Next');
  const release = await control.hold('orderEntry/distribution');
  await order.alert.getByRole('button', { name: 'Go on' }).click();
  await expect(order.step.locator('tlm-button.loading')).toBeVisible();
  await release();
  await order.expectStep('Where should the proceeds go?');
  expect((await order.bodiesOf('verify')).at(-1)).toMatchObject({
    groupQuantities: [
      { id: 'PURCHASED', amount: 20 },
      { id: 'GRANTED', amount: 140 },
    ],
  });
});

test('whole kinds of positions are added up, or entered one by one', async ({ page, control, takePicture }) => {
  const order = new SellingScreen(page, control);
  await order.logIn({ quantity: 'free-in-kinds' });
  await order.startAtQuantity();
  const choose = async (kinds: string) => {
    await order.press('Select by group');
    await order.sheet.locator('tlm-lookup-list-item', { hasText: kinds }).click();
    await expect(order.sheet).toHaveCount(0);
  };
  await order.press('Select by group');
  await expect(order.sheet.locator('tlm-lookup-list-item')).toHaveText([/Purchased shares\s*150/, /All\s*300/]);
  await takePicture('order-kinds');
  await order.sheet.locator('tlm-lookup-list-item').first().click();
  await expect(order.sheet).toHaveCount(0);
  await expect(order.total).toHaveValue('150');
  await expect(order.estimation).toContainText(net('12,581.'));

  await order.openPositions('Awarded shares');
  await expect(order.sheet.locator('tlm-table-view-cell')).toHaveCount(1);
  await order.sheet.getByRole('checkbox').check();
  await order.sheet.getByLabel('Quantity').fill('30');
  await order.closePositions();
  await expect(order.total).toHaveValue('180');
  expect((await order.bodiesOf('simulate')).at(-1)).toMatchObject({
    totalQuantity: null,
    allocationQuantities: [
      { id: '4001', amount: 90 },
      { id: '4002', amount: 60 },
      { id: '4003', amount: 30 },
    ],
  });

  // The same kinds again take the place of what was entered one by one.
  await choose('Purchased shares');
  await expect(order.total).toHaveValue('150');
  await expect
    .poll(async () => (await order.bodiesOf('simulate')).at(-1))
    .toMatchObject({
      totalQuantity: 150,
      allocationQuantities: null,
    });
  await expect(order.step.locator('tlm-quantity-group-list')).toContainText(/Awarded shares\s*150\s*Selected: 0/);
});

/** Of 500 positions with 10 shares each. */
async function orderOfManyPositions(page: Page, control: Control): Promise<SellingScreen> {
  const awards = Array.from({ length: 500 }, (_, index): Award => ({
    ...holdingsOfShares.awards[index % 3],
    id: `5${index}`,
    quantity: 10,
  }));
  await control.change(seller, { holdings: { ...holdingsOfShares, awards } });
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  return order;
}

test('typing a quantity stays smooth with 500 positions', { tag: '@measures' }, async ({ browser, page, control }) => {
  const order = await orderOfManyPositions(page, control);
  const devtools = await page.context().newCDPSession(page);
  await devtools.send('Performance.enable', { timeDomain: 'threadTicks' });
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  const workDone = async () => {
    const { metrics } = await devtools.send('Performance.getMetrics');
    const ofPage = ['ScriptDuration', 'LayoutDuration', 'RecalcStyleDuration'];
    return metrics.reduce((sum, { name, value }) => sum + (ofPage.includes(name) ? value * 1000 : 0), 0);
  };
  await order.total.click();
  await page.waitForTimeout(500);
  const works: number[] = [];
  for (const key of '1234567') {
    const before = await workDone();
    await page.keyboard.press(key);
    await expect(order.total).toHaveValue(new RegExp(`${key}$`));
    works.push((await workDone()) - before);
  }
  // The machine may be busy with other tests for one key or another.
  expect(works.sort((one, other) => one - other)[3]).toBeLessThan(50);

  await order.enterTotal('4000');
  await order.openPositions('Available');
  const rows = order.sheet.locator('tlm-table-view-cell');
  await expect(rows.first()).toBeVisible();
  expect(await rows.count()).toBeLessThan(60);
  const quantity = order.sheet.getByLabel('Quantity').first();
  await quantity.fill('');
  // Pressed behind the back of the test, which would keep a picture of the whole page at every key.
  const typeSeven = async () => {
    await devtools.send('Input.dispatchKeyEvent', { type: 'keyDown', key: '7', text: '7' });
    await devtools.send('Input.dispatchKeyEvent', { type: 'keyUp', key: '7' });
    await new Promise((done) => setTimeout(done, 200));
  };
  // A busy machine slows the processor itself down, and never speeds it up: one quick round is proof.
  await expect(async () => {
    const { processorMilliseconds } = await traceLongestTask(browser, page, typeSeven);
    expect(processorMilliseconds).toBeGreaterThan(0);
    expect(processorMilliseconds).toBeLessThan(50);
  }).toPass();
});

test('a row out of view keeps what was typed, and is shown when it is wrong', async ({ page, control }) => {
  const order = await orderOfManyPositions(page, control);
  await order.enterTotal('4000');
  await order.openPositions('Available');
  const rows = order.sheet.locator('tlm-table-view-cell');
  const quantity = order.sheet.getByLabel('Quantity').first();
  await quantity.fill('7');
  const content = order.sheet.locator('ion-content');
  const last = rows.last();
  // The rows grow to what they say as they come into view.
  await expect(async () => {
    await content.evaluate((element) => (element as HTMLIonContentElement).scrollToBottom(0));
    await expect(last.getByRole('checkbox', { checked: false })).toBeInViewport({ timeout: 500 });
  }).toPass();
  await last.getByRole('checkbox').check();
  await last.getByLabel('Quantity').fill('11');
  await content.evaluate((element) => (element as HTMLIonContentElement).scrollToTop(0));
  await expect(quantity).toHaveValue('7');
  await order.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(order.sheet.getByText('This is more than you have available.')).toBeInViewport();
  await last.getByLabel('Quantity').fill('5');
  await order.closePositions();
  await expect(order.total).toHaveValue('4002');
});

/** What was done to the positions before the phone's back button closed them; gives what lets a held answer come. */
const abandonedEntries: Record<string, (order: SellingScreen) => Promise<void | (() => Promise<void>)>> = {
  'a quantity still being typed': async ({ sheet }) => {
    await sheet.getByLabel('Quantity').last().fill('7');
  },
  'an answer that has come': async ({ sheet }) => {
    const footer = sheet.locator('ion-footer');
    const before = await footer.innerText();
    await sheet.getByRole('checkbox', { checked: false }).first().check();
    await expect(footer).not.toHaveText(before, { useInnerText: true });
    await expect(footer).toContainText('Net value');
  },
  'an answer on its way': async ({ sheet, control }) => {
    const release = await control.hold('orderEntry/simulate');
    await sheet.getByRole('checkbox', { checked: false }).first().check();
    return release;
  },
};

test('what is ordered is what was entered, whatever was looked at or changed since', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  const orders = [
    { total: '100', sends: { totalQuantity: 100, allocationQuantities: null } },
    {
      total: '40',
      sends: { totalQuantity: null, allocationQuantities: [{ amount: 0 }, { amount: 0 }, { amount: 40 }] },
    },
  ];
  for (const { total, sends } of orders) {
    const expectOrder = async (conditions = {}) => {
      await expect(order.total).toHaveValue(total);
      await order.press('Next');
      await order.expectStep('Where should the proceeds go?');
      expect((await order.bodiesOf('verify')).at(-1)).toMatchObject({ ...sends, ...conditions });
      await order.press('Back');
      await order.expectStep('Choose the quantity');
    };
    if (sends.allocationQuantities) {
      await order.enterTotal('');
      await order.openPositions('Available');
      await order.sheet.getByRole('checkbox').last().check();
      await order.sheet.getByLabel('Quantity').last().fill(total);
      await order.closePositions();
    } else {
      await order.enterTotal(total);
    }
    await expect(order.estimation).toContainText('Net value');
    const figures = await order.estimation.innerText();
    for (const [what, abandon] of Object.entries(abandonedEntries)) {
      await test.step(`${total}, then positions closed with ${what}`, async () => {
        await order.openPositions('Available');
        const release = await abandon(order);
        await pressBackButton(page);
        await expect(order.sheet).toHaveCount(0);
        await release?.();
        await expect(order.estimation).toHaveText(figures, { useInnerText: true });
        await expectOrder();
      });
    }
    await test.step(`${total}, then another limit`, async () => {
      await order.press('Back');
      await order.expectStep('How would you like to sell?');
      await order.step.locator('ion-segment-button', { hasText: 'With a price limit' }).click();
      await order.step.getByLabel('Limit price').fill('90');
      await order.press('Next');
      await order.expectStep('Choose the quantity');
      await expect(order.estimation).toContainText('Net value');
      await expectOrder({ limitPrice: 90 });
    });
  }
});

test('accepted positions are the order, though their estimation fails', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  await order.enterTotal('100');
  await expect(order.estimation).toContainText('Net value');
  await order.openPositions('Available');
  await control.fail('orderEntry/simulate');
  await order.sheet.getByLabel('Quantity').first().fill('12');
  await order.sheet.getByLabel('Quantity').first().press('Enter');
  await order.alert.getByRole('button').click();
  const rows = await order.sheet.getByLabel('Quantity').all();
  const shown = await Promise.all(rows.map((row) => row.inputValue()));
  await order.closePositions();
  await expect(order.total).toHaveValue(String(shown.reduce((sum, quantity) => sum + Number(quantity), 0)));
  await expect(order.estimation).not.toContainText('Net value');
});

test('a refusal that names no shares can be corrected, and an empty answer changes nothing', async ({
  page,
  control,
}) => {
  const order = new SellingScreen(page, control);
  const refuse = (service: string, text: string) =>
    control.answer(service, {
      messages: { entries: [{ type: 'ERROR', text, field: null, fieldPath: null }] },
      transactionAllowed: false,
    });
  await order.logIn();
  await order.start();
  await order.expectStep('How would you like to sell?');
  await control.answer('orderEntry/simulate', {});
  await order.press('Next');
  await order.expectStep('Choose the quantity');

  await refuse('orderEntry/simulate', 'At most 200 today.');
  await order.enterTotal('250');
  await expect(order.banners).toContainText('At most 200 today.');
  await expect(order.button('Next')).toBeDisabled();
  await order.enterTotal('200');
  await expect(order.banners).toHaveCount(0);

  await control.answer('orderEntry/simulate', {});
  await order.enterTotal('100');
  await expect(order.estimation).toContainText('Could not be calculated');
  await control.answer('orderEntry/verify', {});
  await order.press('Next');
  await order.answer('OK');
  await expect(order.total).toHaveValue('100');

  await refuse('orderEntry/verify', 'At most 50 by now.');
  await order.press('Next');
  await expect(order.banners).toContainText('At most 50 by now.');
  await expect(order.total).toHaveValue('100');
  await order.enterTotal('50');
  await order.goToSummary();
  expect((await order.bodiesOf('verify')).map(({ totalQuantity }) => totalQuantity)).toEqual([100, 100, 50]);
});
