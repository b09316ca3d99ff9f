import type { Locator, Page } from '@playwright/test';
import { AccountsScreen } from '../screens/accounts-screen';
import { MoreScreen } from '../screens/more-screen';
import { pressBackButton } from '../support/back-button';
import { stepInHistory } from '../support/history';
import { expect, test } from '../support/test';

interface Wizard {
  userId?: string;
  /** From the page that the participant returns to once the wizard is left. */
  start: (page: Page) => Promise<void>;
  /** The page with the field, and the one before it. */
  before: string;
  next: string;
  heading: string;
  field: string;
}

const addAccount = (kind: string, heading?: string) => async (page: Page) => {
  const accounts = new AccountsScreen(page);
  await accounts.add(kind);
  if (heading) {
    await accounts.goOnTo(heading, 'Start');
  }
};

const wizards: Record<string, Wizard> = {
  'a bank account': {
    start: addAccount('Add a bank account', 'Where is your account?'),
    before: 'Where is your account?',
    next: 'Next',
    heading: 'Your bank account',
    field: 'IBAN',
  },
  'an older bank account': {
    userId: '10000040',
    start: addAccount('Add a bank account'),
    before: 'Before you start',
    next: 'Start',
    heading: 'Your bank account',
    field: 'IBAN',
  },
  'a brokerage account': {
    start: async (page) => {
      await addAccount('Add a brokerage account', 'Your brokerage account')(page);
      await new AccountsScreen(page).field('Brokerage account number').fill('12345');
    },
    before: 'Your brokerage account',
    next: 'Next',
    heading: 'Account holder and broker',
    field: 'Clearing information',
  },
  'a task': {
    start: async (page) => {
      await new MoreScreen(page).tab('Tasks').click();
      await page.locator('tlm-task-widget', { hasText: 'Choose your dividend' }).getByRole('button').click();
      await page.getByRole('radio', { name: 'As new shares' }).click();
    },
    before: 'Dividend',
    next: 'Continue',
    heading: 'Details',
    field: 'Reference',
  },
};

for (const [name, { userId, start, before, next, heading, field }] of Object.entries(wizards)) {
  test(`what is being typed into ${name} is there again after every way back, and gone with the wizard`, async ({
    page,
  }) => {
    test.slow();
    const accounts = new AccountsScreen(page);
    const entry: Locator = accounts.field(field);
    const waysBack = [() => accounts.press('Back'), () => pressBackButton(page), () => stepInHistory(page, -1)];
    await accounts.logInAndOpen(userId);
    await start(page);
    await expect(accounts.heading).toHaveText(before);
    await accounts.goOnTo(heading, next);
    let typed = '';
    for (const goBack of waysBack) {
      typed += 'C';
      await entry.press('End');
      await entry.pressSequentially('C');
      await goBack();
      await expect(accounts.heading).toHaveText(before);
      await accounts.goOnTo(heading, next);
      await expect(entry).toHaveValue(typed);
    }

    await accounts.press('Close');
    await accounts.alert.getByRole('button').first().click();
    await expect(page).toHaveURL(/\/main\//);
    await start(page);
    await accounts.goOnTo(heading, next);
    await expect(entry).toHaveValue('');
  });
}
