import type { Page } from '@playwright/test';
import { demoCode } from '../../participant-server/participants/people';
import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import { PasswordRecoveryScreen } from '../screens/password-recovery-screen';
import type { Control } from '../support/control';
import { holdNextAnswer } from '../support/held-answer';
import { stepInHistory } from '../support/history';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';
import { watchVeil } from '../support/veil';

const anna = '10000001';
const nora = '10000014';
const elin = '10000005';
const loginCall = /mobile\/\?login/;

const setEntry = (page: Page, name: string, value: string) =>
  page.evaluate(([name, value]) => localStorage.setItem(name, value), [name, value]);
const callsWith = async (control: Control, member: string) =>
  (await control.calls('mobile')).filter(({ body }) => (body as Record<string, unknown> | null)?.[member]);

/** A phone with a sensor that knows these accounts, the first of them as the last one used. */
async function openWithAccounts(page: Page, ...userIds: string[]): Promise<LoginScreen> {
  const screen = new LoginScreen(page);
  await screen.open();
  await page.evaluate((userIds) => {
    const accounts = userIds.map((userId, index) => ({
      userId,
      companyName: 'Brenholt AG',
      biometricEnabled: 'enabled',
      lastUsed: new Date(2025, 0, 20 - index),
    }));
    localStorage.setItem('tlm3-user-accounts', JSON.stringify({ accounts }));
    localStorage.setItem('simulated-biometric-sensor', 'face');
    // No prompt opens unasked.
    localStorage.setItem('simulated-integrity-objection', 'yes');
    userIds.forEach((userId) => localStorage.setItem(`simulated-biometric-secret:${userId}`, `recognised-${userId}`));
  }, userIds);
  await screen.open();
  return screen;
}

async function switchTo(screen: LoginScreen, userId: string): Promise<void> {
  const sheet = screen.page.locator('tlm-switch-user');
  await screen.press('Switch user');
  await sheet.getByText(`•••••${userId.slice(-3)}`).click();
  await expect(sheet).toHaveCount(0);
  await expect(screen.shownUserId).toHaveValue(`•••••${userId.slice(-3)}`);
}

async function expectToBeInAs(screen: LoginScreen, name: string): Promise<void> {
  await screen.expectToBeIn();
  await new MoreScreen(screen.page).open();
  await expect(screen.page.locator('tlm-user-section')).toContainText(name);
}

test.describe('by face', () => {
  const face = (page: Page) => page.locator('tlm-auth-password .biometric');
  const holdPrompts = (page: Page) => setEntry(page, 'simulated-biometric-wait', 'yes');
  /** The sensor looks every 50 ms, and so before this timer. */
  const answerPrompts = (page: Page) =>
    page.evaluate(() => {
      localStorage.removeItem('simulated-biometric-wait');
      return new Promise((done) => setTimeout(done, 60));
    });

  test('a second tap before the prompt is up logs in once, and a lost answer leaves the face working', async ({
    page,
    control,
  }) => {
    const screen = await openWithAccounts(page, anna);
    await loseNextAnswer(page, loginCall);
    await face(page).click();
    await screen.answer('OK');
    await holdPrompts(page);
    await face(page).click();
    await face(page).click();
    await answerPrompts(page);
    await screen.expectToBeIn();
    expect(await callsWith(control, 'fpc')).toHaveLength(1);
    expect(await control.calls('boot/get')).toHaveLength(1);
  });

  test('a late prompt logs nobody in who has gone on to something else', async ({ page, control }) => {
    const screen = await openWithAccounts(page, anna, nora);
    await holdPrompts(page);
    await face(page).click();
    await switchTo(screen, nora);
    await answerPrompts(page);

    await holdPrompts(page);
    await face(page).click();
    await screen.press('Forgot password?');
    const identification = page.locator('tlm-auth-user-identification');
    await expect(identification).toBeVisible();
    await answerPrompts(page);
    await identification.getByRole('button', { name: 'Back' }).click();
    await expect(identification).toHaveCount(0);

    await holdPrompts(page);
    await face(page).click();
    const login = await holdNextAnswer(page, loginCall, 'mistyped');
    await screen.enterPassword('mistyped');
    await login.isHeld;
    await answerPrompts(page);
    await login.release();
    await screen.answer('Try again');
    await screen.enterPassword('mistyped');
    await screen.answer('Try again');
    expect(await callsWith(control, 'fpc')).toEqual([]);

    await face(page).click();
    await expectToBeInAs(screen, 'Nora');
  });

  test('an expired password is typed before a new one is chosen, and an empty one never sent for it', async ({
    page,
    control,
  }) => {
    await control.change(anna, { loginRoad: 'new-password' });
    await openWithAccounts(page, anna);
    const screen = new PasswordRecoveryScreen(page);
    await face(page).click();
    await expect(screen.alert).toContainText('Please log in with your password');
    await screen.answer('OK');
    await screen.enterPassword();
    await screen.choosePassword('Spring-2026');
    await screen.press('Skip');
    await screen.expectToBeIn();
    expect(await control.calls('mobile/changePw')).toHaveLength(1);
  });

  test('whoever comes by face and activates a phone types the expired password before a new one', async ({
    page,
    control,
  }) => {
    await control.change(anna, { loginRoad: 'new-password' });
    await openWithAccounts(page, anna);
    const screen = new PasswordRecoveryScreen(page);
    await page.route(loginCall, (route) =>
      route.request().postData()?.includes('recognised')
        ? route.fulfill({ json: { auth: [{ value: 'TWO_FA_PHONE_CANDIDATE_ACTIVATION_REQUIRED' }] } })
        : route.fallback(),
    );
    await control.answerLogin('mobile/recoverPw', 'NEEDS_NEW_PASSWORD');
    await face(page).click();
    await screen.press('Activate number');
    await screen.enterPassword();
    await screen.choosePassword('Spring-2026');
    await screen.press('Skip');
    await screen.expectToBeIn();
    expect(await control.calls('mobile/changePw')).toHaveLength(1);
  });

  test('the switch and the secret agree after a second tap before the prompt is up', async ({ page }) => {
    const screen = await openWithAccounts(page, anna);
    await face(page).click();
    await screen.expectToBeIn();
    const more = new MoreScreen(page);
    await more.open();
    await more.row('Security').click();
    const biometricLogin = page.locator('tlm-security').getByRole('switch');
    const keptSecret = () =>
      page.evaluate((userId) => localStorage.getItem(`simulated-biometric-secret:${userId}`), anna);
    await biometricLogin.click();
    await expect.poll(keptSecret).toBeNull();
    await holdPrompts(page);
    await biometricLogin.click();
    await biometricLogin.click();
    await answerPrompts(page);
    await expect.poll(keptSecret).not.toBeNull();
    await expect(biometricLogin).toBeChecked();
  });
});

test.describe('by the authenticator app', () => {
  const ownerInApp = (page: Page, answer: string) => setEntry(page, 'simulated-authenticator-app', answer);
  const expectToWait = async (page: Page, control: Control, statusCalls: number) => {
    await expect.poll(() => callsWith(control, 'fidoUafSessionId')).toHaveLength(statusCalls);
    await expect(page.locator('ion-app.in-transit')).toHaveCount(0);
  };

  async function openWithApp(page: Page, answer: string): Promise<LoginScreen> {
    const screen = await openWithAccounts(page, elin, nora);
    await ownerInApp(page, answer);
    await screen.open();
    return screen;
  }

  test('every answer may be lost, and the owner may refuse', async ({ page, control }) => {
    const screen = await openWithApp(page, 'refuses');
    await screen.enterPassword();
    await expectToWait(page, control, 1);
    await ownerInApp(page, 'approves');
    for (const call of [/dispatchTargetId/, /fidoUafSessionId/, /^\{("\$type":"\w*")?\}$/, /clientChannel/]) {
      let isLost = false;
      await page.route(/mobile\/\?login|boot\/get/, async (route) => {
        if (isLost || !call.test(route.request().postData() ?? '')) {
          return route.fallback();
        }
        isLost = true;
        await route.fetch();
        await route.abort('connectionreset');
      });
      await screen.press('Open TalvorAccess');
      await screen.answer('OK');
    }
    await screen.press('Open TalvorAccess');
    await expectToBeInAs(screen, 'Elin');
  });

  test('a late link does not open it over the page of the code', async ({ page }) => {
    const screen = await openWithApp(page, 'ignores');
    const link = await holdNextAnswer(page, loginCall, 'dispatchTargetId');
    await screen.enterPassword();
    await link.isHeld;
    await screen.press('Trouble logging in?');
    await page.getByRole('option', { name: 'Log in with a code by text message' }).click();
    const code = page.locator('app-security-code input');
    await expect(code).toBeVisible();
    const veil = await watchVeil(page);
    await link.release();
    await code.fill(demoCode);
    await screen.expectToBeIn();
    expect(await veil.jsonValue()).toEqual({ changes: 0 });
  });

  for (const button of ['Trouble logging in?', 'Start from the beginning']) {
    test(`what “${button}” has opened meanwhile does not follow into the session`, async ({ page }) => {
      const screen = await openWithApp(page, 'approves');
      const link = await holdNextAnswer(page, loginCall, 'dispatchTargetId');
      await screen.enterPassword();
      await link.isHeld;
      await screen.press(button);
      await expect(page.locator('ion-modal, ion-alert')).toBeVisible();
      await link.release();
      await screen.expectToBeIn();
      await expect(page.locator('ion-modal, ion-alert')).toHaveCount(0);
    });
  }

  test('the refusal of a request that a second tap has replaced ends no login', async ({ page, control }) => {
    const screen = await openWithApp(page, 'ignores');
    await screen.enterPassword();
    await expectToWait(page, control, 1);
    await control.answerLogin('mobile', 'NOT_AUTHENTICATED');
    const link = await holdNextAnswer(page, loginCall, 'dispatchTargetId');
    await screen.press('Open TalvorAccess');
    await link.isHeld;
    await screen.press('Open TalvorAccess');
    await expectToWait(page, control, 2);
    await link.release();
    await ownerInApp(page, 'approves');
    await screen.press('Open TalvorAccess');
    await screen.expectToBeIn();
    await expect(screen.alert).toHaveCount(0);
  });

  test('the browser’s back button leads to no other account while this one is let in', async ({ page }) => {
    const screen = await openWithApp(page, 'approves');
    const answers = [
      await holdNextAnswer(page, loginCall, 'fidoUafSessionId'),
      await holdNextAnswer(page, /boot\/get/),
    ];
    await screen.enterPassword();
    for (const answer of answers) {
      await answer.isHeld;
      await stepInHistory(page, -1);
      await expect(page).toHaveURL(/access-app$/);
      await expect(page.locator('ion-app.in-transit')).toHaveCount(1);
      await answer.release();
    }
    await expectToBeInAs(screen, 'Elin');
  });
});
