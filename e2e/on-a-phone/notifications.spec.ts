import { devices, type Page } from '@playwright/test';
import { demoCode, demoPassword } from '../../participant-server/participants/people';
import { AccountsScreen } from '../screens/accounts-screen';
import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import { PasswordRecoveryScreen } from '../screens/password-recovery-screen';
import { seller, SellingScreen } from '../screens/selling-screen';
import { ServerFormScreen } from '../screens/server-form-screen';
import type { Control } from '../support/control';
import { SimulatedPhone } from '../support/phone/simulated-phone';
import { expect, test as base } from '../support/test';

const test = base.extend<{ phone: SimulatedPhone }>({
  phone: async ({ page, baseURL }, use) => use(await SimulatedPhone.start(page, 'android', baseURL!)),
});
test.use({ userAgent: devices['Pixel 7'].userAgent });

const noAnswer = 'We did not get an answer in time.';
const dividendTask = '503';

async function logIn(page: Page, userId: string): Promise<void> {
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn(userId);
  await login.press('Turn on');
  await login.expectToBeIn();
}

function tap(phone: SimulatedPhone, webUserId: string, monitorRuleId = dividendTask): Promise<void> {
  return phone.tapNotification({ data: { webUserId, monitorRuleId } });
}

async function prepareOrder(page: Page, control: Control): Promise<SellingScreen> {
  const order = new SellingScreen(page, control);
  await logIn(page, seller);
  await order.startAtQuantity();
  await order.enterTotal('10');
  await order.goToSummary();
  await order.accept();
  return order;
}

async function expectDividendTask(page: Page, control: Control): Promise<void> {
  await expect(new ServerFormScreen(page).title).toHaveText('Dividend');
  await page.getByText('As new shares').click();
  expect(await control.calls('dividendElection/init')).toHaveLength(1);
}

test('a notification leaves a wizard that has sent nothing, and its question, for its task', async ({
  page,
  phone,
  control,
}) => {
  const order = await prepareOrder(page, control);
  await order.press('Close');
  await expect(order.alert).toBeVisible();
  await tap(phone, seller);
  await expectDividendTask(page, control);
  expect(await control.calls('wizard/cancel')).toHaveLength(1);
});

const codeField = (page: Page) => page.locator('tlm-two-fa-modal').getByRole('textbox', { name: 'Security code' });

/** Each submits the order, and taps the notification on the way. */
const moments: Record<string, (order: SellingScreen, phone: SimulatedPhone) => Promise<void>> = {
  'just before it is sent': async (order, phone) => {
    const [task, answer] = [phone.holdNextAnswer('pushNotification/get'), phone.holdNextAnswer('orderEntry/submit')];
    await tap(phone, seller);
    await order.press('Submit order');
    await Promise.all([task.isHeld, answer.isHeld]);
    task.release();
    answer.release();
  },
  'while its answer is on its way': async (order, phone) => {
    const answer = phone.holdNextAnswer('orderEntry/submit');
    await order.press('Submit order');
    await answer.isHeld;
    await tap(phone, seller);
    answer.release();
  },
  'while its code is asked for': async (order, phone) => {
    await order.control.challenge('orderEntry/submit');
    await order.press('Submit order');
    await expect(codeField(order.page)).toBeVisible();
    await tap(phone, seller);
    await codeField(order.page).fill(demoCode);
  },
  'while its code is being checked': async (order, phone) => {
    const answer = phone.holdNextAnswer('twoFaSigning/sign');
    await order.control.challenge('orderEntry/submit');
    await order.press('Submit order');
    await codeField(order.page).fill(demoCode);
    await answer.isHeld;
    await tap(phone, seller);
    answer.release();
  },
};

for (const [moment, submit] of Object.entries(moments)) {
  test(`an order is seen to its end before a notification that is tapped ${moment}`, async ({
    page,
    phone,
    control,
  }) => {
    const order = await prepareOrder(page, control);
    await submit(order, phone);
    await order.expectStep('Your order has been submitted');
    expect(await control.calls('wizard/cancel')).toEqual([]);
    await new ServerFormScreen(page).press('Close');
    await expectDividendTask(page, control);
    expect((await control.participant(seller)).orders).toHaveLength(1);
  });
}

test('of two notifications around an order only the later one opens its task', async ({ page, phone, control }) => {
  const order = await prepareOrder(page, control);
  const [task, answer] = [phone.holdNextAnswer('pushNotification/get'), phone.holdNextAnswer('orderEntry/submit')];
  await tap(phone, seller, '504');
  await order.press('Submit order');
  await Promise.all([task.isHeld, answer.isHeld]);
  await tap(phone, seller);
  // One that is meant for nobody leads nowhere and takes no other's place.
  await phone.tapNotification({ data: {} });
  task.release();
  answer.release();
  await order.expectStep('Your order has been submitted');
  await new ServerFormScreen(page).press('Close');
  await expectDividendTask(page, control);
  expect(await control.calls('taxResidence/init')).toEqual([]);
});

test('somebody else’s notification logs nobody out whose order is on its way', async ({ page, phone, control }) => {
  const order = await prepareOrder(page, control);
  const answer = phone.holdNextAnswer('orderEntry/submit');
  await order.press('Submit order');
  await answer.isHeld;
  await tap(phone, '10000001');
  answer.release();
  await order.expectStep('Your order has been submitted');
  await new ServerFormScreen(page).press('Close');
  await expect(page).toHaveURL(/\/auth\//);
});

/** What becomes of the change of a password, and the alert that tells it. */
const outcomes: Record<string, string | null> = { done: null, refused: 'That one is too simple.', lost: noAnswer };

for (const [outcome, words] of Object.entries(outcomes)) {
  test(`somebody else’s notification logs out once it is told that a change outside a wizard is ${outcome}`, async ({
    page,
    phone,
    control,
  }) => {
    const more = new MoreScreen(page);
    const form = page.locator('tlm-change-password');
    await page.clock.install();
    await logIn(page, seller);
    await more.open();
    await more.row('Security').click();
    await page.getByRole('button', { name: 'Change password' }).click();
    await form.locator('input[name=oldPassword]').fill(demoPassword);
    await form.locator('input[name=newPassword]').fill('Spring-2026');
    await form.locator('input[name=confirmPassword]').fill('Spring-2026');
    if (outcome === 'refused') {
      await control.refuse('authentication/passwordChange', { text: words!, field: 'newPassword' });
    }
    const answer = phone.holdNextAnswer('authentication/passwordChange');
    await form.getByRole('button', { name: 'Change password' }).click();
    await answer.isHeld;
    await tap(phone, '10000002');
    await page.clock.runFor(5000);
    expect(await control.calls('participant/logout')).toEqual([]);

    const restart = page.waitForRequest(/source=push-notification&userId=10000002&monitorRuleId=503/);
    answer[outcome === 'lost' ? 'lose' : 'release']();
    if (words) {
      await expect(more.alert).toContainText(words);
      await page.clock.runFor(5000);
      expect(await control.calls('participant/logout')).toEqual([]);
      await more.answer('OK');
    } else {
      await expect(form).toContainText('Your password has been changed.');
    }
    await restart;
    await expect(page).toHaveURL(/\/auth\//);
  });
}

test('a password that is being replaced while logging in is seen to its end before a notification', async ({
  page,
  phone,
  control,
}) => {
  const login = new PasswordRecoveryScreen(page);
  const expired = '10000006';
  await login.open();
  await login.logIn(expired);
  await expect(login.newPassword).toBeVisible();
  const answer = phone.holdNextAnswer('mobile/changePw');
  await login.choosePassword('Spring-2026');
  await answer.isHeld;
  await tap(phone, expired);
  answer.lose();
  await expect(login.alert).toContainText(noAnswer);
  await login.answer('OK');
  await login.press('Log in');
  await login.press('Turn on');
  await expectDividendTask(page, control);
});

test('somebody else’s notification calls nobody away from a password that is being set, nor from the session after it', async ({
  page,
  phone,
  control,
}) => {
  const login = new PasswordRecoveryScreen(page);
  await login.open();
  await login.logIn('10000006');
  await expect(login.newPassword).toBeVisible();
  const answer = phone.holdNextAnswer('mobile/changePw');
  await login.choosePassword('Spring-2026');
  await answer.isHeld;
  await tap(phone, seller);
  answer.release();
  await login.press('Turn on');
  await login.expectToBeIn();
  await new MoreScreen(page).open();
  expect(await control.calls('participant/logout')).toEqual([]);
});

test('the task of a notification does not silence what became of the task before it', async ({
  page,
  phone,
  control,
}) => {
  const form = new ServerFormScreen(page);
  await logIn(page, seller);
  await tap(phone, seller, '504');
  await form.field('Tax number').fill('756');
  const answer = phone.holdNextAnswer('taxResidence/step2');
  await form.press('Submit');
  await answer.isHeld;
  // Of two that wait, the later one is followed.
  await tap(phone, seller, '501');
  await tap(phone, seller);
  answer.lose();
  await expect(form.alert).toContainText(noAnswer);
  await form.answer('OK');
  await expect(form.field('Tax number')).toHaveValue('756');
  await page.locator('tlm-flow-step ion-header').getByRole('button', { name: 'Close' }).click();
  await expectDividendTask(page, control);
});

test('a notification leads away from a deletion, and what became of that is told', async ({ page, phone, control }) => {
  const accounts = new AccountsScreen(page);
  const more = new MoreScreen(page);
  await logIn(page, '10000001');
  await more.open();
  await more.row('Accounts').click();
  const answer = phone.holdNextAnswer('bankAccounts/delete');
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await accounts.answer('Delete');
  await answer.isHeld;
  await tap(phone, '10000001');
  await expectDividendTask(page, control);
  answer.lose();
  await expect(accounts.alert).toContainText(noAnswer);
  expect(await control.calls('bankAccounts/delete')).toHaveLength(1);
});

test('a notification takes the question and the card about a deletion away, and nothing is deleted', async ({
  page,
  phone,
  control,
}) => {
  const accounts = new AccountsScreen(page);
  const accountsTask = '501';
  await logIn(page, '10000001');
  await tap(phone, '10000001', accountsTask);
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await expect(accounts.alert).toBeVisible();
  await tap(phone, '10000001', accountsTask);
  await expect(accounts.alert).toHaveCount(0);

  await control.challenge('bankAccounts/delete');
  await accounts.manage('Nordhafen Bank', 'Delete account');
  await accounts.answer('Delete');
  await expect(codeField(page)).toBeVisible();
  await tap(phone, '10000001');
  await expect(accounts.alert).toContainText('The action was not authorised, so it was not carried out.');
  await accounts.answer('OK');
  await expectDividendTask(page, control);
  expect(await control.calls('bankAccounts/delete')).toHaveLength(1);
});
