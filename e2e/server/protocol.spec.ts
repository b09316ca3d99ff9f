import { expect, test as base } from '../support/test';
import { Platform } from './platform';

const test = base.extend<{ platform: Platform }>({
  platform: async ({ context }, use) => use(new Platform(context.request)),
});

test.describe('what the server refuses', () => {
  test.use({ mustKeepProtocol: false });

  const save = 'services/preferences/save';
  const language = { $type: 'EntityIdentifier', id: 'de' };

  test('calls that break the protocol', async ({ platform }) => {
    await platform.boot('10000001');
    const refusals = [
      await platform.get('services/preferences/list', { 'TALVOR-CSRF2-TOKEN-PARTICIPANT2': 'other' }),
      await platform.get('services/preferences/list', { 'UTC-timezone-offset': 'CET' }),
      await platform.post('services/globalization/switchLanguage', { ...language, $type: 'Object' }),
      await platform.post(save, { userPreferences: [{ type: 'LANGUAGE', value: 'de' }] }),
      await platform.post(save, { userPreferences: [], from: '2024-03-05T10:20:30.000Z' }),
    ];
    for (const refusal of refusals) {
      expect((await refusal.json()).errorCode, refusal.url()).toBe('PROTOCOL');
    }
    expect((await platform.post('services/globalization/switchLanguage', language)).status()).toBe(200);
    expect((await platform.post(save, { userPreferences: [], from: '2024-03-05T10:20:30.000+01:00' })).ok()).toBe(true);
  });

  test('unknown addresses, with JSON and never with a page', async ({ platform }) => {
    const answer = await platform.get('services/nothing/here');
    expect(answer.status()).toBe(404);
    expect((await answer.json()).errorCode).toBe('NOT_FOUND');
  });

  test('everything without a login', async ({ platform }) => {
    expect((await platform.get('services/preferences/list')).status()).toBe(401);
  });
});

const answersOfTheLogin: [userId: string, password: string, code: string | undefined][] = [
  ['10000001', 'Harvest-2024', undefined],
  ['10000001', 'wrong', 'AUTHENTICATION_FAILED'],
  ['10000099', 'Harvest-2024', 'AUTHENTICATION_FAILED'],
  ['10000004', 'Harvest-2024', 'SMS_CODE_INPUT_REQUIRED'],
  ['10000005', 'Harvest-2024', 'ACCESS_APP_AUTHENTICATION_REQUIRED'],
  ['10000006', 'Harvest-2024', 'NEEDS_NEW_PASSWORD'],
  ['10000008', 'Harvest-2024', 'ACCOUNT_TEMP_LOCKED'],
  ['10000009', 'Harvest-2024', '2FA_NOT_ENABLED'],
];
for (const [userId, password, code] of answersOfTheLogin) {
  test(`${userId} with "${password}" is answered ${code ?? 'by a login'}`, async ({ platform }) => {
    const answer = await (await platform.login(userId, password)).json();
    expect(answer.auth?.[0].value).toBe(code);
  });
}

test('changes outlast a logout and stay with their browser', async ({ platform, browser, baseURL }) => {
  await platform.boot('10000001');
  await platform.post('services/globalization/switchLanguage', { $type: 'EntityIdentifier', id: 'de' });
  await platform.get('services/participant/logout');
  expect(await platform.boot('10000001')).toMatchObject({ user: { translationLocale: 'de' } });

  const other = await browser.newContext({ baseURL });
  expect(await new Platform(other.request).boot('10000001')).toMatchObject({ user: { translationLocale: 'en' } });
  await other.close();
});

test('a challenged call takes effect once, when the right code comes', async ({ platform, control }) => {
  await platform.boot('10000001');
  await control.challenge('preferences/list');
  const challenge = await platform.get('services/preferences/list');
  expect(challenge.status()).toBe(403);
  expect(await challenge.json()).toMatchObject({ $type: 'TwoFaRequiredError', data: { channel: 'SMS' } });

  const sign = (code: string) =>
    platform.post('services/twoFaSigning/sign', { $type: 'channel', channel: 'SMS', code });
  expect((await (await sign('000000')).json()).errorCode).toBe('INVALID_REQUEST');
  expect(await (await sign('012345')).json()).toHaveProperty('availableCurrencies');
  expect(await (await sign('012345')).text()).toBe('');
});

test('orders hold for the next calls of one service only', async ({ platform, control }) => {
  await platform.boot('10000001');
  await control.refuse('preferences/list', { text: 'Not now', field: 'currency' });
  await control.fail('preferences/list', 'page');
  const refused = await platform.get('services/preferences/list');
  expect((await refused.json()).messages).toEqual([
    { type: 'ERROR', text: 'Not now', field: 'currency', fieldPath: 'currency' },
  ]);
  expect((await platform.get('services/callCenter/get')).status()).toBe(200);
  expect((await platform.get('services/preferences/list')).headers()['content-type']).toContain('text/html');
  expect((await platform.get('services/preferences/list')).status()).toBe(200);
  expect((await control.calls('preferences/list')).map((call) => call.status)).toEqual([400, 200, 200]);
});

test('no other site can show the client in a frame', async ({ page, baseURL }) => {
  const site = 'http://elsewhere.example/';
  const body = `<iframe src="${baseURL}/"></iframe>`;
  await page.route(site, (route) => route.fulfill({ contentType: 'text/html', body }));
  await page.goto(site);
  await expect.poll(() => page.frames()[1]?.url()).toBe('chrome-error://chromewebdata/');
});
