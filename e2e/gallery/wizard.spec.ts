import type { Page } from '@playwright/test';
import { pressBackButton } from '../support/back-button';
import { stepInHistory } from '../support/history';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

const heading = (page: Page) => page.locator('.ion-page:not(.ion-page-hidden) > tlm-flow-step h1').last();
const next = (page: Page) => page.getByRole('button', { name: 'Next' });
const question = (page: Page) => page.locator('ion-alert');

/** So quickly that it counts as one tap. */
function tapTwice(button: Element): void {
  (button as HTMLElement).click();
  setTimeout(() => (button as HTMLElement).click(), 100);
}

test.beforeEach(async ({ page }) => {
  await page.goto('/gallery');
  await page.getByRole('link', { name: 'Wizards' }).click();
  await page.getByRole('button', { name: 'Start a wizard' }).click();
  await expect(heading(page)).toHaveText('Step “start”');
});

test('walks over a skipped step, waits for what a step needs and keeps the pages beneath', async ({
  page,
  takePicture,
}) => {
  await next(page).click();
  await expect(page.locator('tlm-button.main.loading')).toBeVisible();
  await expect(heading(page)).toHaveText('Step “prices”');
  await expect(page.getByRole('progressbar').last()).toHaveAttribute('aria-valuenow', '0.6');
  await takePicture('wizard-step');

  await next(page).last().click();
  await expect(heading(page)).toHaveText('Step “name”');
  await expect(next(page).last()).toBeDisabled();
  await page.getByLabel('Your name').fill('Ada');
  await page.getByRole('button', { name: 'Back' }).last().evaluate(tapTwice);
  await expect(heading(page)).toHaveText('Step “prices”');
  await next(page).last().click();
  await expect(heading(page)).toHaveText('Step “name”');

  await page.getByLabel('Your name').fill('Ada');
  await next(page).last().click();
  await expect(heading(page)).toHaveText('Step “done”');
  await takePicture('wizard-done');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveURL('/gallery/wizards');
  await expect(page.locator('tlm-flow')).toHaveCount(0);
});

test('goes on from the step to which the browser’s back button has led', async ({ page }) => {
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
  for (let time = 0; time < 2; time++) {
    await next(page).last().click();
    await expect(heading(page)).toHaveText('Step “name”');
    await stepInHistory(page, -1);
    await expect(heading(page)).toHaveText('Step “prices”');
    await stepInHistory(page, 1);
    await expect(heading(page)).toHaveText('Step “name”');
    await stepInHistory(page, -1);
    await expect(heading(page)).toHaveText('Step “prices”');
  }
});

test('presses Next for the browser’s forward button, and has a way back from there', async ({ page }) => {
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
  await stepInHistory(page, -1);
  await expect(heading(page)).toHaveText('Step “start”');
  await stepInHistory(page, 1);
  await expect(heading(page)).toHaveText('Step “prices”');
  await next(page).last().click();
  await expect(heading(page)).toHaveText('Step “name”');
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(heading(page)).toHaveText('Step “prices”');
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(heading(page)).toHaveText('Step “start”');
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
});

test('sends the last letter typed, once, and neither the browser nor a page beneath changes the end', async ({
  page,
  control,
}) => {
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
  await next(page).last().click();
  await page.getByLabel('Your name').fill('Ad');
  await expect(next(page).last()).toBeEnabled();
  await page.getByLabel('Your name').evaluate((field: HTMLInputElement) => {
    // A form's copy in the store follows 100 ms later.
    field.value = 'Ada';
    field.dispatchEvent(new Event('input', { bubbles: true }));
    [...document.querySelectorAll<HTMLElement>('tlm-button.main button')].at(-1)!.click();
  });
  await expect(heading(page)).toHaveText('Step “done”');
  await expect(page.getByText('Sent:')).toHaveText('Sent: Ada');

  await page.locator('input').evaluate((field: HTMLInputElement) => {
    field.value = '';
    field.dispatchEvent(new Event('input', { bubbles: true }));
  });
  await stepInHistory(page, -1);
  await stepInHistory(page, -1);
  await expect(heading(page)).toHaveText('Step “done”');
  await expect(page.getByText('Sent:')).toHaveText('Sent: Ada');
  await expect(next(page)).toHaveCount(0);

  await page.getByRole('button', { name: 'Close' }).click();
  await expect(page).toHaveURL('/gallery/wizards');
  await expect.poll(() => control.calls('wizard/cancel')).toHaveLength(1);
});

test('counts as quit once the browser has left it, and can be started again', async ({ page, control }) => {
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
  await stepInHistory(page, -1);
  await stepInHistory(page, -1);
  await expect(page).toHaveURL('/gallery/wizards');
  await expect(page.locator('tlm-flow')).toHaveCount(0);
  expect(await control.calls('wizard/cancel')).toHaveLength(1);

  // Nothing leads forward to a wizard that is over.
  await stepInHistory(page, 1);
  await expect(page).toHaveURL('/gallery/wizards');
  await expect(page.locator('tlm-flow')).toHaveCount(0);

  await page.getByRole('button', { name: 'Start a wizard' }).click();
  await expect(heading(page)).toHaveText('Step “start”');
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
  expect(await control.calls('wizard/cancel')).toHaveLength(1);

  // After the wizard's own way back, the browser's goes on from there.
  await page.getByRole('button', { name: 'Back' }).last().click();
  await expect(heading(page)).toHaveText('Step “start”');
  await stepInHistory(page, -1);
  await expect(page).toHaveURL('/gallery/wizards');
});

test('stays where it is when the browser jumps back into an earlier run of it', async ({ page }) => {
  const toName = async () => {
    await next(page).last().click();
    await expect(heading(page)).toHaveText('Step “prices”');
    await next(page).last().click();
    await expect(heading(page)).toHaveText('Step “name”');
  };
  await toName();
  await page.getByLabel('Your name').fill('Ada');
  await next(page).last().click();
  await expect(heading(page)).toHaveText('Step “done”');
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(page.locator('tlm-flow')).toHaveCount(0);

  await page.getByRole('button', { name: 'Start a wizard' }).click();
  await expect(heading(page)).toHaveText('Step “start”');
  await toName();
  // Behind this run's two steps and the page between them lie those of the first.
  for (const pages of [-5, -6]) {
    await stepInHistory(page, pages);
    await expect(page).toHaveURL(/\/name$/);
    await expect(heading(page)).toHaveText('Step “name”');
  }
  await stepInHistory(page, -1);
  await expect(heading(page)).toHaveText('Step “prices”');
  await next(page).last().click();
  await expect(heading(page)).toHaveText('Step “name”');
  await expect(page.getByLabel('Your name')).toHaveValue('');
});

test('asks once before quitting, and tells the server although it does not answer', async ({ page, control }) => {
  const quit = page.getByRole('button', { name: 'Close' });
  await quit.evaluate(tapTwice);
  await question(page).getByRole('button', { name: 'Continue' }).click();
  await expect(question(page)).toHaveCount(0);
  await letTimePass(page, 400);
  await expect(question(page)).toHaveCount(0);
  expect(await control.calls('wizard/cancel')).toHaveLength(0);

  await control.hold('wizard/cancel');
  await quit.click();
  await question(page).getByRole('button', { name: 'Quit' }).click();
  await expect(page).toHaveURL('/gallery/wizards');
  await expect.poll(() => control.calls('wizard/cancel')).toHaveLength(1);
});

test('the back button closes what lies on top, then steps back, then leaves the page', async ({ page }) => {
  await next(page).click();
  await expect(heading(page)).toHaveText('Step “prices”');
  await page.getByRole('button', { name: 'Close' }).last().click();
  await expect(question(page)).toBeVisible();

  await pressBackButton(page, 2);
  await expect(question(page)).toHaveCount(0);
  await expect(heading(page)).toHaveText('Step “prices”');

  await pressBackButton(page);
  await expect(heading(page)).toHaveText('Step “start”');
  await pressBackButton(page);
  await question(page).getByRole('button', { name: 'Quit' }).click();
  await expect(page).toHaveURL('/gallery/wizards');

  await page.goto('/gallery');
  await page.getByRole('link', { name: 'Modal pages' }).click();
  await page.getByRole('button', { name: 'Card' }).click();
  await expect(page.locator('ion-modal')).toBeVisible();
  await pressBackButton(page);
  await expect(page.locator('ion-modal')).toHaveCount(0);
  await expect(page).toHaveURL('/gallery/overlays');
  await pressBackButton(page);
  await expect(page).toHaveURL('/gallery');
});
