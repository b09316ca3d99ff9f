import { OverviewScreen } from '../screens/overview-screen';
import { expectToBeReadable } from '../support/reading';
import { expect, test } from '../support/test';

const file = (revision: number) => ({
  entries: [
    { id: 1, revision, severity: 'WARNING', validFrom: '2025-03-01T08:00:00Z', header: 'work', title: 'when' },
    { id: 2, severity: 'INFORMATION', validFrom: '2025-03-05T08:00:00Z', header: 'news', title: 'more' },
  ],
  translations: {
    work: { 'en-GB': 'Planned maintenance' },
    when: { 'en-GB': 'No trading on Sunday' },
    news: { 'en-GB': 'New functions &amp; texts' },
    more: { 'en-GB': 'Have a look around' },
  },
});

test('notifications count as new until they are opened, and again when they change', async ({ page, control }) => {
  await control.loginMessages(file(0));
  const overview = new OverviewScreen(page);
  await overview.logIn();
  const bell = page.getByRole('button', { name: 'Open notifications' });
  await expect(bell).toHaveText('2');
  await bell.click();
  const list = page.locator('tlm-notification-list');
  await expect(list.locator('tlm-notification-widget')).toHaveText([/^New functions & texts$/, /Planned maintenance/]);
  await list.getByRole('button', { name: 'Planned maintenance' }).click();
  const details = page.locator('tlm-notification-details');
  await expect(details).toContainText('No trading on Sunday');
  await details.getByRole('button', { name: 'Back' }).click();
  await expect(list.locator('h2')).toHaveText(['New', 'Earlier']);
  await list.getByRole('button', { name: 'Back' }).click();
  await expect(bell).toHaveText('1');

  await overview.logInAgain();
  await expect(bell).toHaveText('1');
  await control.loginMessages(file(1));
  await overview.logInAgain();
  await expect(bell).toHaveText('2');
});

test.describe('on a small phone', () => {
  test.use({ viewport: { width: 320, height: 568 } });

  test('a notification and a task with tables and long words are whole, in letters of every size', async ({
    page,
    control,
    takePicture,
  }) => {
    const days = '<td>24/12/2026 12:00</td><td>27/12/2026 09:00</td><td>carried out on the next trading day</td>';
    const text = `
      <p>Write to <a href="mailto:service@x.test">participants-service-department@brenholt-holding.example</a>.</p>
      <table width="600"><tr><td>Wertpapierhandelsgesellschaft</td>${days}</tr></table>
      <pre>A line that somebody has laid out for a wide screen, and no other</pre>`;
    const { entries, translations } = file(0);
    await control.loginMessages({
      entries: [{ ...entries[0], text: 'long' }],
      translations: { ...translations, long: { 'en-GB': text } },
    });
    const task = { id: 1, title: 'Generalversammlungsvollmachtserteilung', status: 'ASAP', actions: [] };
    // The flag on the tab asks for them first.
    await control.answer('taskManager/get', { entries: [{ ...task, description: text }] });
    await control.answer('taskManager/get', { entries: [{ ...task, description: text }] });
    await new OverviewScreen(page).logIn();
    const examine = async (name: string) => {
      for (const size of [100, 150, 200]) {
        await page.evaluate((percent) => (document.documentElement.style.fontSize = `${percent}%`), size);
        await takePicture(`${name}-${size}`);
        await expect.soft(expectToBeReadable(page), `${name}, ${size} %`).resolves.toBeUndefined();
      }
      await page.evaluate(() => (document.documentElement.style.fontSize = ''));
    };
    await page.getByRole('tab', { name: /^Tasks/ }).click();
    await expect(page.locator('tlm-task-widget')).toContainText('Wertpapierhandel');
    await examine('long-task');
    await page.getByRole('tab', { name: 'Overview' }).click();
    await page.getByRole('button', { name: 'Open notifications' }).click();
    await page.locator('tlm-notification-list').getByRole('button', { name: 'Planned maintenance' }).click();
    await expect(page.locator('tlm-notification-details')).toContainText('Wertpapierhandel');
    await examine('long-notification');
  });
});

test('a notification without a text in the language of the participant is told in English', async ({
  page,
  control,
}) => {
  await control.loginMessages(file(0));
  const overview = new OverviewScreen(page);
  await overview.logIn('10000002');
  await page.getByRole('button', { name: 'Mitteilungen öffnen' }).click();
  await expect(page.locator('tlm-notification-widget')).toHaveText([/^New functions & texts$/, /Planned maintenance/]);
});
