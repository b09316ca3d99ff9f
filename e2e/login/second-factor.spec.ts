import { demoCode, expiredCode } from '../../participant-server/participants/people';
import { LoginScreen } from '../screens/login-screen';
import { holdNextAnswer } from '../support/held-answer';
import { holdNextOverlay } from '../support/held-overlay';
import { stepInHistory } from '../support/history';
import { expect, test } from '../support/test';

test('a code by text message opens the app after a wrong and an expired one', async ({ page, control }) => {
  const screen = new LoginScreen(page);
  const code = page.locator('app-security-code input');
  await screen.open();
  await screen.logIn('10000004');
  await expect(page.getByRole('heading', { name: '(+41) ••••••••••67' })).toBeVisible();
  await code.fill('999999');
  await expect(screen.alert).toContainText('The security code is wrong');
  await screen.answer('OK');
  await expect(code).toHaveValue('');
  await expect(code).toBeFocused();
  await code.fill(expiredCode);
  await expect(screen.alert).toContainText('has expired');
  await screen.answer('Send new code');
  await expect.poll(async () => (await control.calls('mobile/twoFactorChannel')).length).toBe(3);
  expect((await control.calls('mobile/twoFactorChannel')).at(-1)?.body).toMatchObject({ result: 'newcode' });
  await control.fail('mobile/twoFactorChannel', 'connection');
  await code.fill(demoCode);
  await screen.answer('OK');
  await expect(code).toHaveValue('');
  await code.fill(demoCode);
  await screen.expectToBeIn();
});

test('a call brings the code, too, until there were too many', async ({ page, control }) => {
  test.slow();
  await page.clock.install();
  const screen = new LoginScreen(page);
  await screen.open();
  await screen.logIn('10000004');
  for (const button of ['Call me with a code', 'Text me a code', 'Call me with a code']) {
    await expect(page.getByText('Haven’t received a code?')).toBeVisible();
    await page.clock.fastForward(31_000);
    await screen.press(button);
  }
  await expect(screen.alert).toContainText('too many codes');
  const requests = (await control.calls('mobile/twoFactorChannel')).map(({ body }) => body);
  expect(requests).toMatchObject([{ channel: 'VOICE' }, { channel: 'SMS' }, { channel: 'VOICE' }]);
  await screen.answer('OK');
  await expect(screen.userId).toHaveValue('');
});

test('a login that begins again has its code by text message, whatever was asked for before', async ({
  page,
  control,
}) => {
  await page.clock.install();
  const screen = new LoginScreen(page);
  const code = page.locator('app-security-code input');
  const codeRequests = async () => (await control.calls('mobile/twoFactorChannel')).map(({ body }) => body);
  await screen.open();
  await screen.logIn('10000004');
  await expect(page.getByText('Haven’t received a code?')).toBeVisible();
  await page.clock.fastForward(31_000);
  await screen.press('Call me with a code');
  await expect(page.getByRole('heading', { name: 'from our call' })).toBeVisible();
  await stepInHistory(page, -1);
  await screen.enterPassword();
  await expect(page.getByRole('heading', { name: 'by text message' })).toBeVisible();

  // The text message arrives after all, before anybody knows that there will be no call.
  await page.clock.fastForward(31_000);
  await control.answerLogin('mobile/twoFactorChannel', 'SMS_CODE_INPUT_REQUIRED', 'TOO_MANY_SMS_SENT');
  const call = await holdNextAnswer(page, /twoFactorChannel/, 'newcode');
  await screen.press('Call me with a code');
  await call.isHeld;
  await code.fill(demoCode);
  await screen.expectToBeIn();
  await call.release();
  await expect(screen.alert).toHaveCount(0);
  expect(await codeRequests()).toMatchObject([{ channel: 'VOICE' }, { channel: 'VOICE' }, { result: 'verify' }]);
});

test('without the authenticator app a code by text message opens the app', async ({ page }) => {
  const screen = new LoginScreen(page);
  await screen.open();
  await screen.logIn('10000005');
  await expect(page.getByRole('heading', { name: 'TalvorAccess not found' })).toBeVisible();
  await screen.press('Trouble logging in?');
  await page.getByRole('option', { name: 'Reset your account' }).click();
  await expect(page.getByRole('heading', { name: 'Request a password letter' })).toBeVisible();
  await screen.press('Back');
  await screen.press('Trouble logging in?');
  const sheet = await holdNextOverlay(page, 'ionModalWillDismiss');
  await page.getByRole('option', { name: 'Log in with a code by text message' }).click();
  await expect(page.getByText('You can request a text message in')).toBeVisible();
  // The first digits are typed while the sheet is still on its way out.
  const code = page.locator('app-security-code input');
  await sheet.untilHeld();
  await code.focus();
  await page.keyboard.type(demoCode.slice(0, 3));
  await expect(code).toHaveValue(demoCode.slice(0, 3));
  await sheet.release();
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await page.keyboard.type(demoCode.slice(3));
  await screen.expectToBeIn();
});
