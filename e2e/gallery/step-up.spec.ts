import { pressBackButton } from '../support/back-button';
import { expectNoBarriers } from '../support/barriers';
import { Finger } from '../support/finger';
import { StepUpScreen } from '../screens/step-up-screen';
import type { Control } from '../support/control';
import { holdNextAnswer } from '../support/held-answer';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';
import { watchVeil } from '../support/veil';
import type { Page } from '@playwright/test';
import { press } from '../screens/calls-screen';

test('a guarded call is confirmed by a text message, after a wrong code too', async ({
  page,
  control,
  takePicture,
}) => {
  const screen = new StepUpScreen(page, control);
  await screen.open();
  await screen.challenge();
  await expect(screen.card).toContainText('Enter the code we sent by text message to ••• 67.');
  await expect(screen.code).toBeFocused();
  await takePicture('step-up-code');
  await screen.enterCode('999999');
  await expect(screen.login.alert).toContainText('The security code is wrong.');
  await screen.login.answer('OK');
  await expect(screen.code).toHaveValue('');
  await expect(screen.code).toBeFocused();
  await expect(screen.section).toContainText('Last: waiting');
  await screen.enterCode();
  await screen.expectDone();
  const [, sign] = await control.calls('twoFaSigning/sign');
  expect(sign.body).toMatchObject({ $type: 'channel', channel: 'SMS', code: '012345' });
});

test('a participant without a text message is called', async ({ page, control, takePicture }) => {
  const screen = new StepUpScreen(page, control);
  await screen.open();
  await screen.challenge();
  await screen.card.getByRole('button', { name: 'Try another way' }).click();
  const list = page.locator('tlm-lookup-list');
  await expect(list).toContainText('Get a code by phone call to ••• 67');
  await takePicture('step-up-channels');
  await control.fail('twoFaSigning/code', 'connection');
  await list.getByRole('button', { name: 'Phone call' }).click();
  await screen.login.answer('OK');
  await screen.card.getByRole('button', { name: 'Try another way' }).click();
  await list.getByRole('button', { name: 'Phone call' }).click();
  await expect(screen.card).toContainText('Enter the code from our call to ••• 67.');
  const requests = async () => (await control.calls('twoFaSigning/code')).filter(({ status }) => status === 200);
  await expect.poll(requests).toHaveLength(1);
  expect((await requests())[0].body).toMatchObject({ channel: 'VOICE', phoneNumber: '+41791234567' });
  await screen.enterCode();
  await screen.expectDone();
  expect((await control.calls('twoFaSigning/sign'))[0].body).toMatchObject({ channel: 'VOICE' });
});

test('a code runs out under the eyes of the participant, and a new one takes its place', async ({
  page,
  control,
  takePicture,
}) => {
  const screen = new StepUpScreen(page, control);
  await screen.open();
  await screen.challenge({ codeExpiryInMin: 0.25 });
  await screen.enterCode('0123');
  await expect(screen.card.getByRole('timer')).toBeVisible();
  await takePicture('step-up-last-seconds');
  const getNewCode = screen.card.getByRole('button', { name: 'Get a new code' });
  await expect(getNewCode).toBeFocused({ timeout: 12_000 });
  await expect(screen.card.getByRole('status')).toContainText('Your security code has expired.');
  await takePicture('step-up-expired');
  await getNewCode.press('Enter');
  await expect(screen.code).toBeFocused();
  await expect(screen.code).toHaveValue('');
  await expect(screen.card.getByRole('timer')).toBeHidden();
  await screen.enterCode();
  await screen.expectDone();
  expect(await control.calls('twoFaSigning/code')).toHaveLength(1);
});

test.describe('who closes the card', () => {
  test('by its button is told that nothing was done', async ({ page, control, takePicture }) => {
    const screen = new StepUpScreen(page, control);
    await screen.open();
    await screen.challenge();
    await screen.card.getByRole('button', { name: 'Close' }).click();
    await expect(screen.refusal).toBeVisible();
    await takePicture('step-up-refused');
    await screen.expectNothingDone();
  });

  test('by a swipe or the phone’s back button is told so too', async ({ page, control }) => {
    const screen = new StepUpScreen(page, control);
    await screen.open();
    await screen.challenge();
    const finger = await Finger.over(page);
    // A card that is still on its way up takes no swipe.
    await expect(async () => {
      await finger.press(195, 90);
      for (let y = 90; y < 800; y += 70) {
        await finger.moveTo(195, y);
      }
      await finger.lift();
      await expect(screen.card).toHaveCount(0, { timeout: 2000 });
    }).toPass();
    await screen.expectNothingDone();
    await screen.challenge();
    await pressBackButton(page);
    await screen.expectNothingDone();
  });

  test('by another guarded call is told so of the first one', async ({ page, control }) => {
    const screen = new StepUpScreen(page, control);
    await screen.open();
    await screen.challenge();
    await screen.enterCode('01234');
    await control.challenge(StepUpScreen.service, { channels: ['VOICE'] });
    await page.getByRole('button', { name: 'Save', exact: true, includeHidden: true }).dispatchEvent('click');
    await expect(screen.card).toContainText('Enter the code from our call');
    await expect(screen.card).toHaveCount(1);
    await expect(screen.code).toHaveValue('');
    await expect(screen.section).toContainText('Last: failed with 0');
    await expect(screen.login.alert).toContainText('The action was not authorised');
    await screen.login.answer('OK');
    await screen.enterCode();
    await expect(screen.section).toContainText('Last: answered');
    await expect(screen.card).toHaveCount(0);
    expect(await control.calls('twoFaSigning/sign')).toHaveLength(1);
  });

  test('by nothing keeps it for a call that is challenged during a check', async ({ page, control }) => {
    const screen = new StepUpScreen(page, control);
    await screen.open();
    await screen.challenge();
    const release = await control.hold('twoFaSigning/sign');
    await screen.enterCode();
    await control.challenge(StepUpScreen.service, { channels: ['VOICE'] });
    await page.getByRole('button', { name: 'Save', exact: true, includeHidden: true }).dispatchEvent('click');
    await expect(screen.card).toContainText('Enter the code from our call');
    await release();
    await expect(screen.section).toContainText('Last: answered');
    await screen.enterCode();
    await expect(screen.card).toHaveCount(0);
    await expect(screen.section).toContainText('Last: answered');
    await expect(screen.refusal).toHaveCount(0);
    expect(await control.calls('twoFaSigning/sign')).toHaveLength(2);
  });

  test('while the code is being checked still gets what the check brings', async ({ page, control }) => {
    const screen = new StepUpScreen(page, control);
    await screen.open();
    await screen.challenge();
    const release = await control.hold('twoFaSigning/sign');
    await screen.enterCode();
    await screen.card.getByRole('button', { name: 'Close' }).dispatchEvent('click');
    await expect(screen.card).toHaveCount(0);
    await expect(screen.section).toContainText('Last: waiting');
    // Nobody sends again or leaves what is being carried out.
    await expect(page.locator('ion-app')).toHaveClass(/in-transit/);
    await release();
    await screen.expectDone();
    await expect(page.locator('ion-app')).not.toHaveClass(/in-transit/);
    await expect(screen.refusal).toHaveCount(0);
  });
});

test.describe('in the authenticator app', () => {
  const openWithApp = async (page: Page, control: Control, does: string | null): Promise<StepUpScreen> => {
    if (does) {
      await page.addInitScript((does) => localStorage.setItem('simulated-authenticator-app', does), does);
    }
    const screen = new StepUpScreen(page, control);
    await screen.open();
    return screen;
  };
  const withApp = async (page: Page, control: Control, does: string | null): Promise<StepUpScreen> => {
    const screen = await openWithApp(page, control, does);
    await screen.challenge({ channels: ['ACCESS_APP', 'SMS'] });
    return screen;
  };

  test('a guarded call is confirmed', async ({ page, control }) => {
    const screen = await withApp(page, control, 'approves');
    await screen.expectDone();
    const [sign] = await control.calls('twoFaSigning/sign');
    expect(sign.body).toEqual({ $type: 'channel', channel: 'ACCESS_APP' });
  });

  test('it can be refused, and confirmed at the next try', async ({ page, control, takePicture }) => {
    const screen = await withApp(page, control, 'refuses');
    await expect.poll(() => control.calls('nevisfido/status')).toHaveLength(1);
    await letTimePass(page, 1500);
    expect(await control.calls('nevisfido/status')).toHaveLength(1);
    await expect(screen.section).toContainText('Last: waiting');
    await takePicture('step-up-app');
    await page.evaluate(() => localStorage.setItem('simulated-authenticator-app', 'approves'));
    await screen.card.getByRole('button', { name: 'Open TalvorAccess' }).click();
    await screen.expectDone();
  });

  test('it can be ignored for a text message', async ({ page, control }) => {
    const screen = await withApp(page, control, 'ignores');
    const polls = () => control.calls('nevisfido/status').then((calls) => calls.length);
    await expect.poll(polls).toBeGreaterThan(1);
    await screen.card.getByRole('button', { name: 'Try another way' }).click();
    await page.getByRole('button', { name: 'Text message' }).click();
    await expect(screen.code).toBeFocused();
    const polled = await polls();
    await screen.enterCode();
    await screen.expectDone();
    expect(await polls()).toBe(polled);
  });

  test('an alert that was there before the card lies over it', async ({ page, control }) => {
    const screen = await openWithApp(page, control, 'approves');
    let letCardCome = () => undefined as void;
    const mayCome = new Promise<void>((resolve) => (letCardCome = resolve));
    await page.route('**/*.js', async (route) => {
      const response = await route.fetch();
      await ((await response.text()).includes('tlm-two-fa-modal') ? mayCome : undefined);
      await route.fulfill({ response });
    });
    await control.block('twoFaSigning/code', 'ACTION_BLOCKED', 'No codes today.');
    await control.challenge(StepUpScreen.service, { channels: ['ACCESS_APP', 'SMS'] });
    await press(page, 'Save');
    await expect(screen.login.alert).toContainText('No codes today.');
    letCardCome();
    await expect(screen.card).toBeVisible();
    await screen.login.answer('OK');
    await screen.card.getByRole('button', { name: 'Open TalvorAccess' }).click();
    await screen.expectDone();
  });

  test('a card that was closed opens the app no more', async ({ page, control }) => {
    const screen = await openWithApp(page, control, 'approves');
    const link = await holdNextAnswer(page, /twoFaSigning\/code/);
    await screen.challenge({ channels: ['ACCESS_APP', 'SMS'] });
    await link.isHeld;
    const veil = await watchVeil(page);
    await screen.card.getByRole('button', { name: 'Close' }).click();
    await expect(screen.card).toHaveCount(0);
    await link.release();
    await screen.expectNothingDone();
    expect(await veil.jsonValue()).toEqual({ changes: 0 });
  });

  test('it can’t without the app, which the card offers to install', async ({ page, control, takePicture }) => {
    const screen = await withApp(page, control, null);
    await expect(screen.card.getByRole('button', { name: 'Install TalvorAccess' })).toBeVisible();
    await expect(screen.card.getByRole('button', { name: 'Report a security concern' })).toHaveCount(0);
    await takePicture('step-up-install');
  });

  test('a participant with several phones says once which one this is', async ({ page, control, takePicture }) => {
    const phones = [
      { id: 'a', name: 'Pixel 8 2025-02-01 09:10 +01:00' },
      { id: 'b', name: 'Old phone 2019-03-04' },
    ];
    const twoFa = { activeChannels: ['ACCESS_APP' as const], pendingSetupChannels: {}, phones };
    await control.change('10000001', { twoFa });
    const screen = await withApp(page, control, 'ignores');
    const list = page.locator('tlm-lookup-list');
    await expect(list).toContainText('Linked on 2025-02-01 09:10 +01:00');
    await takePicture('step-up-phones');
    await page.keyboard.press('Escape');
    await expect(list).toHaveCount(0);
    await screen.card.getByRole('button', { name: 'Open TalvorAccess' }).click();
    await list.getByRole('option', { name: 'Pixel 8' }).click();
    for (const way of ['Text message', 'TalvorAccess']) {
      await screen.card.getByRole('button', { name: 'Try another way' }).click();
      await page.evaluate(() => localStorage.setItem('simulated-authenticator-app', 'approves'));
      await list.getByRole('button', { name: way }).click();
    }
    await screen.expectDone();
    await control.challenge(StepUpScreen.service);
    await press(page, 'Save');
    await expect.poll(() => control.calls('twoFaSigning/sign')).toHaveLength(2);
    await expect(screen.section).toContainText('Last: answered');
    const targets = (await control.calls('twoFaSigning/code')).map(({ body }) => JSON.stringify(body).includes('"a"'));
    expect(targets).toEqual([false, true, false, true, true]);
  });
});

test('who can’t be reached resets the account by a letter and can only log in again', async ({
  page,
  control,
  takePicture,
}) => {
  const screen = new StepUpScreen(page, control);
  await screen.open();
  await screen.challenge({ channels: ['SMS'] });
  await expect(screen.card.getByRole('button', { name: 'Try another way' })).toHaveCount(0);
  await screen.card.getByRole('button', { name: 'I cannot receive a code' }).click();
  const reset = page.locator('tlm-two-fa-reset-account');
  await reset.getByRole('button', { name: 'Send password letter' }).click();
  await screen.login.answer('Cancel');
  expect(await control.calls('authentication/passwordLetter')).toEqual([]);
  await takePicture('step-up-reset');
  await reset.getByRole('button', { name: 'Send password letter' }).click();
  await control.refuse('authentication/passwordLetter', { text: 'We have no address of yours.' });
  await screen.login.answer('Block account');
  await expect(reset.getByText('We have no address of yours.')).toBeVisible();
  await reset.getByRole('button', { name: 'Send password letter' }).click();
  await screen.login.answer('Block account');
  await expect(reset.getByRole('heading', { name: 'Your access has been reset' })).toBeVisible();
  await takePicture('step-up-reset-done');
  await page.keyboard.press('Escape');
  await pressBackButton(page);
  await expect(reset.getByRole('button', { name: 'Close' })).toHaveCount(0);
  await press(page, 'Return to login');
  await expect(screen.login.shownUserId).toBeVisible();
  const letters = await control.calls('authentication/passwordLetter');
  expect(letters.map(({ status }) => status)).toEqual([400, 200]);
});

const refusals: [errorCode: string, service: string, button: string, end: (screen: StepUpScreen) => Promise<void>][] = [
  ['ACTION_BLOCKED', 'twoFaSigning/sign', 'OK', (screen) => expect(screen.code).toBeFocused()],
  ['ACTIVITY_BLOCKED', 'twoFaSigning/sign', 'OK', (screen) => expect(screen.code).toBeFocused()],
  ['ACTION_BLOCKED', 'twoFaSigning/code', 'OK', (screen) => screen.expectNothingDone()],
  ['INVALID_REQUEST', 'twoFaSigning/code', 'OK', ({ card }) => expect(card).toContainText('Get a new code')],
  ['SESSION_KILLED', 'twoFaSigning/sign', 'Return to login', (s) => expect(s.login.shownUserId).toBeVisible()],
];
for (const [errorCode, service, button, end] of refusals) {
  test(`${errorCode} of ${service} is told once and leaves a way on`, async ({ page, control }) => {
    const screen = new StepUpScreen(page, control);
    await screen.open();
    await screen.challenge({ codeExpiryInMin: service.endsWith('code') ? 0.02 : 5 });
    await control.block(service, errorCode, 'Too often.');
    if (service.endsWith('code')) {
      await screen.card.getByRole('button', { name: 'Get a new code' }).click();
    } else {
      await screen.enterCode();
    }
    await expect(screen.login.alert).toContainText('Too often.');
    await screen.login.answer(button);
    await end(screen);
  });
}

test('what the call itself refuses after the right code shows on its page', async ({ page, control }) => {
  const screen = new StepUpScreen(page, control);
  await screen.open();
  await screen.challenge();
  await control.refuse('twoFaSigning/sign', { text: 'Choose another one.', field: 'currency' });
  await screen.enterCode();
  await expect(screen.card).toHaveCount(0);
  await expect(screen.section).toContainText('Last: failed with 400');
  await expect(screen.section.locator('tlm-inline-field-error')).toContainText('Choose another one.');
  await expect(screen.login.alert).toHaveCount(0);
});

test('the card serves keyboards and screen readers, and no code is kept anywhere', async ({ page, control }) => {
  const logs: string[] = [];
  page.on('console', async (message) => {
    const values = await Promise.all(message.args().map((arg) => arg.jsonValue().catch(() => '')));
    logs.push(message.text() + JSON.stringify(values));
  });
  const screen = new StepUpScreen(page, control);
  await screen.open();
  await control.challenge(StepUpScreen.service);
  await page.getByRole('button', { name: 'Save', exact: true }).press('Enter');
  await expect(page.getByRole('dialog', { name: 'Confirm it’s you' })).toBeVisible();
  await expect(screen.code).toBeFocused();
  await expectNoBarriers(page, { include: ['ion-modal'] });
  await page.keyboard.press('Tab');
  await expect(screen.card.getByRole('button', { name: 'Try another way' })).toBeFocused();
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.type('012345');
  await screen.expectDone();

  await page.evaluate(() => window.dispatchEvent(new Event('pagehide')));
  const [sign] = await control.calls('twoFaSigning/sign');
  expect(JSON.stringify(sign.body)).toContain('012345');
  const others = (await control.calls()).filter((call) => call !== sign && call.controller !== 'twoFaSigning');
  expect(JSON.stringify(others)).not.toContain('012345');
  expect(logs.join()).not.toContain('012345');
});
