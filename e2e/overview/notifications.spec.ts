import { OverviewScreen } from '../screens/overview-screen';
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
