import { MoreScreen } from '../screens/more-screen';
import { expect, test } from '../support/test';

test('the app runs its own scripts only and speaks to nobody but its platform', async ({ page, baseURL }) => {
  const strangers: string[] = [];
  const breaches: string[] = [];
  page.on('request', (request) => {
    if (!request.url().startsWith(baseURL!) && !/^(data|blob):/.test(request.url())) {
      strangers.push(request.url());
    }
  });
  await page.exposeFunction('noteBreach', (breach: string) => breaches.push(breach));
  await page.addInitScript(() => {
    const { noteBreach } = window as unknown as { noteBreach: (breach: string) => void };
    addEventListener('securitypolicyviolation', ({ violatedDirective, blockedURI }) =>
      noteBreach(`${violatedDirective} ${blockedURI}`),
    );
  });
  const more = new MoreScreen(page);
  await more.logInAndOpen();
  await more.row('Contact us').click();
  await more.closeSheet();
  await more.tab('Overview').click();
  await expect(page.locator('tlm-overview')).toContainText('CHF');
  expect(strangers).toEqual([]);
  expect(breaches).toEqual([]);

  const ranInjected = await page.evaluate(() => {
    const script = Object.assign(document.createElement('script'), { textContent: 'window.injected = true' });
    document.body.append(script);
    return 'injected' in window;
  });
  expect(ranInjected).toBe(false);
  await expect.poll(() => breaches).toEqual(['script-src-elem inline']);
});

test('the page says under each of its addresses that no other site may frame it', async ({ request }) => {
  for (const address of ['/', '/index.html', '/auth/user-id']) {
    const policy = (await request.get(address)).headers()['content-security-policy'];
    expect(policy, address).toBe("frame-ancestors 'none'");
  }
});
