import type { Page } from '@playwright/test';
import { demoPassword } from '../../participant-server/participants/people';
import { MoreScreen } from '../screens/more-screen';
import { holdNextAnswer } from '../support/held-answer';
import { recordOpenedWindows } from '../support/opened-windows';
import { expect, test } from '../support/test';
import { confirmedChanges } from './confirmed-changes';

async function expectLoading(page: Page, isLoading: boolean): Promise<void> {
  await expect(page.locator('ion-app > ion-router-outlet')).toHaveJSProperty('inert', isLoading);
  await expect(page.locator('ion-loading')).toHaveCount(Number(isLoading));
}

for (const [name, { service, open, press }] of Object.entries(confirmedChanges)) {
  test(`${name} on its way blocks its own page only, and its refusal is told on any`, async ({ page, control }) => {
    const app = new MoreScreen(page);
    await open(page);
    const answer = await holdNextAnswer(page, new RegExp(service));
    await control.refuse(service, { text: 'Not today.' });
    await press(page);
    await answer.isHeld;
    await expect(app.alert).toHaveCount(0);
    await expectLoading(page, true);

    await page.goBack();
    await expectLoading(page, false);
    // Whatever was asked for here now would be taken for the first change, and not be sent.
    await page.goForward();
    await expectLoading(page, true);
    await page.goBack();
    await expectLoading(page, false);
    await app.tab('Overview').click();
    await expect(page).toHaveURL(/overview$/);

    await answer.release();
    await expect(app.alert).toContainText('Not today.');
    expect(await control.calls(service)).toHaveLength(1);
  });
}

test('a document that comes late does not free the page that loads by then', async ({ page }) => {
  const app = new MoreScreen(page);
  const { service, press } = confirmedChanges['a deleted account'];
  const openedWindows = await recordOpenedWindows(page);
  await app.logInAndOpen();
  await app.row('Documents').click();
  const document = await holdNextAnswer(page, /documents\/get/);
  await page.locator('tlm-document-list button').first().click();
  await app.answer('Continue');
  await document.isHeld;
  await expectLoading(page, true);
  await page.goBack();

  await app.row('Accounts').click();
  const deletion = await holdNextAnswer(page, new RegExp(service));
  await press(page);
  await deletion.isHeld;
  await document.release();
  await expect.poll(openedWindows).toHaveLength(1);
  await expectLoading(page, true);
  await deletion.release();
  await expectLoading(page, false);
});

test('nobody takes another password for the one that is on its way', async ({ page, control }) => {
  const app = new MoreScreen(page);
  const sheet = page.locator('tlm-change-password');
  const newPassword = sheet.locator('input[name=newPassword]');
  const button = sheet.getByRole('button', { name: 'Change password' });
  await app.logInAndOpen();
  await app.row('Security').click();
  await app.press('Change password');
  await sheet.locator('input[name=oldPassword]').fill(demoPassword);
  await newPassword.fill('Spring-2026');
  await sheet.locator('input[name=confirmPassword]').fill('Spring-2026');
  const answer = await holdNextAnswer(page, /passwordChange/);
  await button.click();
  await answer.isHeld;
  await newPassword.focus();
  await page.keyboard.type('7');
  await expect(newPassword).toHaveValue('Spring-2026');

  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toHaveCount(0);
  await app.press('Change password');
  await expect(button).toHaveAttribute('aria-busy', 'true');
  await newPassword.focus();
  await page.keyboard.type('7');
  await expect(newPassword).toHaveValue('');
  await answer.release();
  await expect(sheet.getByText('Your password has been changed.')).toBeVisible();
  await expect(sheet).toHaveCount(0);
  expect((await control.participant('10000001')).password).toBe('Spring-2026');
});
