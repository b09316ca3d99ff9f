/*
 * Tests the end of a sell order, from the choice of the account to the confirmation, when answers
 * are late, refused, incomplete or lost. Most tests begin with a finished order on the summary,
 * then prepare the server through control and press Submit order. What the page shows is compared
 * with the submit requests and, where a code is asked for, with the orders the server holds,
 * because a request is not yet an order. The common thread is that one decision of the participant
 * leads to one order at most.
 */
import type { Page } from '@playwright/test';
import { demoCode } from '../../participant-server/participants/people';
import { SellingScreen, seller } from '../screens/selling-screen';
import type { Control } from '../support/control';
import { stepInHistory } from '../support/history';
import { letTimePass } from '../support/page-time';
import { pressQuickly } from '../support/quick-presses';
import { expect, test } from '../support/test';

/**
 * Stops on the summary with 10 shares entered and the terms accepted, so a single press submits.
 * Nothing has been submitted yet, which lets callers set up a hold, a refusal or a failure first
 * and count submits from zero.
 */
async function orderReadyToSubmit(page: Page, control: Control): Promise<SellingScreen> {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  await order.enterTotal('10');
  await order.goToSummary();
  await order.accept();
  return order;
}

test('another account and the next press at once: the summary shows that account', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  await order.enterTotal('10');
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  // Held before the account is changed, so that the next press comes while the answer about the
  // new account is still missing.
  const release = await control.hold('orderEntry/distribution');
  await order.choose('Send cash to', 'Nordhafen Bank');
  // Clicks inside the page. An ordinary Playwright click would first wait until the button can be
  // used, and the overlap with the held answer would be lost.
  await order.button('Check order').evaluate((button: HTMLElement) => button.click());
  await release();
  await order.expectStep('Check your order');
  await expect(order.step).toContainText('Nordhafen Bank');
  await expect(order.step).toContainText(/Cash proceeds\s*€/);
  await expect(order.step).not.toContainText('Rheinbank Basel');
  // Leaves time for a surplus review to show up before the calls are read.
  await letTimePass(page, 500);
  const actions = (await control.calls('orderEntry')).map(({ action }) => action);
  // From the first review on there must be exactly one review and one agreement. Had there been no
  // review, indexOf would give -1 and the slice at most one entry, so the comparison would fail as
  // well.
  expect(actions.slice(actions.indexOf('review'))).toEqual(['review', 'agreement']);
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  expect((await order.submits()).map(({ body }) => body)).toMatchObject([
    { cashAccountId: '7002', paymentMethod: 'WIRE' },
  ]);
});

test('a refused check is forgotten with the account that it was about', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  const refusal = 'This account takes no orders today.';
  await order.logIn();
  await order.startAtQuantity();
  await order.enterTotal('10');
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  await control.refuse('orderEntry/review', { text: refusal });
  await order.press('Check order');
  await expect(order.step.getByText(refusal)).toBeVisible();
  // Check order is not pressed again, so the choice of another account alone has to remove the
  // message.
  await order.choose('Send cash to', 'Nordhafen Bank');
  await expect(order.step.getByText(refusal)).toBeHidden();
});

test('a payment method that the last answer asks for is chosen before the summary', async ({ page, control }) => {
  const order = new SellingScreen(page, control);
  await order.logIn();
  await order.startAtQuantity();
  await order.enterTotal('10');
  await order.press('Next');
  await order.expectStep('Where should the proceeds go?');
  // Passes the real answer on with just the payment method emptied. It stays in force until
  // unrouteAll, so the account chosen below comes without a method.
  await page.route(/orderEntry\/distribution/, async (route) => {
    const response = await route.fetch();
    await route.fulfill({ response, json: { ...(await response.json()), paymentMethod: null } });
  });
  await order.choose('Send cash to', 'Nordhafen Bank');
  await order.button('Check order').evaluate((button: HTMLElement) => button.click());
  await expect(order.step.getByRole('radio', { checked: true })).toHaveCount(0);
  // An inert outlet takes no input. Waiting for its end makes sure that the checks below see the
  // settled step and not one still waiting for an answer.
  await expect(page.locator('ion-router-outlet[inert]')).toHaveCount(0);
  await expect(order.button('Check order')).toBeDisabled();
  await order.expectStep('Where should the proceeds go?');
  // Lets handlers that are still running finish, and from here on answers arrive unchanged.
  // Otherwise a later answer could empty the payment method again.
  await page.unrouteAll({ behavior: 'wait' });
  await order.step.getByRole('radio', { name: 'Wire transfer' }).click();
  await order.press('Check order');
  await order.expectStep('Check your order');
  await order.accept();
  await order.press('Submit order');
  await order.expectStep('Your order has been submitted');
  expect((await order.bodiesOf('submit')).at(0)).toMatchObject({ cashAccountId: '7002', paymentMethod: 'WIRE' });
});

test('a late answer and a second tap submit once', async ({ page, control }) => {
  const order = await orderReadyToSubmit(page, control);
  const release = await control.hold('orderEntry/submit');
  const submit = 'tlm-flow .main button';
  // All three taps come before the release, so the first submit is still unanswered each time. The
  // later taps must be ignored because an order is under way, not because the page has already
  // moved on.
  await pressQuickly(page, { on: submit }, { on: submit, after: 100 }, { on: submit, after: 600 });
  await release();
  await order.expectStep('Your order has been submitted');
  expect(await order.submits()).toHaveLength(1);
});

test('a placed order can be left while its details still load', async ({ page, control }) => {
  const order = await orderReadyToSubmit(page, control);
  // Longer than anything here waits.
  await control.hold('orderEntry/confirmation');
  await order.press('Submit order');
  // The page of the confirmation opens at once, before its details have been answered.
  await expect(page).toHaveURL(/\/order-entry\/confirmation$/);
  await order.press('Close');
  await expect(page).toHaveURL(/\/main\/tabs\/overview$/);
  // A trial click makes the usual checks without clicking: the button must be visible, enabled and
  // not covered. It shows that nothing left over from the order blocks the overview.
  await page.getByRole('button', { name: 'Transact' }).first().click({ trial: true });
});

test('an order on its way keeps its participant until its outcome is known', async ({ page, control }) => {
  const order = await orderReadyToSubmit(page, control);
  const release = await control.hold('orderEntry/submit');
  // Has to listen before the taps, or the request could be gone by the time someone waits for it.
  // It is awaited further down.
  const sent = page.waitForRequest(/orderEntry\/submit/);
  // The first tap submits, the others try to get away while the answer is held. None of them may
  // bring up a question or leave the order.
  await pressQuickly(
    page,
    { on: 'tlm-flow .main button' },
    { on: 'tlm-flow .quit button', after: 60 },
    { on: 'tlm-flow .back button', after: 60 },
    { on: 'phone', after: 60 },
  );
  await sent;
  await expect(order.alert).toHaveCount(0);
  // Goes back further than a single step, to try leaving through the browser's history too.
  await stepInHistory(page, -5);
  await release();
  await order.expectStep('Your order has been submitted');
  expect(await order.submits()).toHaveLength(1);
  // A second products call would mean that another order had been started in the meantime.
  expect(await control.calls('orderEntry/products')).toHaveLength(1);
});

test('a refusal says its reason on the page and leaves the order as it was', async ({ page, control, takePicture }) => {
  const order = await orderReadyToSubmit(page, control);
  // Nobody can have checked an order that came without its figures.
  await order.press('Back');
  await order.expectStep('Where should the proceeds go?');
  // Allows the transaction but brings no figures. The step must stay after the alert, and the next
  // press, answered normally, reaches the summary.
  await control.answer('orderEntry/review', { messages: null, transactionAllowed: true });
  await order.press('Check order');
  await order.alert.getByRole('button', { name: 'OK' }).click();
  await order.expectStep('Where should the proceeds go?');
  await order.press('Check order');
  await order.expectStep('Check your order');
  await order.accept();

  // This refusal is an ordinary answer that carries an error message and forbids the transaction.
  // The one further down comes through refuse, and both have to end as a banner on the unchanged
  // summary.
  await control.answer('orderEntry/submit', {
    messages: { entries: [{ type: 'ERROR', text: 'The market has just closed.', field: null, fieldPath: null }] },
    transactionAllowed: false,
  });
  await order.press('Submit order');
  await expect(order.banners.filter({ hasText: 'The market has just closed.' })).toBeInViewport();
  await expect(order.title).toHaveText('Check your order');
  await takePicture('order-refused');
  expect(await order.submits()).toHaveLength(1);

  await control.refuse('orderEntry/submit', { text: 'Trading is suspended.' });
  await order.press('Submit order');
  await expect(order.banners.filter({ hasText: 'Trading is suspended.' })).toBeVisible();
  // A new attempt clears the reason of the previous one, so that two reasons never stand side by
  // side.
  await expect(order.banners.filter({ hasText: 'The market has just closed.' })).toHaveCount(0);

  // Placed it is, though its confirmation can't be had.
  await control.fail('orderEntry/confirmation');
  await order.press('Submit order');
  // The third press places the order. Since its details can't be loaded, the title says saved
  // instead of submitted and no alert appears. The number below must therefore not depend on the
  // confirmation call.
  await order.expectStep('Your order has been saved');
  await expect(order.alert).toHaveCount(0);
  await expect(order.value('Confirmation number')).toHaveText('034-1001');
});

test('a second factor is asked for: closed, nothing is ordered; confirmed, one order is', async ({
  page,
  control,
  takePicture,
}) => {
  const order = await orderReadyToSubmit(page, control);
  const card = page.locator('tlm-two-fa-modal');
  // Reads the orders the server holds for the participant. The submits count requests instead, and
  // the two differ when a code is not given.
  const orders = async () => (await control.participant(seller)).orders;
  await control.challenge('orderEntry/submit');
  await order.press('Submit order');
  await card.getByRole('button', { name: 'Close' }).click();
  await expect(card).toHaveCount(0);
  await expect(order.banners.filter({ hasText: 'The action was not authorised' })).toBeInViewport();
  await expect(order.title).toHaveText('Check your order');
  await takePicture('order-not-authorised');
  expect(await orders()).toHaveLength(0);
  // Without an order there is nothing to confirm, so the confirmation must not be asked for.
  expect(await control.calls('orderEntry/confirmation')).toHaveLength(0);

  await control.challenge('orderEntry/submit');
  await order.press('Submit order');
  const code = card.getByRole('textbox', { name: 'Security code' });
  // The keys are typed one by one, as a person would. With the focus already in the field the
  // participant can begin at once.
  await expect(code).toBeFocused();
  await code.pressSequentially(demoCode);
  await order.expectStep('Your order has been submitted');
  await expect(card).toHaveCount(0);
  expect(await orders()).toMatchObject([{ quantity: 10, cashAccountId: '7001' }]);
  // Two presses made two submits, but the first was closed without a code and left no order.
  expect(await order.submits()).toHaveLength(2);
  expect(await control.calls('orderEntry/confirmation')).toHaveLength(1);
});

test('a tap that finds the session over orders nothing', async ({ page, control }) => {
  const order = await orderReadyToSubmit(page, control);
  // Sets the clock 1,200,000 ms ahead, which is 20 minutes, and clicks in the same run of script.
  // No timer of the page can run in between, so the tap itself has to find out that the session is
  // over.
  await order.button('Submit order').evaluate((button: HTMLElement) => {
    const later = Date.now() + 1_200_000;
    Date.now = () => later;
    button.click();
  });
  await expect(order.alert).toContainText('You have been logged out due to inactivity.');
  expect(await order.submits()).toHaveLength(0);
});

test('a connection that breaks is reported, and nothing is sent again by itself', async ({ page, control }) => {
  const order = await orderReadyToSubmit(page, control);
  await control.fail('orderEntry/submit', 'connection');
  await order.press('Submit order');
  await expect(order.alert).toBeVisible();
  // Gives a repetition by itself the time to show before the submits are counted.
  await letTimePass(page, 1000);
  expect(await order.submits()).toHaveLength(1);
  await order.alert.getByRole('button').last().click();
  await expect(order.title).toHaveText('Check your order');
  expect(await control.calls('orderEntry/confirmation')).toHaveLength(0);
  // The order may have arrived all the same: the overview asks how things stand.
  await expect.poll(async () => (await control.calls('portfolioSummary/get')).length).toBe(2);
});
