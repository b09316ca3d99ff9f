import { MoreScreen } from '../screens/more-screen';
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
  await card.getByRole('button').click();
  await expect(page).toHaveURL(/\/more\/bank-accounts$/);
  await app.tab('Tasks').click();
  await page.locator('tlm-task-widget', { hasText: 'Check who we write to' }).getByRole('button').click();
  await expect(page).toHaveURL(/\/more\/user-details$/);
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
  await expect(app.sheet).toContainText('Submitted on');
  await app.sheet.locator('tlm-lookup-list-item').first().click();
  await expect.poll(async () => (await control.calls('tavElections/introduction')).length).toBe(1);
  const [introduction] = await control.calls('tavElections/introduction');
  expect(introduction.body).toMatchObject({ id: '8012', args: 'E8012', source: 'LIBRARY' });
});
