import { ServerFormScreen } from '../screens/server-form-screen';
import { composeWord } from '../support/composed-word';
import { expect, test } from '../support/test';

test.beforeEach(({ page }) => page.goto('/gallery/server-tasks').then(() => undefined));

test('a form that was left and returned to holds everything that was entered', async ({ page, control }) => {
  const form = new ServerFormScreen(page);
  await form.press('Four steps');
  await page.getByText('As new shares').click();
  await form.press('Continue');
  await expect(form.title).toHaveText('Details');
  await form.field('Reference').fill('Holidays');
  await form.press('Back');
  await expect(form.title).toHaveText('Dividend');
  await expect(page.getByRole('radio', { name: 'As new shares' })).toBeChecked();
  await form.press('Continue');
  await expect(form.title).toHaveText('Details');
  await form.field('Reference').fill('');
  await composeWord(page, 'Holidays');
  await form.field('Reference').press('End');
  await form.field('Reference').pressSequentially(' 2027');
  // The Enter key does what the only button does, but for the one that has accepted the word.
  await form.field('Reference').press('Enter');
  await expect(page.getByText('Is everything right?')).toBeVisible();
  await page.goBack();
  await expect(form.field('Reference')).toHaveValue('Holidays 2027');
  await form.press('Continue');
  await expect(page.getByText('Is everything right?')).toBeVisible();
  await form.press('Submit');
  await expect(page.getByRole('heading', { name: 'Your choice is made' })).toBeVisible();
  const calls = await control.calls('dividendElection');
  expect(calls.map(({ action }) => action)).toEqual(['init', 'step1', 'step1', 'step2', 'step2', 'step3']);
  expect(calls[4].body).toMatchObject({ data: { REFERENCE: { value: 'Holidays 2027' } } });
  await form.press('Close');
  await expect(page).toHaveURL(/\/gallery\/server-tasks$/);
});

test('an outcome that needs a second thought is sent once, after the answer', async ({ page, control }) => {
  const form = new ServerFormScreen(page);
  await form.press('Two steps and a question');
  await form.field('Reason').fill('Moving');
  await form.press('Leave the plan');
  await form.answer('Stay');
  await form.press('Leave the plan');
  expect(await control.calls('planWithdrawal/step1')).toEqual([]);
  const release = await control.hold('planWithdrawal/step1');
  await form.answer('Leave');
  await expect(page.locator('tlm-button.LEAVE.loading')).toBeVisible();
  await release();
  await expect(page.getByRole('heading', { name: 'You have left the plan' })).toBeVisible();
  const calls = await control.calls('planWithdrawal/step1');
  expect(calls.map(({ body }) => body)).toMatchObject([{ type: 'LEAVE', data: { REASON: { value: 'Moving' } } }]);
});

test('the server decides which pages a task has', async ({ page, control, takePicture }) => {
  const form = new ServerFormScreen(page);
  await form.press('Three steps, the first passed over');
  await expect(form.title).toHaveText('Tax number');
  expect((await control.calls('taxResidence')).map(({ body }) => body)).toMatchObject([
    {},
    { type: 'KNOWN', data: null },
  ]);
  await form.press('Close');
  await form.answer('Quit');

  await form.press('One step, on the website only');
  await expect(page.getByText('See this choice in your browser')).toBeVisible();
  await takePicture('former-election');
  await form.press('Close');
  await form.press('One step to read');
  await expect(page.getByText('Who may take part')).toBeVisible();
  await takePicture('plan-rules');
  await form.press('Close');
  await expect(page).toHaveURL(/\/gallery\/server-tasks$/);
});

test('the onboarding ends with a logout when its form stays incomplete', async ({ page }) => {
  const form = new ServerFormScreen(page);
  await form.press('A form that the onboarding needs');
  await page.getByText('I do not know yet').click();
  await form.press('Submit');
  await expect(page.getByText('Your form is not complete')).toBeVisible();
  await form.press('Continue');
  await expect(page).toHaveURL(/\/auth\//);
});
