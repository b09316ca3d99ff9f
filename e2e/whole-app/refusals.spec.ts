import type { Locator, Page } from '@playwright/test';
import { demoPassword } from '../../participant-server/participants/people';
import { MoreScreen } from '../screens/more-screen';
import { holdNextAnswer } from '../support/held-answer';
import { expect, test } from '../support/test';

const press = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last().click();

/** What begins on one of the tabs, and the call without which it can't. */
const beginnings: [tab: string, service: string, begin: (page: Page) => Promise<void>][] = [
  ['Overview', 'orderEntry/products', (page) => press(page, 'Transact')],
  ['Tasks', 'tavElections/introduction', (page) => openTask(page, 'Tax on RSU 2022')],
  ['Tasks', 'taxResidence/init', (page) => openTask(page, 'Complete your tax data')],
  ['More', 'satisfactionSurvey/init', (page) => press(page, 'Give feedback')],
];

const openTask = (page: Page, title: string) =>
  page.locator('tlm-task-widget', { hasText: title }).getByRole('button').click();

test('what can’t be begun says why at once, and on no later page', async ({ page, control }) => {
  const app = new MoreScreen(page);
  const reasons = page.getByText(/^Refused: /).filter({ visible: true });
  const { taxElections } = await control.participant('10000065');
  await control.change('10000001', { taxElections });
  await app.logInAndOpen();
  for (const [tab, service, begin] of beginnings) {
    await app.tab(tab).click();
    await control.refuse(service, { text: `Refused: ${service}` });
    await begin(page);
    await expect(app.alert).toContainText(`Refused: ${service}`);
    await app.answer('OK');
    // An answer without anything to choose or to read opens no empty page.
    await control.answer(service, {});
    await begin(page);
    await expect(app.alert).toContainText('Something went wrong on our side.');
    await app.answer('OK');
    await expect(page).toHaveURL(new RegExp(`/main/tabs/${tab.toLowerCase()}$`));
    // This page shows what the server says to it.
    await app.open();
    await app.row('Accounts').click();
    await expect(page.locator('tlm-bank-account-widget')).toHaveCount(3);
    await expect(reasons).toHaveCount(0);
    await press(page, 'Back');
  }
});

/** A sheet, what is done in it, how it is closed, and where the page beneath leads to. */
interface Sheet {
  open: (page: Page) => Promise<void>;
  service: string;
  save: (sheet: Locator) => Promise<void>;
  close: string;
  leave: (page: Page) => Promise<void>;
  next: RegExp;
}

const sheets: Record<string, Sheet> = {
  'share prices': {
    open: (page) => press(page, 'Choose share prices'),
    service: 'preferences/save',
    save: async (sheet) => {
      await sheet.getByRole('button', { name: 'Brenholt registered share' }).click();
      await sheet.getByRole('button', { name: 'Done' }).click();
    },
    close: 'Cancel',
    leave: (page) => new MoreScreen(page).tab('Tasks').click(),
    next: /\/main\/tabs\/tasks$/,
  },
  'the password': {
    open: async (page) => {
      await new MoreScreen(page).open();
      await page.getByRole('button', { name: 'Security' }).click();
      await press(page, 'Change password');
    },
    service: 'authentication/passwordChange',
    save: async (sheet) => {
      await sheet.locator('input[name=oldPassword]').fill(demoPassword);
      await sheet.locator('input[name=newPassword]').fill('Spring-2026');
      await sheet.locator('input[name=confirmPassword]').fill('Spring-2026');
      await sheet.getByRole('button', { name: 'Change password' }).click();
    },
    close: 'Close',
    leave: (page) => press(page, 'Back'),
    next: /\/main\/tabs\/more$/,
  },
  'an agreement': {
    open: async (page) => {
      const app = new MoreScreen(page);
      await app.open();
      await app.row('Agreements').click();
      await page.locator('tlm-agreement-widget', { hasText: 'Rules of the Share Purchase Plan' }).click();
    },
    service: 'agreements/submit',
    save: (sheet) => sheet.getByRole('button', { name: 'Accept', exact: true }).click(),
    close: 'Close',
    leave: (page) => press(page, 'Back'),
    next: /\/main\/tabs\/more$/,
  },
};

test('a sheet closed while it saves leaves a page that can be used, and a refusal still arrives', async ({
  page,
  control,
}) => {
  const app = new MoreScreen(page);
  await app.logInAndOpen();
  for (const [name, { open, service, save, close, leave, next }] of Object.entries(sheets)) {
    await test.step(name, async () => {
      const answer = await holdNextAnswer(page, new RegExp(service));
      await control.refuse(service, { text: `Refused: ${service}` });
      await app.tab('Overview').click();
      await open(page);
      await save(app.sheet);
      await answer.isHeld;
      await app.sheet.getByRole('button', { name: close, exact: true }).click();
      await expect(app.sheet).toHaveCount(0);
      await leave(page);
      await expect(page).toHaveURL(next);
      await answer.release();
      await expect(app.alert).toContainText(`Refused: ${service}`);
      await app.answer('OK');
    });
  }
});
