/*
 * Drives the login from the first page to the tabs against a server that the tests steer, and
 * checks both what is on screen and which requests were sent. A login takes two steps, the user id
 * and then the password, with a mobile request for each and boot/get after them; the counts in the
 * tests rest on that. Answers are held, lost or failed before the press that asks for them.
 * Opening the screen again within a test keeps what the app has stored, which is how remembered
 * accounts are checked.
 */
import type { Page } from '@playwright/test';
import { demoCode, demoPassword } from '../../participant-server/participants/people';
import { LoginScreen } from '../screens/login-screen';
import { pressBackButton } from '../support/back-button';
import { loseNextAnswer } from '../support/lost-answer';
import { recordOpenedWindows } from '../support/opened-windows';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

const anna = '10000001';
const beat = '10000002';

const login = (page: Page) => new LoginScreen(page);

test('the first login leads to the tabs, and the next start knows whose it is', async ({ page, control }) => {
  const screen = login(page);
  await screen.open();
  await screen.press('Continue');
  await expect(page.getByText('Error:')).toBeVisible();
  expect(await control.calls('mobile')).toEqual([]);

  // Blanks around the id and small letters are forgiven: the page shows the prefix in capitals,
  // while the requests below carry the eight digits alone.
  await screen.userId.fill(` uat${anna} `);
  await screen.userId.press('Enter');
  await expect(screen.shownUserId).toHaveValue(`UAT${anna}`);
  await expect(page.getByRole('button', { name: 'Show password' })).toBeVisible();
  await screen.password.fill(demoPassword);
  await screen.password.press('Enter');
  await screen.expectToBeIn();
  // The calls come in the order sent: the first checks the user id, the second brings the
  // password.
  const [verification, call] = await control.calls('mobile');
  expect(verification.body).toMatchObject({ isiwebuserid: anna, accessAppInstalled: false });
  expect(call.body).toMatchObject({ isiwebuserid: anna, isiwebpasswd: demoPassword, fpc: null });

  await screen.open();
  // Five of the eight digits are masked: 10000001 becomes •••••001, and the typed prefix stays.
  await expect(screen.shownUserId).toHaveValue('UAT•••••001');
  await expect(page.getByRole('button', { name: 'Back' })).toHaveCount(0);
  await screen.enterPassword();
  await screen.expectToBeIn();
});

test('a wrong password is refused with one alert, and the right one then opens the app', async ({ page }) => {
  const screen = login(page);
  await screen.open();
  await screen.logIn(anna, 'mistyped');
  await expect(screen.alert).toContainText('Details not recognised');
  await screen.answer('Try again');
  await screen.enterPassword();
  await screen.expectToBeIn();
});

test('the right password is answered by no complaint about the field that it was typed in', async ({ page }) => {
  const screen = login(page);
  await screen.open();
  await screen.enterUserId(anna);
  // A complaint that flashes up and goes would escape a check made afterwards, so an observer
  // notes the text of all messages at each change. The handle keeps the array alive in the page,
  // where the observer goes on filling it.
  const complaints = await page.locator('tlm-auth-password').evaluateHandle((element) => {
    const texts: string[] = [];
    const look = () => texts.push(...[...element.querySelectorAll('tlm-widget-message')].map((e) => e.textContent));
    new MutationObserver(look).observe(element, { childList: true, subtree: true });
    return texts;
  });
  // An empty password must draw a complaint first. It proves that the observer works, without
  // which the empty list at the end would say nothing.
  await screen.press('Log in');
  await expect.poll(() => complaints.evaluate((texts) => texts.length)).toBeGreaterThan(0);
  await screen.password.fill(demoPassword);
  await screen.password.blur();
  await expect(page.locator('tlm-auth-password tlm-widget-message')).toHaveCount(0);
  // Emptied in place, because the observer holds on to this very array.
  await complaints.evaluate((texts) => texts.splice(0));
  await screen.press('Log in');
  await screen.expectToBeIn();
  expect(await complaints.jsonValue()).toEqual([]);
});

test('a login goes on without what it asks besides', async ({ page }) => {
  // Before the page opens, so that its timers run on the clock that is wound forward below.
  await page.clock.install();
  const screen = login(page);
  await loseNextAnswer(page, /upcheck/, 'silence');
  await screen.open();
  const check = page.waitForRequest(/upcheck/);
  await screen.enterUserId(anna);
  // Only once the request is out can the ten seconds count against the wait for its answer.
  await check;
  await page.clock.fastForward(10_000);
  await screen.enterPassword();
  await screen.expectToBeIn();
  await expect(screen.alert).toHaveCount(0);
});

test('a second press on the keyboard’s Enter does not log in twice', async ({ page, control }) => {
  const screen = login(page);
  await screen.open();
  await screen.enterUserId(anna);
  await screen.password.fill('Harvest-2024');
  const release = await control.hold('mobile');
  await screen.password.press('Enter');
  await expect(page.locator('tlm-auth-password tlm-button.loading')).toBeVisible();
  await screen.password.press('Enter');
  await release();
  await screen.expectToBeIn();
  // One for the user id and one for the password. A second login would make it three.
  expect(await control.calls('mobile')).toHaveLength(2);
  expect(await control.calls('boot/get')).toHaveLength(1);
});

test('whoever goes back can give the same user id again', async ({ page }) => {
  const screen = login(page);
  await screen.open();
  await screen.enterUserId(anna);
  await screen.password.fill('half of it');
  await screen.press('Back');
  await expect(screen.userId).toHaveValue(anna);
  await screen.press('Continue');
  await expect(screen.password).toHaveValue('');
  await screen.enterPassword();
  await screen.expectToBeIn();
});

test('several people share a phone', async ({ page, control }) => {
  test.slow();
  const screen = login(page);
  const sheet = page.locator('tlm-switch-user');
  const account = (end: string) => sheet.getByRole('button', { name: `•••••${end}` });
  await screen.open();
  await screen.logIn(anna);
  await screen.expectToBeIn();

  await screen.open();
  await screen.password.fill('not for Beat');
  await screen.press('Switch user');
  await sheet.getByRole('button', { name: 'Add account' }).click();
  await expect(sheet).toHaveCount(0);
  await screen.logIn(beat);
  await screen.expectToBeIn();

  await screen.open();
  // Beat logged in last, so the login starts with him, and in German.
  await expect(screen.shownUserId).toHaveValue('•••••002');
  await screen.press('Benutzer wechseln');
  await expect(sheet.locator('li').first()).toContainText('•••••002');
  await account('001').click();
  await expect(sheet).toHaveCount(0);
  await expect(screen.shownUserId).toHaveValue('•••••001');
  await expect(screen.password).toHaveValue('');

  // The session belongs to Anna: nobody else can be chosen once the login runs.
  const release = await control.hold('mobile');
  await screen.password.fill(demoPassword);
  await screen.press('Log in');
  // Checked for presence only: an inert outlet takes neither clicks nor focus, so the chosen
  // account can't change under the running login.
  await expect(page.locator('ion-app > ion-router-outlet')).toHaveAttribute('inert');
  await expect(page).toHaveURL(/password$/);
  await release();
  await screen.expectToBeIn();
  await screen.open();
  await expect(screen.shownUserId).toHaveValue('•••••001');

  await screen.press('Switch user');
  // A trial click waits until the row stands still and can be hit, but presses nothing. Measured
  // while the sheet still slides in, the box would be wrong for the mouse.
  await account('002').click({ trial: true });
  const row = await account('002').boundingBox();
  await page.mouse.move(row!.x + 300, row!.y + 20);
  await page.mouse.down();
  // A swipe of 200 pixels to the left, in ten moves so that it is seen as a drag and not as a
  // jump. It uncovers the option that removes the account.
  await page.mouse.move(row!.x + 100, row!.y + 20, { steps: 10 });
  await page.mouse.up();
  await sheet.locator('ion-item-option').filter({ visible: true }).click();
  await expect(sheet.locator('li')).toHaveCount(1);
  await page.reload();
  await expect(screen.shownUserId).toHaveValue('•••••001');

  const releaseSecond = await control.hold('mobile');
  await screen.enterPassword();
  await expect(page.locator('tlm-button.loading')).toBeVisible();
  // The key goes to the button by focus, a way in that a layer over the page would not close. The
  // 700 milliseconds that follow give a sheet time to appear, or its absence would prove nothing.
  await page.getByRole('button', { name: 'Switch user' }).press('Enter');
  await letTimePass(page, 700);
  await expect(sheet).toHaveCount(0);
  await releaseSecond();
  await screen.expectToBeIn();
});

test('an account that is remembered no longer leaves the login to others', async ({ page }) => {
  const screen = login(page);
  const sheet = page.locator('tlm-switch-user');
  const addAccount = async () => {
    await screen.press('Switch user');
    await sheet.getByRole('button', { name: 'Add account' }).click();
    await expect(screen.userId).toHaveValue('');
  };
  // The id comes from the address here, not from an earlier login, and must still leave an empty
  // field when another account is added.
  await screen.open(`/?source=push-notification&userId=${anna}`);
  await expect(screen.shownUserId).toHaveValue('•••••001');
  await addAccount();

  await screen.logIn(anna);
  await screen.expectToBeIn();
  await screen.open();
  await screen.press('Switch user');
  // Sent straight to the element, as the option lies hidden until the row is swiped.
  await sheet.locator('ion-item-option').dispatchEvent('click');
  await expect(sheet.locator('li')).toHaveCount(0);
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toHaveCount(0);
  await screen.press('Forgot password?');
  await page.locator('tlm-auth-user-identification').getByRole('button', { name: 'Back' }).click();
  await expect(page.locator('tlm-auth-user-identification')).toHaveCount(0);
  await addAccount();
  // Spreading turns the storage into a plain object, so that one text holds all keys and values,
  // whichever of them the id might linger in.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage }))).not.toContain(anna);
});

test('who is in China accepts the privacy policy first', async ({ page, control }) => {
  const screen = login(page);
  const inChina = () => control.answer('geoip/resolveIP', { countryCode: 'cn', countryName: null });
  await inChina();
  await screen.open();
  await screen.press('Do not accept');
  await expect(screen.alert).toContainText('Privacy notice not accepted');
  await screen.answer('OK');
  await screen.press('Accept');
  await expect(screen.userId).toBeVisible();

  // Set again, so that the question stays away because it was accepted and not because the phone
  // seems to be elsewhere.
  await inChina();
  await screen.open();
  await expect(screen.userId).toBeVisible();
});

test('the login moves on to the data centre that serves the participant', async ({ page }) => {
  const posts: string[] = [];
  page.on('request', (request) => request.method() === 'POST' && posts.push(new URL(request.url()).pathname));
  const screen = login(page);
  await screen.open();
  await screen.logIn('10000012');
  await screen.expectToBeIn();
  // The first request goes to the common path. The app then moves to the path with emea, where it
  // sends one mobile request more than a usual login has, and boot/get goes there as well.
  expect(posts.slice(0, 4)).toEqual([
    '/TalvorPlusParticipant2/mobile/',
    '/emea.TalvorPlusParticipant2/mobile/',
    '/emea.TalvorPlusParticipant2/mobile/',
    '/emea.TalvorPlusParticipant2/services/boot/get',
  ]);
});

test('an outage that begins while somebody logs in closes the login', async ({ page, control }) => {
  const screen = login(page);
  const texts = { header: 'h', title: 't', text: 'x' };
  // Counts from the clock of the test runner, which the clock installed in the page does not
  // touch. The message begins at minute 30 and the page is put at minute 31, so it is valid by one
  // minute when the user id is sent.
  const inMinutes = (minutes: number) => new Date(Date.now() + minutes * 60_000);
  const validFrom = inMinutes(30).toISOString();
  const entry = { id: 1, revision: 1, severity: 'CRITICAL', validFrom, parameters: [], ...texts };
  // The entry carries keys, not texts: its title 't' is looked up here, and gives the heading
  // expected below.
  const translations = { h: {}, t: { 'en-GB': 'Closed for a moment' }, x: {} };
  await control.loginMessages({ entries: [entry], translations });
  await page.clock.install();
  await screen.open();
  await screen.userId.fill(anna);
  await page.clock.setSystemTime(inMinutes(31));
  await control.fail('mobile');
  await screen.press('Continue');
  await expect(page.getByRole('heading', { name: 'Closed for a moment' })).toBeVisible();
  await expect(screen.alert).toHaveCount(0);

  await control.loginMessages({ entries: [], translations: {} });
  await page.reload();
  await expect(screen.userId).toBeVisible();
});

test('an outage of the own data centre is found once the user is known', async ({ page }) => {
  const screen = login(page);
  await screen.open();
  await screen.enterUserId('10000010');
  await expect(page.getByRole('heading', { name: 'We are working on the platform' })).toBeVisible();
  const danger = 'rgb(208, 0, 0)';
  await expect(page.locator('tlm-notification-content tlm-message tlm-icon')).toHaveCSS('color', danger);
});

test.describe('on a French phone', () => {
  test.use({ locale: 'fr-FR' });

  test('an outage is told in French', async ({ page }) => {
    const screen = login(page);
    await screen.open();
    await screen.userId.fill('10000010');
    await screen.userId.press('Enter');
    await expect(page.getByRole('heading', { name: 'Nous travaillons sur la plateforme' })).toBeVisible();
    await expect(page.getByText(/à partir du \d+ .+ \d{4}/)).toBeVisible();
  });
});

test.describe('on a phone that speaks none of the company’s languages', () => {
  test.use({ locale: 'ja-JP' });

  test('the company’s language is asked once', async ({ page }) => {
    const screen = login(page);
    await screen.open();
    await screen.logIn(anna);
    await page.getByRole('radio', { name: 'Deutsch' }).click();
    await screen.press('Set language');
    await screen.expectToBeIn();

    await screen.open();
    await screen.password.fill(demoPassword);
    await screen.press('Anmelden');
    await screen.expectToBeIn();
  });
});

test('a forgotten password that comes back to mind still opens the app', async ({ page, control }) => {
  const screen = login(page);
  await screen.open();
  await screen.enterUserId('10000005');
  await screen.press('Forgot password?');
  await expect(page.getByRole('heading', { name: 'Reset your password' })).toBeVisible();
  await page.locator('tlm-auth-user-identification').getByRole('button', { name: 'Back' }).click();
  await screen.enterPassword();
  await screen.press('Trouble logging in?');
  await page.getByRole('option', { name: 'Log in with a code' }).click();
  await expect(page.getByText('You can request a text message in')).toBeVisible();
  await page.locator('app-security-code input').fill(demoCode);
  await screen.expectToBeIn();
  // The sign-in must not go on as the recovery that was broken off.
  expect(await control.calls('mobile/recoverPw')).toEqual([]);
});

test('an app that is too old leads to the store', async ({ page }) => {
  const openedWindows = await recordOpenedWindows(page);
  const screen = login(page);
  await screen.open();
  await screen.logIn('10000011');
  await screen.press('Update app');
  await expect.poll(openedWindows).toHaveLength(1);
});

test('a page that could not be loaded is told, and opens after a new start', async ({ page }) => {
  // The app's own first pages come while the login is on screen.
  for (const [userId, lastPage, seen] of [
    ['10000013', /\/auth\/password/, page.getByRole('heading', { name: 'App not available' })],
    [anna, /\/auth\/\w/, page.locator('ion-tab-bar')],
  ] as const) {
    const screen = login(page);
    // The address is looked at anew for each script: scripts pass until it matches and are cut off
    // from then on. For 10000013 that is at the password page, for Anna at any page under auth.
    await page.route('**/*.js', (route) => (lastPage.test(page.url()) ? route.abort() : route.continue()));
    await screen.open();
    await screen.logIn(userId);
    await expect(screen.alert).toContainText('Network error');
    await page.unroute('**/*.js');
    // Browsers may remember for as long as the page lives that a script could not be fetched.
    await page.evaluate(() => localStorage.clear());
    await screen.open();
    await screen.logIn(userId);
    await expect(seen).toBeVisible({ timeout: 15_000 });
    // The next round must start without a remembered account, as logIn begins with the user id.
    await page.evaluate(() => localStorage.clear());
  }
});

test('the back button of the phone steps back and ends a login that hangs', async ({ page, control }) => {
  const screen = login(page);
  await screen.open();
  await screen.enterUserId(anna);
  await expect(screen.password).toBeVisible();
  await pressBackButton(page);
  await expect(screen.userId).toHaveValue(anna);

  // The release is not kept, so this request stays unanswered until the back button gives it up.
  await control.hold('mobile');
  await screen.press('Continue');
  await expect(page.locator('tlm-button.loading')).toBeVisible();
  await pressBackButton(page);
  // Unlike the step back above, giving up a running login empties the field.
  await expect(screen.userId).toHaveValue('');
  await screen.logIn(anna);
  await screen.expectToBeIn();
});

test('nobody comes in without logging in', async ({ page }) => {
  await page.goto('/main/tabs/overview');
  await expect(login(page).userId).toBeVisible();
});
