import { MoreScreen } from '../screens/more-screen';
import { expectNoBarriers } from '../support/barriers';
import { recordOpenedWindows } from '../support/opened-windows';
import { expect, test } from '../support/test';

test('the contacts can be called and written to', async ({ page, control, context, takePicture }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const more = new MoreScreen(page);
  const openedWindows = await recordOpenedWindows(page);
  await control.fail('callCenter/get');
  await control.answer('callCenter/get', {
    callCenterContacts: [
      {
        name: 'Europe',
        entries: [
          { location: 'Switzerland', number: '044 668 18 00' },
          { location: 'Reception', number: 'extension 12' },
        ],
      },
    ],
    companyContacts: [{ region: 'Europe', name: 'Share plan team', email: 'shares@brenholt.example' }],
  });
  await more.logInAndOpen();
  await more.row('Contact us').dblclick();
  await more.sheet.getByRole('button', { name: 'Reload' }).click();
  const contact = (name: string) => more.sheet.locator('tlm-contact-item', { hasText: name });
  await expect(contact('Switzerland')).toBeVisible();
  await takePicture('contact-us');

  // A national number is dialled with the code of the participant's country.
  await contact('Switzerland').getByRole('button').click();
  await expect.poll(openedWindows).toEqual([['tel:+41446681800', '_self']]);
  await contact('Share plan team').getByRole('button').click();
  await expect.poll(openedWindows).toEqual([['mailto:shares@brenholt.example', '_self']]);

  // One that no phone would dial can be pasted.
  await contact('Reception').getByRole('button').click();
  await expect(page.locator('ion-toast')).toContainText('Number copied');
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('extension 12');
  expect(await openedWindows()).toEqual([]);

  await more.closeSheet();
  await more.row('Contact us').click();
  await expect(contact('Switzerland')).toBeVisible();
  expect(await control.calls('callCenter/get')).toHaveLength(2);
});

test('More leads to the pages behind the tabs and says who is logged in', async ({ page, takePicture }) => {
  const more = new MoreScreen(page);
  await more.logInAndOpen();
  await expect(more.tab('More')).toHaveClass(/tab-selected/);
  await expect(page.locator('tlm-user-section')).toContainText('Anna Keller');
  await expect(page.locator('tlm-legal-section')).toContainText('Version 3.28');
  await takePicture('more');
  await expectNoBarriers(page, { include: ['tlm-more', 'ion-tab-bar'] });

  await more.row('Accounts').click();
  await expect(page).toHaveURL(/\/more\/bank-accounts$/);
  await page.goBack();
  await page.getByRole('button', { name: 'Give feedback' }).click();
  await expect(page).toHaveURL(/\/flex-forms\/satisfactionSurvey\//);
});

test('the tasks tab is flagged while there is something new to do', async ({ page, control }) => {
  const more = new MoreScreen(page);
  const task = { id: 1, title: 'Vote', description: '', actions: [] };
  const tomorrow = new Date(Date.now() + 86_400_000).toISOString();
  await control.answer('taskManager/get', {
    entries: [
      { ...task, status: 'ACTED' },
      { ...task, status: 'IDLE', periods: [{ start: tomorrow, end: tomorrow }] },
    ],
  });
  await more.logInAndOpen();
  await expect(page.locator('.flagged')).toHaveCount(0);
  await more.logInAgain();
  await expect(page.locator('.flagged')).toHaveText('Tasks To do');
});
