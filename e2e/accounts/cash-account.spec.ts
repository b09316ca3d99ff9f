import { AccountsScreen } from '../screens/accounts-screen';
import { pressBackButton } from '../support/back-button';
import { expect, test } from '../support/test';

let accounts: AccountsScreen;

test.beforeEach(async ({ page }) => {
  accounts = new AccountsScreen(page);
});

const place = 'Where is your account?';
const address = async () => {
  await accounts.field('Street and number').fill('Rosengasse 12');
  await accounts.field('Postcode').fill('4051');
  await accounts.field('City').pressSequentially('Basel');
};

test('an account in Britain goes through every step, with a refusal at each, and arrives as typed', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  await accounts.logInAndOpen();
  await accounts.add('Add a bank account');
  await takePicture('cash-1-start');
  await accounts.goOnTo(place, 'Start');
  await expect(accounts.field('Currency')).toContainText('Swiss franc');
  await accounts.choose('Country', 'United Kingdom');
  // Proposed is the first one of the server, which is not the first in the list.
  await expect(accounts.field('Currency')).toContainText('Pound sterling (GBP)');
  await accounts.field('Currency').click();
  await expect(accounts.sheet.locator('tlm-lookup-list-item').first()).toContainText('Euro');
  await accounts.pick('Euro');
  await page.getByText('Further credit account', { exact: true }).click();
  await takePicture('cash-2-location');
  await control.refuse('cashAccounts/details', { text: 'Not in this country.', field: 'countryId' });
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('Not in this country.');
  await accounts.goOnTo('Your bank account');

  await accounts.field('Number of the institution’s account').fill('0001');
  await accounts.field('Name of the institution’s account').fill('Thames Trust');
  await accounts.field('Account number').fill('00123456');
  await accounts.field('Sort code').pressSequentially('04-00-0');
  await takePicture('cash-3-details');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('6 digits');
  await accounts.field('Sort code').press('End');
  await accounts.field('Sort code').pressSequentially('4');
  await accounts.goOnTo('Your bank');

  await accounts.field('Name of the bank').fill('Thames Bank');
  await accounts.field('SWIFT code (BIC)').pressSequentially('THAMGB2');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('8 or 11 characters');
  await accounts.field('SWIFT code (BIC)').press('End');
  await accounts.field('SWIFT code (BIC)').pressSequentially('L');
  await accounts.goOnTo('Your address');

  await expect(accounts.field('Country')).toContainText('Switzerland');
  await address();
  await control.refuse('cashAccounts/verify', { text: 'There is no such street.', field: 'STREET' });
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('no such street');
  await accounts.goOnTo('Check your details');

  await expect(accounts.summaryValue('Account number')).toHaveText('00123456');
  await expect(accounts.summaryValue('Sort code')).toHaveText('040004');
  await expect(accounts.summaryValue('Currency')).toContainText('Euro');
  await expect(accounts.summaryValue('Country')).toHaveText(['United Kingdom', 'Switzerland']);
  await takePicture('cash-4-summary');
  await control.fail('cashAccounts/save');
  await accounts.press('Save account');
  await accounts.answer('OK');
  await expect(accounts.heading).toHaveText('Check your details');
  await accounts.goOnTo('Your bank account has been added', 'Save account');
  await accounts.press('Done');
  await expect(accounts.card('Thames Bank')).toContainText('3456');
  await accounts.manage('Thames Bank', 'Set as default');
  await expect(accounts.card('Thames Bank')).toContainText('Default');
});

test('a Swiss IBAN is checked and names its bank, so that nobody asks for it', async ({ page, control }) => {
  await accounts.logInAndOpen('10000016');
  await accounts.press('Add an account');
  await accounts.pick('Add a bank account');
  await accounts.goOnTo(place, 'Start');
  await accounts.goOnTo('Your bank account');
  await accounts.field('IBAN').pressSequentially('CH93 0070 0114 8002 2955 6');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('no valid IBAN');
  await accounts.field('IBAN').fill('CH79 0070 0114 8002 2955');
  await accounts.field('IBAN').pressSequentially(' 6');
  await accounts.press('Next');
  await expect(accounts.heading).toHaveText('Your address');
  const [bank, beneficiary] = (await control.calls('cashAccounts')).slice(-2);
  expect([bank.action, beneficiary.action]).toEqual(['bankDetails', 'beneficiaryDetails']);
  expect(beneficiary.body).toMatchObject({ bankAccount: { fields: { fieldset: [] } } });
  await pressBackButton(page);
  await expect(accounts.heading).toHaveText('Your bank account');
  await expect(accounts.field('IBAN')).toHaveValue('CH79 0070 0114 8002 2955 6');
  await accounts.goOnTo('Your address');
  await address();
  await accounts.goOnTo('Check your details');
  await accounts.goOnTo('Your bank account has been added', 'Save account');
  await accounts.press('Done');
  await expect(accounts.card('Limmatbank')).toContainText('9556');
});

test('a changed account keeps what was left alone', async ({ control }) => {
  await accounts.logInAndOpen();
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await accounts.goOnTo(place, 'Start');
  await expect(accounts.field('Country')).toContainText('Germany');
  await accounts.goOnTo('Your bank account');
  await expect(accounts.field('IBAN')).toHaveAttribute('placeholder', /•3000$/);
  await accounts.goOnTo('Your bank');
  const [{ body }] = (await control.calls('cashAccounts')).slice(-1);
  expect(body).toMatchObject({
    bankAccount: {
      fields: { fieldset: [{ name: 'IBAN', value: null, displayValue: expect.stringMatching(/•3000$/) }, {}] },
    },
  });
  await accounts.field('Name of the bank').fill('Nordhafen Bank AG');
  await accounts.goOnTo('Your address');
  await accounts.goOnTo('Check your details');
  await accounts.goOnTo('Your bank account has been changed', 'Save account');
  await accounts.press('Done');
  await expect(accounts.card('Nordhafen Bank AG')).toContainText('3000');
  await expect(accounts.cards).toHaveCount(3);
});

test('announces that the change is to be confirmed by a code', async ({ page }) => {
  await accounts.logInAndOpen('10000041');
  await accounts.manage('Rheinbank Basel', 'Edit bank account');
  await expect(page.getByText('Keep your phone to hand')).toBeVisible();
});
