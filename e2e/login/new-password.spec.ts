/*
 * Leads participants through the ways to a new password: a forgotten one, the first login, an
 * expired one and a letter by post. The recovery runs through a fixed row of pages, from e-mail by
 * security question, one-time password and phone number to the new password, and the helpers stop
 * at a page from which tests begin. Much of the rest breaks a request at a chosen moment and then
 * asks the server what it has received or which password holds, because the page can't know
 * whether a lost answer means that the change was made.
 */
import type { Locator, Page } from '@playwright/test';
import { demoCode, demoPassword, letterPassword } from '../../participant-server/participants/people';
import { PasswordRecoveryScreen } from '../screens/password-recovery-screen';
import type { Control } from '../support/control';
import { pressBackButton } from '../support/back-button';
import { holdNextAnswer } from '../support/held-answer';
import { stepInHistory } from '../support/history';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';
import { toldByClient } from '../support/told-by-client';

const rosa = { userId: '10000020', email: 'rosa.blum@brenholt.test' };
const greta = { userId: '10000007', email: 'greta.lind@brenholt.test' };
const newPassword = 'Spring-2026';
const noAnswer = 'We did not get an answer in time.';

async function openForgottenPassword(page: Page, userId: string): Promise<PasswordRecoveryScreen> {
  const screen = new PasswordRecoveryScreen(page);
  await screen.open();
  await screen.enterUserId(userId);
  await screen.press('Forgot password?');
  await expect(screen.email).toBeVisible();
  return screen;
}

/** Everything that the client has told of itself, with all the secrets it has sent. */
async function expectNoSecretInReports(control: Control, ...secrets: string[]): Promise<void> {
  const text = await toldByClient(control);
  // A report that is empty or stops early would hold no secrets either. The last request of the
  // recovery must be in it before the search counts.
  expect(text).toContain('twoFactorChannel');
  // Comparing the list of finds, not a yes or no, lets a failure say which secret got out.
  expect(secrets.filter((secret) => text.includes(secret))).toEqual([]);
}

test('a forgotten password is replaced by e-mail, question, code and phone, and nothing secret is reported', async ({
  page,
  control,
}) => {
  test.slow();
  const screen = await openForgottenPassword(page, rosa.userId);
  await screen.email.fill('rosa.blum');
  await screen.email.blur();
  await expect(page.getByText('valid email address')).toBeVisible();
  await screen.identify(rosa.email.toUpperCase());
  await expect(page.getByText(rosa.email)).toBeVisible();

  await screen.answerQuestion('Bern');
  await screen.answer('OK');
  await screen.answerQuestion();

  await screen.enterOneTimePassword('999999');
  await expect(screen.alert).toContainText('Wrong one-time password');
  await screen.answer('OK');
  await screen.press('Send a new one-time password');
  await expect(page.getByText('We have sent you a new one-time password')).toBeVisible();
  await screen.enterOneTimePassword();

  await expect(page.getByText('+41 ••••••••••67')).toBeVisible();
  await screen.press('Activate number');

  await screen.newPassword.fill('Spring');
  const rule = (text: string) => page.locator('tlm-password-rules li', { hasText: text });
  // Six letters with a capital but no digit keep one of these two rules. The whole new password
  // then keeps all four.
  await expect(rule('One upper-case letter')).toHaveClass(/kept/);
  await expect(rule('One digit')).not.toHaveClass(/kept/);
  await screen.newPassword.fill(newPassword);
  await expect(page.locator('tlm-password-rules .kept')).toHaveCount(4);
  // The first six characters of the new password, so it may still become right: the page asks to
  // go on typing. The next try differs in the fourth letter, which no further typing can mend.
  await screen.confirmation.fill('Spring');
  await expect(page.getByText('Keep typing')).toBeVisible();
  await screen.confirmation.fill('Sprung');
  await expect(page.getByText('Passwords do not match')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log in', exact: true }).filter({ visible: true })).toBeDisabled();
  await screen.choosePassword(newPassword);
  await screen.expectToBeIn();

  // The report leaves when the app goes to the background or the session ends.
  await page.locator('ion-tab-button', { hasText: 'More' }).click();
  await screen.press('Log out');
  await expect(screen.shownUserId).toHaveValue('•••••020');
  await expect.poll(async () => (await control.calls('monitoring')).length).toBeGreaterThan(0);
  await expectNoSecretInReports(control, newPassword, demoCode, 'Basel', 'Bern');

  await screen.enterPassword(demoPassword);
  await screen.answer('Try again');
  await screen.enterPassword(newPassword);
  await screen.expectToBeIn();
});

test('the first login leads to a password', async ({ page }) => {
  const screen = new PasswordRecoveryScreen(page);
  await screen.open();
  await screen.enterUserId(greta.userId);
  await expect(page.getByRole('heading', { name: 'Welcome' })).toBeVisible();
  await screen.identify('somebody@else.test');
  await expect(screen.alert).toContainText('do not match our records');
  await screen.answer('OK');
  await screen.identify(greta.email);
  await screen.answerQuestion();
  await screen.enterOneTimePassword();
  // Skipping the phone number only raises a question, and its answer here is to activate the
  // number after all.
  await page.getByRole('button', { name: 'Skip' }).click();
  await screen.answer('Activate number');
  await screen.choosePassword(newPassword);
  await screen.expectToBeIn();
});

test('an old password is not tried where the platform knows of none', async ({ page, control }) => {
  const screen = new PasswordRecoveryScreen(page);
  // A login on the road 'in' makes the phone remember the account with the password page as its
  // start. Only then is the participant put back to a first login, so that an old password can be
  // entered at all.
  await control.change(greta.userId, { loginRoad: 'in' });
  await screen.open();
  await screen.logIn(greta.userId);
  await screen.expectToBeIn();
  await control.change(greta.userId, { loginRoad: 'first-time' });
  await screen.open();
  const before = (await control.calls('mobile')).length;
  await screen.enterPassword();
  await expect(page.getByRole('heading', { name: 'Welcome' })).toBeVisible();
  // Without the rules for phone numbers the participant still sees which phone it is about.
  await page.route('**/*.js', async (route) => {
    // Each script is fetched and read, and one with this word in it is cut off while the others
    // are passed on unchanged. Searching the text spares the test the script's name.
    const response = await route.fetch();
    await ((await response.text()).includes('NOT_A_NUMBER') ? route.abort() : route.fulfill({ response }));
  });
  await screen.identify(greta.email);
  await screen.answerQuestion();
  await screen.enterOneTimePassword();
  // Without those rules the country code isn't set apart: dots and the last two digits are left of
  // what is +41 ••••••••••67 elsewhere.
  await expect(page.getByText(/^•+67$/)).toBeVisible();
  await expect(screen.alert).toHaveCount(0);
  expect((await control.calls('mobile/')).length).toBe(before + 1);
  // Handlers may still be fetching when the test ends, and their errors must not fail it.
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});

test('an expired password is replaced while logging in, and a refused one asked for again', async ({
  page,
  control,
}) => {
  const screen = new PasswordRecoveryScreen(page);
  await screen.open();
  await screen.logIn('10000006');
  // The server says that it has taken a password, and then does not know it. The old one still leads here.
  await control.answer('mobile/changePw', {});
  await screen.choosePassword(newPassword);
  await screen.answer('Try again');
  await screen.press('Back');
  await expect(screen.password).toHaveValue('');
  await screen.enterPassword();
  // The password in force is offered as the new one, which the server refuses. Both fields must be
  // empty after that.
  await screen.choosePassword(demoPassword);
  await expect(screen.alert).toContainText('Password not accepted');
  await screen.answer('Try again');
  await expect(screen.newPassword).toHaveValue('');
  await expect(screen.confirmation).toHaveValue('');

  // Only the login after the change fails: the change must not be asked for twice.
  await control.fail('mobile/');
  await screen.choosePassword(newPassword);
  await expect(screen.alert).toContainText('not available');
  await screen.answer('OK');
  await screen.press('Log in');
  await screen.expectToBeIn();
  // One for the answer made up by the test, one refused, one accepted. The press on Log in after
  // the failed login adds none.
  expect(await control.calls('mobile/changePw')).toHaveLength(3);
});

/** Up to the page that asks for a new password in place of an expired one. */
async function openExpiredPassword(page: Page): Promise<PasswordRecoveryScreen> {
  const screen = new PasswordRecoveryScreen(page);
  await screen.open();
  await screen.logIn('10000006');
  await expect(screen.newPassword).toBeVisible();
  return screen;
}

test('a new password that was never set is never tried, and one whose answer was lost logs in at the next press', async ({
  page,
  control,
}) => {
  const screen = await openExpiredPassword(page);
  const logins = async () => (await control.calls('mobile/')).length;
  const before = await logins();
  // One more than lock an account.
  for (const failure of ['server', 'connection', 'server', 'server'] as const) {
    await control.fail('mobile/changePw', failure);
    await screen.choosePassword(newPassword);
    await expect(screen.alert).toContainText(noAnswer);
    await screen.answer('OK');
  }
  // Nor when the server says that it can't.
  await control.answerLogin('mobile/changePw', 'UNEXPECTED_ERROR');
  await screen.press('Log in');
  await expect(screen.alert).toContainText('Something went wrong');
  await screen.answer('OK');
  expect(await logins()).toBe(before);

  // Here the server did take the change. The first press ends in the alert, the second finds that
  // the new password is in force and logs in with it.
  await loseNextAnswer(page, /changePw/);
  await screen.press('Log in');
  await screen.answer('OK');
  await screen.press('Log in');
  await screen.expectToBeIn();
});

test('a new password that holds is not set again, whatever becomes of the login after it', async ({
  page,
  control,
}) => {
  const screen = await openExpiredPassword(page);
  // The request reaches the server and the password is set, but the page is told that a password
  // is required, so that it has to log in separately. That gives the loop below a login to break.
  await page.route(/changePw/, async (route) => {
    await route.fetch();
    await route.fulfill({ json: { auth: [{ name: 'result', value: 'PASSWORD_REQUIRED' }] } });
  });
  await screen.newPassword.fill(newPassword);
  await screen.confirmation.fill(newPassword);
  // Three presses break at boot/get twice and at the login once, the fourth goes through. The
  // single changePw at the end shows that each press took up the login and not the change.
  for (const [call, loss] of [
    [/boot\/get/, 'before'],
    [/boot\/get/, 'page'],
    [/mobile\/\?login/, 'page'],
  ] as const) {
    await loseNextAnswer(page, call, loss);
    await screen.press('Log in');
    await expect(screen.alert).toContainText(noAnswer);
    await screen.answer('OK');
  }
  await screen.press('Log in');
  await screen.expectToBeIn();
  expect(await control.calls('mobile/changePw')).toHaveLength(1);
});

test('nobody leaves a new password that is being set, not even by the phone’s back button', async ({ page }) => {
  const screen = await openExpiredPassword(page);
  const change = await holdNextAnswer(page, /changePw/);
  await screen.choosePassword(newPassword);
  // The steps back count only while the change is under way. Both ways are tried, the phone's
  // button and the browser's history, before the answer is let go.
  await change.isHeld;
  await pressBackButton(page);
  await stepInHistory(page, -1);
  await expect(page).toHaveURL(/set-password$/);
  await change.release();
  await screen.expectToBeIn();
});

/**
 * Per row: the name for the title, the participant, the request that sets the password, and the
 * way to the page for it. Both ways end on the same page, so that one test body serves them.
 */
const roadsToPassword: [string, string, RegExp, (page: Page) => Promise<PasswordRecoveryScreen>][] = [
  [
    'forgotten',
    rosa.userId,
    /twoFactorChannel/,
    async (page) => {
      const screen = await openForgottenPassword(page, rosa.userId);
      await screen.identify(rosa.email);
      await screen.answerQuestion();
      await screen.enterOneTimePassword();
      await screen.press('Activate number');
      return screen;
    },
  ],
  ['expired', '10000006', /changePw/, openExpiredPassword],
];
for (const [kind, userId, call, open] of roadsToPassword) {
  test(`after lost answers to a password that was ${kind}, the one typed last is the one that holds`, async ({
    page,
    control,
  }) => {
    const screen = await open(page);
    await expect(screen.newPassword).toBeVisible();
    // With logins cut off as well, the app can't find out by trying which of the passwords is in
    // force.
    await page.route(/mobile\/\?login/, (route) => route.abort('connectionreset'));
    for (const [password, loss] of [
      ['Winter-2026', 'after'],
      ['Autumn-2026', 'page'],
    ] as const) {
      await loseNextAnswer(page, call, loss);
      await screen.choosePassword(password);
      await expect(screen.alert).toContainText(noAnswer);
      await screen.answer('OK');
    }
    await page.unrouteAll();
    // The loss 'after' strikes when the server has already acted, 'page' before the request gets
    // there. So the first password is set and the second is not, though the page said the same of
    // both.
    expect((await control.participant(userId)).password).toBe('Winter-2026');

    // Good enough for the page, too easy to guess for the platform.
    await screen.choosePassword('Password-1');
    await expect(screen.alert).toContainText('Password not accepted');
    await screen.answer('Try again');
    await expect(screen.newPassword).toHaveValue('');
    await control.fail('boot/get', 'connection');
    await screen.choosePassword('Summer-2026');
    await screen.answer('OK');
    await screen.choosePassword(newPassword);
    await screen.expectToBeIn();
    expect((await control.participant(userId)).password).toBe(newPassword);
  });
}

test('a letter whose answer is lost is neither promised nor ordered again unasked', async ({
  page,
  control,
  takePicture,
}) => {
  const screen = new PasswordRecoveryScreen(page);
  const banner = page.locator('tlm-page-banner', { hasText: noAnswer });
  await screen.open();
  await screen.logIn('10000009');
  // Half an answer: the content type promises JSON, but the body breaks off and can't be parsed.
  // It is used once, and its request does not reach the server.
  await page.route(/forgotPw/, (route) => route.fulfill({ contentType: 'application/json', body: '{"auth":[{"na' }), {
    times: 1,
  });
  await screen.press('Send password letter');
  // Each round begins with the alert of the lost answer before it, shows that Cancel sends nothing
  // and keeps the banner, and then orders again. The last round loses nothing and learns from the
  // server that a letter was ordered already.
  for (const loss of ['page', 'after', undefined] as const) {
    await expect(screen.alert).toContainText(noAnswer);
    await screen.answer('OK');
    await expect(banner).toHaveCount(1);
    await screen.press('Send password letter');
    await screen.answer('Cancel');
    await expect(banner).toHaveCount(1);
    if (loss) {
      await loseNextAnswer(page, /forgotPw/, loss);
    } else {
      await takePicture('lost-letter');
    }
    await screen.press('Send password letter');
    await screen.alert.getByRole('button', { name: 'Try again' }).click();
    // Waits for the next alert by its OK button, or the round could go on with the question that
    // was just answered.
    await expect(screen.alert.getByRole('button', { name: 'OK' })).toBeVisible();
  }
  await expect(screen.alert).toContainText('You have already requested a password letter');
  await screen.answer('OK');
  await expect(banner).toHaveCount(0);
  // Four orders were made, but the half answer and 'page' stopped two of them short of the server.
  // 'after' and the last one got through.
  expect(await control.calls('mobile/forgotPw')).toHaveLength(2);
});

test('a letter is requested, and its password opens the account again', async ({ page }) => {
  const screen = new PasswordRecoveryScreen(page);
  await screen.open();
  await screen.logIn('10000009');
  await screen.press('Send password letter');
  await expect(page.getByRole('heading', { name: 'Your letter is on its way' })).toBeVisible();
  await screen.press('Return to login');
  // The password from the letter opens only the page for a new one.
  await screen.logIn('10000009', letterPassword);
  await screen.choosePassword(newPassword);
  await screen.expectToBeIn();
});

test('a letter that can’t be had is told, and the page stays', async ({ page }) => {
  const screen = new PasswordRecoveryScreen(page);
  for (const [userId, reason] of [
    ['10000021', 'You have already requested a password letter'],
    ['10000022', 'We could not request your password letter'],
  ]) {
    await screen.open();
    await screen.logIn(userId);
    await screen.press('Send password letter');
    await expect(screen.alert).toHaveCount(1);
    await expect(screen.alert).toContainText(reason);
    await screen.answer('OK');
    await screen.press('Start from the beginning');
    await screen.answer('Yes');
    await expect(screen.userId).toHaveValue('');
  }
});

test('who has no access to the mailbox blocks the account only after a question', async ({ page, control }) => {
  const screen = await openForgottenPassword(page, rosa.userId);
  await screen.identify(rosa.email);
  await screen.answerQuestion();
  await screen.press('Request password letter');
  await screen.press('Send password letter');
  await screen.answer('Cancel');
  // Cancel must send nothing, since the request blocks the account. Going back must also lead to
  // the one-time password page again.
  expect(await control.calls('mobile/requestPwdl')).toEqual([]);
  await screen.press('Back');
  await expect(screen.oneTimePassword).toBeVisible();
  await screen.press('Request password letter');
  await screen.press('Send password letter');
  await screen.answer('Block account');
  await expect(page.getByRole('heading', { name: 'Your letter is on its way' })).toBeVisible();
  expect(await control.calls('mobile/requestPwdl')).toHaveLength(1);
});

test('a question without an answer ends the login', async ({ page }) => {
  const screen = await openForgottenPassword(page, '10000023');
  await screen.identify('urs.egli@brenholt.test');
  await expect(screen.alert).toContainText('Contact us');
  await screen.answer('Return to login');
  await expect(screen.userId).toHaveValue('');

  await openForgottenPassword(page, rosa.userId);
  await screen.identify(rosa.email);
  // The third wrong answer ends the recovery, told by the button that changes from OK to Return to
  // login.
  for (const button of ['OK', 'OK', 'Return to login']) {
    await screen.answerQuestion('Bern');
    await screen.answer(button);
  }
  await expect(screen.userId).toHaveValue('');
});

test('every page can be left and reached again', async ({ page }) => {
  test.slow();
  const screen = await openForgottenPassword(page, rosa.userId);
  await page.locator('tlm-auth-user-identification').getByRole('button', { name: 'Back' }).click();
  await expect(screen.email).toHaveCount(0);
  await screen.press('Forgot password?');
  await expect(screen.email).toHaveValue('');
  await screen.identify(rosa.email);
  await expect(screen.answerToQuestion).toBeVisible();
  // From here on each page is left by a step back and its step done again, which must lead to the
  // same next page.
  await stepInHistory(page, -1);
  await screen.identify(rosa.email);
  await screen.answerQuestion();
  await expect(screen.oneTimePassword).toBeVisible();
  await stepInHistory(page, -1);
  await screen.answerQuestion();
  await screen.enterOneTimePassword();
  await expect(page.getByRole('heading', { name: 'Activate your phone number' })).toBeVisible();
  await stepInHistory(page, -1);
  await screen.enterOneTimePassword();
  await screen.press('Activate number');
  await expect(screen.newPassword).toBeVisible();
  await stepInHistory(page, -1);
  await screen.press('Activate number');
  await screen.choosePassword(newPassword);
  await screen.expectToBeIn();
});

test('every request may fail once', async ({ page, control }) => {
  test.slow();
  const screen = await openForgottenPassword(page, rosa.userId);
  const heading = (name: string) => page.getByRole('heading', { name });
  // The step is given as a function because it runs twice, once into the cut connection and once
  // through. The next page must appear after the second run, with the alert between them answered.
  const failOnce = async (service: string, step: () => Promise<void>, next: Locator) => {
    await control.fail(service, 'connection');
    await step();
    await expect(screen.alert).toHaveCount(1);
    await screen.answer('OK');
    await step();
    await expect(next).toBeVisible();
  };
  await control.answer('mobile/recoverPw', { auth: [{ name: 'question', value: 'QUESTION' }] });
  await screen.identify(rosa.email);
  await expect(screen.alert).toContainText('Something went wrong');
  await screen.answer('OK');
  await failOnce('mobile/recoverPw', () => screen.identify(rosa.email), screen.answerToQuestion);
  await failOnce('mobile/recoverPw', () => screen.answerQuestion(), screen.oneTimePassword);
  await failOnce('mobile/recoverPw', () => screen.enterOneTimePassword(), heading('Activate your phone number'));
  await failOnce('mobile/recoverPw', () => screen.press('Activate number'), screen.newPassword);
  await control.fail('mobile/twoFactorChannel', 'connection');
  await screen.choosePassword(newPassword);
  await screen.answer('OK');
  // Where only the answer is lost, the code is used up and the password opens the account already.
  await loseNextAnswer(page, /twoFactorChannel/);
  await screen.press('Log in');
  await screen.answer('OK');
  await screen.press('Log in');
  await screen.expectToBeIn();
});

test('a second press while the next page still loads sends nothing again', async ({ page, control }) => {
  test.slow();
  const screen = await openForgottenPassword(page, rosa.userId);
  const steps: [string, () => Promise<void>][] = [
    ['Continue', () => screen.identify(rosa.email)],
    ['Continue', () => screen.answerQuestion()],
    ['Continue', () => screen.enterOneTimePassword()],
    ['Activate number', () => screen.press('Activate number')],
  ];
  for (const [button, step] of steps) {
    const address = page.url();
    let load: () => void;
    const isLoaded = new Promise<void>((done) => (load = done));
    // Scripts wait at this gate until load is called, which keeps the old page on screen while the
    // next one loads. The promise runs its function at once, so load is set before it is needed.
    await page.route('**/*.js', (route) => isLoaded.then(() => route.fallback()));
    const script = page.waitForRequest('**/*.js');
    await step();
    await script;
    // Longer than a quick series of taps.
    await page.waitForTimeout(400);
    // The bare mouse presses at a point without asking whether the button is enabled or covered,
    // as a finger does. A click on the locator would wait until the button could be pressed.
    const { x, y, width, height } = (await screen.button(button).boundingBox())!;
    await page.mouse.click(x + width / 2, y + height / 2);
    load!();
    await page.waitForURL((url) => url.href !== address);
    await page.unroute('**/*.js');
  }
  await expect(screen.newPassword).toBeVisible();
  expect(await control.calls('mobile/recoverPw')).toHaveLength(steps.length);
});

test('an empty answer logs nobody in and leaves the page usable', async ({ page, control }) => {
  const screen = new PasswordRecoveryScreen(page);
  await screen.open();
  await control.answer('mobile', undefined);
  await screen.userId.fill('10000001');
  // The first press gets the empty answer and may show nothing at all, so the press is repeated
  // until the password page comes.
  await expect(async () => {
    await screen.press('Continue');
    await expect(screen.password).toBeVisible({ timeout: 2000 });
  }).toPass();
  await control.answer('mobile', undefined);
  await screen.password.fill(demoPassword);
  const sent = async () => (await control.calls('mobile')).length;
  // The user id took two requests, one answered with nothing and one properly. The login does the
  // same: the third request comes back empty, the fourth opens the app.
  for (const count of [3, 4]) {
    await expect(async () => {
      await screen.press('Log in');
      await expect.poll(sent, { timeout: 2000 }).toBe(count);
    }).toPass();
  }
  await screen.expectToBeIn();
  await expect(screen.alert).toHaveCount(0);
  expect(await control.calls('mobile')).toHaveLength(4);
});
