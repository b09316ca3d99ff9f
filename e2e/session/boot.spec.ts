import { LoginScreen } from '../screens/login-screen';
import { MoreScreen } from '../screens/more-screen';
import type { Control } from '../support/control';
import { expect, test } from '../support/test';

test('a session begins with the participant’s name, features, texts and formats', async ({ page, control }) => {
  await control.change('10000002', { capabilities: [{ name: 'PHS_SWITCH', value: 'None' }] });
  const more = new MoreScreen(page);
  const login = new LoginScreen(page);
  await login.open();
  await login.logIn('10000002');
  await login.expectToBeIn();

  const overview = page.locator('tlm-overview');
  await expect(overview).toContainText(/CHF \d{1,3}(’|')\d{3}\.\d\d/);
  await expect(more.tab('Übersicht')).toBeVisible();
  expect(await page.locator('body').innerText()).not.toMatch(/\b\w+\.(title|label|text|button)\.\w+/);
  await more.tab('Mehr').click();
  await expect(page.locator('tlm-user-section')).toContainText('Beat Frei');
  await expect(page.locator('tlm-user-section')).toContainText(/\d\d\.\d\d\.\d{4} 08:41/);
  await expect(page.locator('tlm-more')).not.toContainText('Planauszug');

  const [boot] = await control.calls('boot/get');
  expect(boot.body).toMatchObject({ clientChannel: 'MOBILE', clientVersion: 3, userSelectedLanguage: 'en-GB' });
  const [countries] = await control.calls('globalization/countries');
  expect(countries.query).toBe('de');
});

/** How the first call of a session may fail, and what the participant is told. */
const failures: [what: string, order: (control: Control) => Promise<unknown>, text: string][] = [
  [
    'refuses the participant',
    (control) => control.answer('boot/get', { message: 'Your plan has ended.' }, 403),
    'Your plan has ended.',
  ],
  ['wants a login', (control) => control.answer('boot/get', undefined, 401), 'You are not authorised to do this.'],
  ['does not exist', (control) => control.answer('boot/get', { message: 'No' }, 404), 'We could not find'],
  ['breaks', (control) => control.fail('boot/get'), 'The service is not available at the moment.'],
  ['loses the connection', (control) => control.fail('boot/get', 'connection'), 'Please check your internet'],
  ['takes too long', (control) => control.hold('boot/get'), 'We did not get an answer in time.'],
];

for (const [what, order, text] of failures) {
  test(`when the first call ${what}, the login says so and can be tried again`, async ({ page, control }) => {
    const addresses: string[] = [];
    page.on('request', (request) => {
      const [, path] = /\/TalvorPlusParticipant2\/(.*?)[?&]_cId/.exec(request.url()) ?? [];
      if (path && /boot|logout/.test(path)) {
        addresses.push(path);
      }
    });
    await page.clock.install();
    const login = new LoginScreen(page);
    await login.open();
    await order(control);
    await login.logIn('10000001');
    await expect.poll(() => addresses).toContain('services/boot/get?loadAllTranslations=Y');
    if (what === 'takes too long') {
      await page.clock.fastForward(59_000);
    }
    await expect(login.alert).toContainText(text);
    await login.answer('OK');

    await login.enterPassword();
    await login.expectToBeIn();
    const boot = 'services/boot/get?loadAllTranslations=Y';
    expect(addresses).toEqual([boot, 'mobile/?logout', boot]);
  });
}
