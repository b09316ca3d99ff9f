import { MoreScreen } from '../screens/more-screen';
import { ServerFormScreen } from '../screens/server-form-screen';
import { expectNoBarriers } from '../support/barriers';
import { recordOpenedWindows } from '../support/opened-windows';
import { expect, test } from '../support/test';

test('the tasks tab shows what is to be done, loads again after a failure and leads to the task', async ({
  page,
  control,
  takePicture,
}) => {
  const app = new MoreScreen(page);
  await control.fail('taskManager/get', 'server', 2);
  await app.logInAndOpen();
  await app.tab('Tasks').click();
  const reload = page.locator('tlm-tasks').getByRole('button', { name: 'Reload' });
  await expect(reload).toBeVisible();
  await reload.click();
  const card = page.locator('tlm-task-widget', { hasText: 'Keep your accounts up to date' });
  await expect(card).toContainText('Complete by');
  await expect(page.locator('tlm-task-widget', { hasText: 'Read the plan rules' })).toContainText(
    'Share Purchase Plan',
  );
  await takePicture('tasks');
  await expectNoBarriers(page, { include: ['tlm-tasks'] });
  await card.getByRole('button').click();
  await expect(page).toHaveURL(/\/more\/bank-accounts$/);
  await app.tab('Tasks').click();
  await page.locator('tlm-task-widget', { hasText: 'Check who we write to' }).getByRole('button').click();
  await expect(page).toHaveURL(/\/more\/user-details$/);
});

test('a task opens its document, its page or its form, and is done once the form is sent', async ({
  page,
  control,
}) => {
  const opened = await recordOpenedWindows(page);
  const app = new MoreScreen(page);
  const form = new ServerFormScreen(page);
  const task = (title: string) => page.locator('tlm-task-widget', { hasText: title });
  const flag = app.tab('Tasks').getByText('To do');
  await app.logInAndOpen();
  await app.tab('Tasks').click();
  await expect(flag).toBeAttached();

  await task('Read the letter about your award').getByRole('button').click();
  await app.answer('Continue');
  await expect.poll(opened).toEqual([[expect.stringContaining('id=award-letter&downloadType=attachment'), '_blank']]);
  await task('Read the plan rules').getByText('Compare them').click();
  await expect.poll(opened).toEqual([['https://www.brenholt.example/rules', '_system']]);

  await task('Check who we write to').getByRole('button').click();
  await expect(page).toHaveURL(/\/more\/user-details$/);
  await app.tab('Tasks').click();

  await control.answer('taxResidence/init', {});
  await task('Complete your tax data').getByRole('button').click();
  await app.answer('OK');
  await task('Complete your tax data').getByRole('button').click();
  await form.field('Tax number').fill('756.1234');
  await control.refuse('taxResidence/step2');
  await form.press('Submit');
  await app.answer('OK');
  const done = { id: '504', title: 'Complete your tax data', status: 'ACTED' };
  // Once when the form is sent, and once by the tabs, which come back after it.
  await control.answer('taskManager/get', { entries: [done] });
  await control.answer('taskManager/get', { entries: [done] });
  await form.press('Submit');
  await expect(page.locator('tlm-flow-confirmation')).toContainText('Thank you');
  await form.press('Close');
  await expect(page).toHaveURL(/\/main\/tabs\/tasks$/);
  await expect(page.locator('.section-title ~ tlm-task-widget')).toContainText('Complete your tax data');
  await expect(flag).toHaveCount(0);
});

test('the library of tasks is filtered, explains itself and opens earlier submissions', async ({
  page,
  control,
  takePicture,
}) => {
  const app = new MoreScreen(page);
  await app.logInAndOpen();
  await app.row('Tasks').click();
  const cards = page.locator('tlm-library-task-widget');
  await expect(cards).toHaveCount(4);
  await takePicture('task-library');
  await expectNoBarriers(page, { include: ['tlm-task-library'] });

  const library = page.locator('tlm-task-library');
  await library.getByRole('button', { name: 'Filter' }).click();
  await app.sheet.getByText('Dividends', { exact: true }).click();
  await app.sheet.getByRole('button', { name: /2/ }).last().click();
  await expect(app.sheet).toHaveCount(0);
  await expect(cards).toHaveCount(2);
  await expect(library.getByRole('status')).toContainText('2');

  await app.tab('More').click();
  await app.row('Tasks').click();
  await expect(cards).toHaveCount(4);

  const current = cards.filter({ hasText: 'Tax on units vesting soon' });
  await current.getByRole('button', { name: 'What is this?', exact: true }).click();
  await expect(app.alert).toContainText('service centre');
  await app.answer('Got it');
  await current.getByRole('button', { name: 'Earlier submissions', exact: true }).click();
  await expect(app.sheet).toContainText(/Submitted on \d{1,2} \w+ \d{4}/);
  await takePicture('task-history');
  await control.hold('tavElections/introduction');
  await app.sheet.locator('tlm-lookup-list-item').first().click();
  await expect(page.locator('ion-loading')).toBeVisible();
  await expect.poll(async () => (await control.calls('tavElections/introduction')).length).toBe(1);
  const [introduction] = await control.calls('tavElections/introduction');
  expect(introduction.body).toMatchObject({ id: '8012', args: 'E8012', source: 'LIBRARY' });
});
