import type { Page } from '@playwright/test';
import { usualAccounts } from '../../participant-server/participants/accounts';
import { AccountsScreen } from '../screens/accounts-screen';
import { pressBackButton } from '../support/back-button';
import { stepInHistory } from '../support/history';
import { holdNextOverlay } from '../support/held-overlay';
import { expect, test } from '../support/test';

let accounts: AccountsScreen;

test.beforeEach(async ({ page }) => {
  accounts = new AccountsScreen(page);
  await accounts.logInAndOpen('10000040');
});

const number = 'Your bank account';
const holder = 'Who holds the account?';
const bank = 'Your bank';
const summary = 'Check your details';

test('a new account goes through every step, with a refusal at each, and arrives as typed', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  await accounts.add('Add a bank account');
  await accounts.goOnTo(number, 'Start');
  await expect(accounts.field('Country of the account')).toContainText('Switzerland');
  await expect(accounts.field('Currency')).toContainText('Swiss Franc (CHF)');
  await accounts.choose('Country of the account', 'Canada');
  await expect(accounts.field('Currency')).not.toContainText('CHF');
  await expect(accounts.field('Account number')).toBeVisible();
  await accounts.choose('Country of the account', 'United Kingdom');
  await expect(accounts.field('Currency')).toContainText('British Pound (GBP)');
  await accounts.choose('Currency', 'Euro');
  await accounts.field('IBAN').pressSequentially('gb29nwbk60161331926818');
  await takePicture('legacy-1-number');
  await accounts.expectNoBarriers();
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('not valid');
  await accounts.field('IBAN').press('End');
  await accounts.field('IBAN').press('Backspace');
  await accounts.field('IBAN').pressSequentially('9');
  await accounts.goOnTo(holder);

  await expect(accounts.field('IBAN')).toHaveCount(1);
  await expect(accounts.field('IBAN')).toBeDisabled();
  await expect(accounts.field('IBAN')).toHaveValue('GB29NWBK60161331926819');
  await accounts.choose('Country', 'United States');
  await expect(page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last()).toBeDisabled();
  await accounts.field('Region').fill('IL');
  await accounts.field('Account holder').fill('Somebody Else');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('held in your name');
  await takePicture('legacy-2-holder');
  await accounts.expectNoBarriers();
  await accounts.field('Account holder').fill('Ralf Imhof');
  await accounts.goOnTo(bank);

  // Two banks begin so, one has the whole code.
  const swift = accounts.field('SWIFT code (BIC)').first();
  await swift.pressSequentially('NH');
  await swift.blur();
  expect(await control.calls('bankAccounts/bankSearch')).toHaveLength(0);
  await swift.press('End');
  await swift.pressSequentially('BK');
  await swift.blur();
  await expect(page.getByText('enter the name of your bank yourself')).toBeVisible();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(accounts.field('Name of the bank')).toHaveValue('');
  await swift.press('End');
  await swift.pressSequentially('DEFF');
  await swift.blur();
  await expect(accounts.field('Name of the bank')).toHaveValue('Nordhafen Bank');
  await expect(accounts.field('Bank code')).toHaveValue('37040044');
  await page.getByRole('switch', { name: 'Add a further credit account' }).click();
  await accounts.field('Number of the institution’s account').fill('00445566');
  await accounts.field('Name of the institution’s account').fill('Clearing House');
  await page.getByRole('switch', { name: 'Add a correspondent bank' }).click();
  await expect(page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last()).toBeDisabled();
  await accounts.field('SWIFT code (BIC)').last().fill('WRONG');
  await accounts.field('Bank code').last().fill('021000089');
  await accounts.field('Name of the bank').last().fill('Lakeshore Trust');
  await accounts.field('City').fill('Chicago');
  await accounts.field('Account number').pressSequentially('0007788');
  await takePicture('legacy-3-bank');
  await accounts.expectNoBarriers();
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('8 or 11 characters');
  await accounts.field('SWIFT code (BIC)').last().fill('LKSHUS33');
  await accounts.goOnTo(summary);

  await expect(accounts.summaryValue('IBAN')).toHaveText('GB29NWBK60161331926819');
  await expect(accounts.summaryValue('Currency')).toHaveText('Euro (EUR/€)');
  await expect(accounts.summaryValue('Number of the institution’s account')).toHaveText('00445566');
  await expect(accounts.summaryValue('SWIFT code \\(BIC\\)')).toHaveText(['NHBKDEFFXXX', 'LKSHUS33']);
  await expect(accounts.summaryValue('Account number')).toHaveText('0007788');
  await takePicture('legacy-4-summary');
  await accounts.expectNoBarriers();
  const save = page.getByRole('button', { name: 'Save account' });
  await expect(save).toBeDisabled();
  await page.getByText('I have checked these details').click();
  await control.refuse('bankAccounts/save', { text: 'This account is already known.' });
  await save.click();
  await expect(page.locator('tlm-banner-container').filter({ visible: true })).toContainText('already known');
  await expect(accounts.heading).toHaveText(summary);
  await accounts.goOnTo('Your bank account has been added', 'Save account');
  await accounts.press('Done');
  await expect(accounts.card('6819')).toContainText('Nordhafen Bank');
});

test('a changed account keeps what was left alone, takes what was typed over and misses what was emptied', async ({
  page,
  control,
}) => {
  test.slow();
  const next = page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last();
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await accounts.goOnTo(number, 'Start');
  const iban = accounts.field('IBAN');
  await expect(iban).toHaveAttribute('placeholder', /3000$/);
  await expect(accounts.field('Country of the account')).toBeDisabled();
  await iban.pressSequentially('9');
  await iban.press('Backspace');
  await iban.blur();
  await expect(next).toBeDisabled();
  await accounts.press('Back');
  await accounts.goOnTo(number, 'Start');
  await expect(iban).toHaveAttribute('placeholder', '');
  await expect(next).toBeDisabled();

  // Begun anew, it takes up the account anew.
  await accounts.press('Close');
  await accounts.answer('Leave');
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await accounts.goOnTo(number, 'Start');
  await expect(iban).toHaveAttribute('placeholder', /3000$/);
  await accounts.goOnTo(holder);
  await accounts.field('City').pressSequentially('Bern');
  await accounts.field('Postcode').pressSequentially('3');
  await accounts.field('Postcode').press('Backspace');
  await accounts.goOnTo(bank);
  const [details, holderCall] = (await control.calls('bankAccounts')).slice(-2);
  expect(details.body).toMatchObject({
    bankAccount: {
      accountNumber: { value: null, displayValue: expect.stringMatching(/3000$/) },
      country: { code: 'DE' },
      accountCurrency: { code: 'EUR' },
    },
  });
  expect(holderCall.body).toMatchObject({
    bankAccount: {
      accountName: { value: null, displayValue: expect.stringMatching(/mhof$/) },
      beneficiaryAddress: {
        street: [{ value: null, displayValue: expect.stringMatching(/e 12$/) }, { value: null }, { value: null }],
        city: { value: 'Bern', displayValue: null },
        postalCode: { value: '', displayValue: null },
      },
    },
  });

  // Pressed while the bank is still looked up, Next sends what the search has brought.
  const releaseSearch = await control.hold('bankAccounts/bankSearch');
  await accounts.field('SWIFT code (BIC)').fill('RHBKCHBB');
  await accounts.press('Next');
  await releaseSearch();
  await expect(accounts.heading).toHaveText(summary);
  await expect(accounts.summaryValue('Name of the bank')).toHaveText('Rheinbank Basel');
  await expect(accounts.summaryValue('City')).toHaveText('Bern');
  await page.getByText('I have checked these details').click();
  await accounts.goOnTo('Your bank account has been changed', 'Save account');
  await accounts.press('Done');
  await expect(accounts.card('3000')).toContainText('Rheinbank Basel');
});

test('a step whose answer lacks what it shows stays closed, and opens at the next try', async ({ control }) => {
  test.slow();
  const failAt = async (service: string, answer: object, goOn: () => Promise<void>) => {
    await control.answer(`bankAccounts/${service}`, answer);
    await goOn();
    await expect(accounts.alert).toContainText('Something went wrong');
    await accounts.answer('OK');
  };
  const edit = () => accounts.manage('Nordhafen Bank', 'Edit bank account');
  await failAt('get', { bankAccount: {}, countries: [], currencies: [] }, edit);
  await edit();
  await accounts.goOnTo(number, 'Start');
  await failAt('details', {}, () => accounts.press('Next'));
  await accounts.goOnTo(holder);
  await failAt('bank', {}, () => accounts.press('Next'));
  await accounts.goOnTo(bank);
  await expect(accounts.field('Name of the bank')).toHaveValue('Nordhafen Bank');
});

test('Back and Quit keep the entries until they are given up', async ({ page, control }) => {
  await accounts.add('Add a bank account');
  await accounts.goOnTo(number, 'Start');
  await accounts.choose('Currency', 'Euro');
  // Nobody can correct a number while it is being checked.
  const iban = accounts.field('IBAN');
  await iban.fill('CH9300762011623852957');
  const release = await control.hold('bankAccounts/details');
  await Promise.all([page.waitForRequest(/bankAccounts\/details/), accounts.press('Next')]);
  await iban.focus();
  await page.keyboard.insertText('CH7900700114800229556');
  await release();
  await expect(accounts.heading).toHaveText(holder);
  await expect(iban).toHaveCount(1);
  await expect(iban).toHaveValue('CH9300762011623852957');
  await pressBackButton(page);
  await expect(accounts.heading).toHaveText(number);
  await expect(accounts.field('IBAN')).toHaveValue('CH9300762011623852957');
  await expect(accounts.field('Currency')).toContainText('Euro');
  await accounts.press('Close');
  await accounts.answer('Continue editing');
  await expect(accounts.field('IBAN')).toHaveValue('CH9300762011623852957');
  await accounts.press('Close');
  await accounts.answer('Leave');
  await expect(page).toHaveURL(/bank-accounts$/);
  await expect.poll(() => control.calls('wizard/cancel')).toHaveLength(1);
});

test('the currency follows the country also on a page that was left and opened again', async ({ control }) => {
  test.slow();
  const currency = accounts.field('Currency');
  const leaveAndReturn = async () => {
    await accounts.goOnTo('Before you start', 'Back');
    await expect(currency).toHaveCount(0);
    await accounts.goOnTo(number, 'Start');
  };
  await accounts.add('Add a bank account');
  await accounts.goOnTo(number, 'Start');
  await accounts.choose('Country of the account', 'United Kingdom');
  await accounts.choose('Currency', 'Euro');
  await leaveAndReturn();
  await accounts.choose('Country of the account', 'United Kingdom');
  await expect(currency).toContainText('Euro');
  await leaveAndReturn();
  await accounts.choose('Country of the account', 'Switzerland');
  await expect(currency).toContainText('Swiss Franc');
  await accounts.field('IBAN').fill('CH9300762011623852957');
  await accounts.goOnTo(holder);
  expect(await control.calls('bankAccounts/details')).toMatchObject([
    { body: { bankAccount: { country: { code: 'CH' }, accountCurrency: { code: 'CHF' } } } },
  ]);
});

test('accounts between the banks are not sent once the server no longer asks for them', async ({ page, control }) => {
  test.slow();
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await accounts.goOnTo(number, 'Start');
  await accounts.goOnTo(holder);
  await accounts.goOnTo(bank);
  await page.getByRole('switch', { name: 'Add a further credit account' }).click();
  await accounts.field('Number of the institution’s account').fill('00445566');
  await page.getByRole('switch', { name: 'Add a correspondent bank' }).click();
  await accounts.goOnTo(holder, 'Back');
  await expect(page.getByRole('switch')).toHaveCount(0);
  await control.answer('bankAccounts/bank', {
    bankAccount: { bank: { swiftId: 'NHBKDEFFXXX', bankName: 'Nordhafen Bank' } },
  });
  await accounts.goOnTo(bank);
  await accounts.goOnTo(summary);
  expect(await control.calls('bankAccounts/verify')).toMatchObject([
    { body: { bankAccount: { furtherCreditInfo: { accountNumber: null }, correspondentBank: null } } },
  ]);
});

test('the bank that was looked up for one account is not taken for another one', async ({ control }) => {
  test.slow();
  const name = accounts.field('Name of the bank');
  await accounts.add('Add a bank account');
  await accounts.goOnTo(number, 'Start');
  await accounts.field('IBAN').fill('CH9300762011623852957');
  await accounts.goOnTo(holder);
  await accounts.goOnTo(bank);
  await accounts.field('SWIFT code (BIC)').fill('RHBKCHBB');
  await accounts.field('SWIFT code (BIC)').blur();
  await expect(name).toHaveValue('Rheinbank Basel');
  await accounts.goOnTo(holder, 'Back');
  await accounts.goOnTo(number, 'Back');
  await accounts.field('IBAN').fill('CH7900700114800229556');
  await accounts.goOnTo(holder);
  await control.answer('bankAccounts/bank', {
    enableFurtherCreditSection: true,
    bankAccount: { bank: { swiftId: 'LIMMCHZZ', bankName: 'Limmatbank', bankCode: null } },
  });
  await accounts.goOnTo(bank);
  await expect(name).toHaveValue('Limmatbank');
  await accounts.goOnTo(summary);
  expect(await control.calls('bankAccounts/verify')).toMatchObject([
    { body: { bankAccount: { bank: { swiftId: 'LIMMCHZZ', bankName: 'Limmatbank', bankCode: null } } } },
  ]);
});

test('a correspondent bank that is left out and taken up again keeps its stored account', async ({ page, control }) => {
  test.slow();
  const details = {
    CORRESPONDENT_SWIFT: 'LKSHUS33',
    CORRESPONDENT_NAME: 'Lakeshore Trust',
    CORRESPONDENT_CODE: '021000089',
    CORRESPONDENT_CITY: 'Chicago',
    CORRESPONDENT_ACCOUNT: '00077889',
  };
  await control.change('10000040', {
    accounts: usualAccounts('Ralf Imhof').map((account) => ({ ...account, details })),
  });
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await accounts.goOnTo(number, 'Start');
  await accounts.goOnTo(holder);
  await accounts.goOnTo(bank);
  const correspondent = page.getByRole('switch', { name: 'Add a correspondent bank' });
  await correspondent.click();
  await accounts.goOnTo(summary);
  await expect(accounts.summaryValue('Account number')).toHaveCount(0);
  await accounts.goOnTo(bank, 'Back');
  await correspondent.click();
  await accounts.goOnTo(summary);
  await expect(accounts.summaryValue('Account number')).toHaveText(/7889$/);
});

const backButtons: Record<string, (page: Page) => Promise<void>> = {
  wizard: () => accounts.press('Back'),
  phone: (page) => pressBackButton(page),
  browser: (page) => stepInHistory(page, -1),
};

for (const [owner, goBack] of Object.entries(backButtons)) {
  test(`the ${owner}’s back button does not part a code that is being typed from its bank`, async ({
    page,
    control,
  }) => {
    test.slow();
    await accounts.manage('Nordhafen Bank', 'Edit bank account');
    await accounts.goOnTo(number, 'Start');
    await accounts.goOnTo(holder);
    await accounts.goOnTo(bank);
    const release = await control.hold('bankAccounts/bankSearch');
    await accounts.field('SWIFT code (BIC)').fill('RHBKCHBB');
    await goBack(page);
    await expect(page.locator('ion-loading')).toBeVisible();
    await expect(page).toHaveURL(/bank-details$/);
    await release();
    await expect(accounts.field('Name of the bank')).toHaveValue('Rheinbank Basel');
    await expect(page.locator('ion-loading')).toHaveCount(0);

    await goBack(page);
    await expect(accounts.heading).toHaveText(holder);
    await accounts.goOnTo(bank);
    await accounts.goOnTo(summary);
    expect(await control.calls('bankAccounts/verify')).toMatchObject([
      { body: { bankAccount: { bank: { swiftId: 'RHBKCHBBXXX', bankName: 'Rheinbank Basel', bankCode: '00762' } } } },
    ]);
  });
}

test('a bank that is found before the spinner has come up lets the participant type on', async ({ page, control }) => {
  test.slow();
  await accounts.manage('Nordhafen Bank', 'Edit bank account');
  await accounts.goOnTo(number, 'Start');
  await accounts.goOnTo(holder);
  await accounts.goOnTo(bank);
  await expect(page.locator('ion-loading')).toHaveCount(0);
  const name = accounts.field('Name of the bank');
  const spinner = await holdNextOverlay(page, 'ionLoadingWillPresent');
  const release = await control.hold('bankAccounts/bankSearch');
  await accounts.field('SWIFT code (BIC)').fill('RHBKCHBB');
  await name.tap();
  await spinner.untilHeld();
  await release();
  await expect(name).toHaveValue('Rheinbank Basel');
  await expect(name).toBeFocused();

  const leavings = await name.evaluateHandle((field) => {
    const times: number[] = [];
    field.addEventListener('blur', ({ timeStamp }) => times.push(timeStamp));
    return times;
  });
  await spinner.release();
  await expect(page.locator('ion-loading')).toHaveCount(0);
  expect(await leavings.jsonValue()).toEqual([]);
});
