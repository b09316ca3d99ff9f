import type { Page } from '@playwright/test';
import { MoreScreen } from '../screens/more-screen';
import { recordOpenedWindows, type OpenedWindow } from '../support/opened-windows';
import { expect, test } from '../support/test';

/** Puts a text of the server's choice at the end of the More page. */
async function showText(page: Page, html: string): Promise<void> {
  await page.route(/\/globalization\/translations\?/, async (route) => {
    const answer = await route.fetch();
    const texts = await answer.json();
    texts.entries['tlp.global.text.LegalNotice'] = html;
    await route.fulfill({ response: answer, json: texts });
  });
}

test('every kind of link in a text of the server leads where it says', async ({ page, control }) => {
  test.slow();
  const more = new MoreScreen(page);
  const openedWindows = await recordOpenedWindows(page);
  const links: [name: string, target: string, kind?: string][] = [
    ['page', 'documents'],
    ['wizard', 'ORDER_ENTRY?planModuleId=101'],
    ['form', 'flexForms?id=42&src=OVERVIEW&plan=Share%2520Plan', 'trigger'],
    ['help', 'HELPCENTER'],
    ['website', 'https://www.brenholt.example/plan', 'trigger'],
    ['mail', 'shares@brenholt.example', 'email'],
    ['telephone', 'tel:+41446681800', 'phone'],
    ['document', 'services/documents/get?id=7'],
    ['article', 'any', 'article'],
    ['unknown', 'HELPCENTER?x=1'],
    ['election', 'aivElections?id=1', 'trigger'],
  ];
  const html = links.map(
    ([name, target, kind]) => `<a navigateto="${target}" navigationtype="${kind ?? 'internal'}">${name}</a> `,
  );
  await showText(page, html.join(''));
  await more.logInAndOpen();
  const tap = (name: string) => page.locator('tlm-legal-section').getByText(name, { exact: true }).click();

  await tap('page');
  await expect(page).toHaveURL(/\/main\/tabs\/more\/documents$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);

  await tap('wizard');
  await expect(page).toHaveURL(/\/order-entry\/transaction$/);
  expect((await control.calls('orderEntry/products'))[0].body).toMatchObject({ planModuleId: '101' });
  await page.locator('tlm-flow-step .toolbar').getByRole('button', { name: 'Close' }).click();
  await page.locator('ion-alert').getByRole('button', { name: 'Leave order' }).click();
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);

  await tap('form');
  await expect(page).toHaveURL(/\/flex-forms\/flexForms\/./);
  expect((await control.calls('flexForms/init'))[0].body).toMatchObject({
    type: 'flexForms',
    id: '42',
    source: 'OVERVIEW',
    context: { id: '42', src: 'OVERVIEW', plan: 'Share Plan' },
  });
  await page.getByRole('button', { name: 'Close' }).filter({ visible: true }).click();
  await more.answer('Quit');
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);

  await tap('help');
  await expect(more.sheet).toContainText('Contact us');
  await more.closeSheet();

  for (const name of ['website', 'mail', 'telephone', 'article']) {
    await tap(name);
  }
  const opened: OpenedWindow[] = [];
  const allOpened = async () => {
    opened.push(...(await openedWindows()));
    return opened;
  };
  await expect.poll(allOpened).toEqual([
    ['https://www.brenholt.example/plan', '_system'],
    ['mailto:shares@brenholt.example', '_self'],
    ['tel:+41446681800', '_self'],
  ]);

  await page.locator('tlm-legal-section').getByText('document', { exact: true }).dblclick();
  await more.answer('Cancel');
  expect(await control.calls('documents/get')).toEqual([]);
  await tap('document');
  await more.answer('Continue');
  await expect
    .poll(async () => (await openedWindows())[0]?.[0])
    .toMatch(/\/services\/documents\/get\?id=7&downloadType=attachment$/);

  for (const name of ['unknown', 'election']) {
    await tap(name);
    await expect(more.alert).toContainText('not available in the app');
    await more.answer('OK');
  }
  await expect(page).toHaveURL(/\/main\/tabs\/more$/);
});

test('no text of the server runs a script or takes the participant elsewhere', async ({ page, baseURL }) => {
  const more = new MoreScreen(page);
  const openedWindows = await recordOpenedWindows(page);
  const attack = `parent.document.title='taken'`;
  await showText(
    page,
    `<base href="https://elsewhere.example/"><meta http-equiv="refresh" content="0;url=https://elsewhere.example/">
     <img src="x" onerror="${attack}"><iframe srcdoc="<script>${attack}</script>"></iframe><script>${attack}</script>
     <a href="java\tscript:${attack}">plain</a> <a navigateto="data:text/html,<script>${attack}</script>" navigationtype="external">typed</a>`,
  );
  await more.logInAndOpen();
  await page.getByText('plain', { exact: true }).click();
  await page.getByText('typed', { exact: true }).click();
  await expect(more.alert).toContainText('not available in the app');
  await more.answer('OK');
  await more.tab('Transactions').click();
  await expect(page).toHaveURL(`${baseURL}/main/tabs/transactions`);
  expect(await page.title()).not.toBe('taken');
  expect(await page.evaluate(() => document.baseURI)).toBe(`${baseURL}/`);
  expect(await openedWindows()).toEqual([]);
});

test('a link to the login leads whoever is logged in to the overview', async ({ page }) => {
  const more = new MoreScreen(page);
  await showText(page, '<a navigateto="LOGIN">start</a>');
  await more.logInAndOpen();
  await page.getByText('start', { exact: true }).click();
  await expect(page).toHaveURL(/\/main\/tabs\/overview$/);
  await expect(page.locator('tlm-overview .large-total')).toBeVisible();
});
