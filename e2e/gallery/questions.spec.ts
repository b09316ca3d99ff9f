import { expect, type Page } from '@playwright/test';
import { LoginScreen } from '../screens/login-screen';
import { pressBackButton } from '../support/back-button';
import { stepInHistory } from '../support/history';
import { expectToBeReadable } from '../support/reading';
import { test } from '../support/test';

const ask = (page: Page) => page.getByRole('button', { name: 'Ask three questions' }).click();

test('questions wait for each other, and whoever asked gets the answer, alike as they are', async ({ page }) => {
  await page.goto('/gallery/questions');
  const { alert } = new LoginScreen(page);
  const answers = page.locator('tlm-questions-section p');
  await ask(page);
  await expect(alert).toHaveCount(1);
  await expect(alert).toContainText('Sell the shares?');
  await alert.getByRole('button', { name: 'No' }).click();

  await expect(alert).toContainText('Keep the cash?');
  await expect(answers).toHaveText(['1. Sell the shares? No']);
  await alert.getByRole('button', { name: 'Yes' }).click();
  await expect(answers).toHaveText(['1. Sell the shares? No', '2. Keep the cash? Yes']);
  await expect(alert).toContainText('Keep the cash?');
  await pressBackButton(page);
  await expect(alert).toHaveCount(0);
  await expect(answers.last()).toHaveText('3. Keep the cash? No answer');
});

test('questions of a page that was left are asked no more', async ({ page }) => {
  await page.goto('/gallery');
  const { alert } = new LoginScreen(page);
  await page.locator('a[href$="/gallery/questions"]').click();
  await ask(page);
  await expect(alert).toContainText('Sell the shares?');
  await stepInHistory(page, -1);
  await expect(page.locator('tlm-questions-section')).toHaveCount(0);
  await expect(alert).toHaveCount(0);
});

test('a question of any length can be read and answered in the largest letters', async ({ page }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await page.goto('/gallery/questions');
  const { alert } = new LoginScreen(page);
  await ask(page);
  await expect(alert).toContainText('Sell the shares?');
  await page.addStyleTag({ content: 'html { font-size: 200% !important }' });
  const texts = {
    header: 'Place the order although the market is closed?',
    message: `${'The price may be another one tomorrow. '.repeat(9)}Reference ${'0123456789'.repeat(6)}`,
    buttons: ['Place the order all the same', 'Change the limit', 'Cancel'],
  };
  await alert.evaluate((element, texts) => void Object.assign(element, texts), texts);
  for (const name of texts.buttons) {
    await expect(alert.getByRole('button', { name })).toBeInViewport({ ratio: 1 });
  }
  await expectToBeReadable(page);
});
