import { type Spouse, usualAccounts } from '../../participant-server/participants/accounts';
import { AccountsScreen } from '../screens/accounts-screen';
import type { Control } from '../support/control';
import { pressBackButton } from '../support/back-button';
import { expect, test } from '../support/test';

let accounts: AccountsScreen;

test.beforeEach(async ({ page }) => {
  accounts = new AccountsScreen(page);
  await accounts.logInAndOpen();
});

const account = 'Your brokerage account';

test('a joint account in Germany takes all steps, a refusal at each of them, and arrives as typed', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  await accounts.add('Add a brokerage account');
  await expect(accounts.heading).toHaveText('Before you start');
  await takePicture('brokerage-1-start');
  await accounts.expectNoBarriers();
  await accounts.goOnTo(account, 'Start');
  await expect(accounts.field('Country of the brokerage account')).toContainText('Switzerland');
  await accounts.choose('Country of the brokerage account', 'Germany');
  await expect(page.getByText('held jointly by you and your spouse')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last()).toBeDisabled();
  await accounts.field('Brokerage account number').pressSequentially('12');
  await takePicture('brokerage-2-location');
  await accounts.expectNoBarriers();
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('at least four digits');
  await accounts.field('Brokerage account number').fill('0012345');
  await accounts.field('Brokerage account number').pressSequentially('6');
  await accounts.goOnTo('Who holds the account?');

  await accounts
    .field('Joint account')
    .or(page.getByText('Joint account', { exact: true }))
    .first()
    .click();
  await takePicture('brokerage-3-type');
  await accounts.expectNoBarriers();
  await accounts.goOnTo('Account holder and broker');

  await expect(accounts.field('Account holder')).toHaveValue('Anna Keller');
  await accounts.field('Account holder').fill('Somebody Else');
  await accounts.field('Broker’s email address').pressSequentially('desk@rhein-brokers.test');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('held in your name');
  await takePicture('brokerage-4-details');
  await accounts.expectNoBarriers();
  await accounts.field('Account holder').fill('Anna and Max Keller');
  await accounts.goOnTo('Your broker');
  await accounts.expectNoBarriers();

  await accounts.field('Name of the broker').fill('Rhein Brokers');
  await accounts.field('Bank code (BLZ)').fill('0700123');
  await accounts.field('SWIFT code (BIC)').pressSequentially('RHBRDEFF');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('8 digits');
  await accounts.field('Bank code (BLZ)').press('End');
  await accounts.field('Bank code (BLZ)').pressSequentially('4');
  await accounts.goOnTo('Tax details');

  await accounts.field('Tax identification number (TIN)').fill('0123456789');
  await expect(accounts.field('First name')).toBeVisible();
  await takePicture('brokerage-5-taxpayer');
  await accounts.expectNoBarriers();
  // A question that nobody has answered looks like neither answer, nor like a mistake.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await expect(accounts.fieldMessages).toHaveCount(0);
  await accounts.answerQuestion('My spouse is liable to tax in Germany', 'Yes');
  await accounts.field('Mr').click();
  await accounts.field('First name').fill('Max');
  await accounts.field('Last name').fill('Keller');
  await accounts.field('Date of birth').click();
  await accounts.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(accounts.sheet).toHaveCount(0);
  await accounts.field('Tax identification number (TIN)').last().fill('00987654321');
  await accounts.answerQuestion('My spouse has the same address as me', 'Yes');
  await expect(page.getByText('Address of your spouse')).toBeHidden();
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('11 digits');
  await accounts.field('Tax identification number (TIN)').first().press('End');
  await accounts.field('Tax identification number (TIN)').first().pressSequentially('0');
  await accounts.goOnTo('Check your details');

  await expect(accounts.summaryValue('Brokerage account number')).toHaveText('00123456');
  await expect(accounts.summaryValue('Bank code \\(BLZ\\)')).toHaveText('07001234');
  await expect(accounts.summaryValue('Tax identification number')).toHaveText(['01234567890', '00987654321']);
  await expect(accounts.summaryValue('Name')).toHaveText('Max Keller');
  await takePicture('brokerage-6-summary');
  await accounts.expectNoBarriers();
  const save = page.getByRole('button', { name: 'Save account' });
  await expect(save).toBeDisabled();
  await page.getByText('I have checked these details').click();
  await control.refuse('bankAccounts/save', { text: 'This account is already known.' });
  await save.click();
  await expect(page.locator('tlm-banner-container').filter({ visible: true })).toContainText('already known');
  await expect(accounts.heading).toHaveText('Check your details');
  await accounts.goOnTo('Your brokerage account has been added', 'Save account');
  await takePicture('brokerage-7-confirmation');
  await accounts.expectNoBarriers();
  await accounts.press('Done');
  await expect(accounts.card('Rhein Brokers')).toContainText('3456');
  expect(
    (await control.calls('bankAccounts')).filter(({ status }) => status === 200).map(({ action }) => action),
  ).toEqual(['list', 'get', 'details', 'bank', 'verify', 'tin', 'save', 'list']);

  // The next account there is personal, and its tax number is known.
  await accounts.add('Add a brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.choose('Country of the brokerage account', 'Germany');
  await accounts.field('Brokerage account number').fill('77001');
  await accounts.goOnTo('Who holds the account?');
  await accounts.goOnTo('Account holder and broker');
  await accounts.field('Broker’s email address').fill('desk@rhein-brokers.test');
  await accounts.goOnTo('Your broker');
  await accounts.field('Name of the broker').fill('Rhein Brokers');
  await accounts.field('Bank code (BLZ)').fill('07001234');
  await accounts.field('SWIFT code (BIC)').fill('RHBRDEFF');
  await accounts.goOnTo('Check your details');
  await expect(accounts.summaryValue('Tax identification number')).toContainText('7890');
});

test('a broker known by its number is asked neither for a bank nor for taxes', async ({ page, control }) => {
  await accounts.add('Add a brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.field('Brokerage account number').fill('0098-7654');
  await accounts.goOnTo('Account holder and broker');
  await accounts.field('Broker’s email address').fill('desk@rhein-brokers.test');
  await accounts.field('Clearing information').fill('SIC 4711');
  await accounts.goOnTo('Your broker');
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText('Account holder and broker');
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText(account);
  await accounts.choose('Country of the brokerage account', 'United States');
  await accounts.goOnTo('Account holder and broker');
  // What was typed for the other country is none of the brokers in the list.
  await expect(page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last()).toBeDisabled();
  await accounts.choose('DTC number or broker', 'Lakeshore Securities');
  await accounts.goOnTo('Check your details');
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText('Account holder and broker');
  await expect(accounts.field('DTC number or broker')).toContainText('Lakeshore Securities');
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText(account);
  await expect(accounts.field('Brokerage account number')).toHaveValue('0098-7654');
  expect((await control.calls('bankAccounts')).map(({ action }) => action)).toEqual([
    'list',
    'get',
    'details',
    'bank',
    'details',
    'bank',
    'verify',
  ]);
});

test('a changed account keeps what was left alone and takes what was typed over', async ({ page, control }) => {
  await accounts.manage('Aare Brokers', 'Edit brokerage account');
  await accounts.goOnTo(account, 'Start');
  const number = accounts.field('Brokerage account number');
  await expect(number).toHaveAttribute('placeholder', '•••••••8822');
  await expect(accounts.field('Country of the brokerage account')).toBeDisabled();

  // Emptied, it must not seem to hold the old number again.
  await number.pressSequentially('9');
  await number.press('Backspace');
  await number.blur();
  await expect(page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last()).toBeDisabled();
  await accounts.press('Back');
  await accounts.goOnTo(account, 'Start');
  await expect(number).toHaveAttribute('placeholder', '');
  await expect(page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last()).toBeDisabled();

  await accounts.press('Close');
  await accounts.answer('Leave');
  await accounts.manage('Aare Brokers', 'Edit brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.goOnTo('Account holder and broker');
  await accounts.field('Broker’s email address').pressSequentially('new@aare-brokers.test');
  await accounts.goOnTo('Your broker');
  const [details, bank] = (await control.calls('bankAccounts')).slice(-2);
  const untouched = { value: null, displayValue: '•••••••8822' };
  expect(details.body).toMatchObject({ bankAccount: { accountNumber: untouched, country: { code: 'CH' } } });
  expect(bank.body).toMatchObject({
    bankAccount: { accountNumber: untouched, brokerEmail: { value: 'new@aare-brokers.test' } },
  });
  await accounts.goOnTo('Check your details');
  await expect(accounts.summaryValue('Broker’s email address')).toHaveText('new@aare-brokers.test');
  await page.getByText('I have checked these details').click();
  await accounts.goOnTo('Your brokerage account has been changed', 'Save account');
  await accounts.press('Done');
  await expect(accounts.card('Aare Brokers')).toContainText('8822');
});

test('a spouse who lives elsewhere has an address of her own, which a later change leaves alone', async ({
  page,
  control,
}) => {
  test.slow();
  const next = page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last();
  const street = accounts.field('Street and number');
  await accounts.add('Add a brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.choose('Country of the brokerage account', 'Germany');
  await accounts.field('Brokerage account number').fill('00123456');
  await accounts.goOnTo('Who holds the account?');
  await page.getByText('Joint account', { exact: true }).click();
  await accounts.goOnTo('Account holder and broker');
  await accounts.field('Broker’s email address').fill('desk@rhein-brokers.test');
  await accounts.goOnTo('Your broker');
  await accounts.field('Name of the broker').fill('Rhein Brokers');
  await accounts.field('Bank code (BLZ)').fill('07001234');
  await accounts.field('SWIFT code (BIC)').fill('RHBRDEFF');
  await accounts.goOnTo('Tax details');

  await accounts.field('Tax identification number (TIN)').fill('01234567890');
  await accounts.answerQuestion('My spouse is liable to tax in Germany', 'No');
  await accounts.answerQuestion('My spouse has the same address as me', 'No');
  await accounts.field('Mrs').click();
  await accounts.field('First name').fill('Mia');
  await accounts.field('Last name').fill('Keller');
  await accounts.field('Date of birth').click();
  await accounts.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(accounts.sheet).toHaveCount(0);
  await street.fill('12 Lake Street');
  await accounts.press('Add another line');
  await street.nth(1).fill('Apartment 4');
  await accounts.field('City').fill('Chicago');
  await expect(next).toBeEnabled();
  await accounts.choose('Country', 'United States');
  await expect(next).toBeDisabled();
  await accounts.field('Region').fill('IL');
  await accounts.field('Postcode').pressSequentially('60601');
  await accounts.goOnTo('Check your details');
  await expect(accounts.summaryValue('Address')).toHaveText(
    '12 Lake Street Apartment 4 60601 Chicago, IL, United States',
  );
  await page.getByText('I have checked these details').click();
  await accounts.goOnTo('Your brokerage account has been added', 'Save account');
  await accounts.press('Done');

  await accounts.manage('Rhein Brokers', 'Edit brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.goOnTo('Who holds the account?');
  await accounts.goOnTo('Account holder and broker');
  await accounts.goOnTo('Your broker');
  await accounts.goOnTo('Tax details');
  await expect(street).toHaveCount(2);
  await street.last().pressSequentially('5');
  await accounts.goOnTo('Check your details');
  expect((await control.calls('bankAccounts/tin')).at(-1)?.body).toMatchObject({
    tinInfo: { tin: { value: null, displayValue: expect.stringMatching(/7890$/) } },
    spouseTinInfo: {
      firstName: { value: null, displayValue: expect.any(String) },
      dateOfBirth: { value: null, displayValue: expect.any(String) },
      tin: null,
      address: {
        street: [{ value: null, displayValue: expect.stringMatching(/reet$/) }, { value: '5', displayValue: null }, {}],
        city: { value: null, displayValue: expect.any(String) },
        country: { code: 'US' },
      },
    },
  });
});

const liability = 'My spouse is liable to tax in Germany';
const sameAddress = 'My spouse has the same address as me';

/** To the tax details of an account that the participant already holds together with the spouse. */
async function openJointAccount(control: Control, spouse: Partial<Spouse>): Promise<void> {
  const address = { street: ['Elbweg 3'], city: 'Hamburg', region: '', postalCode: '20095', country: 'DE' };
  const known = { title: 'Mr.', firstName: 'Max', lastName: 'Keller', dateOfBirth: '1980-03-04T00:00:00', address };
  await control.change('10000001', {
    tin: '01234567890',
    spouse: { ...known, germanTaxLiable: false, tin: '', copyParticipantAddress: false, ...spouse },
    accounts: usualAccounts('Anna Keller').map((account) => ({
      ...account,
      ...(account.accountType === 'DEPOT' && { country: 'DE', bankCode: '07001234', joint: true }),
    })),
  });
  await accounts.manage('Aare Brokers', 'Edit brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.goOnTo('Who holds the account?');
  await accounts.goOnTo('Account holder and broker');
  await accounts.goOnTo('Your broker');
  await accounts.goOnTo('Tax details');
}

test('a spouse’s tax number is asked for as long as the answer says so, also on a page made anew', async ({
  page,
  control,
}) => {
  test.slow();
  const next = page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last();
  await openJointAccount(control, {});
  await expect(next).toBeEnabled();
  await accounts.answerQuestion(liability, 'Yes');
  await accounts.goOnTo('Your broker', 'Back');
  await accounts.goOnTo('Tax details');
  await expect(accounts.field('Tax identification number (TIN)')).toHaveCount(2);
  await expect(next).toBeDisabled();
});

test('what an answer has made needless is asked for no more, and is there again when the answer is taken back', async ({
  control,
}) => {
  test.slow();
  await openJointAccount(control, { germanTaxLiable: true, tin: '00987654321' });
  await accounts.answerQuestion(liability, 'No');
  await accounts.answerQuestion(sameAddress, 'Yes');
  await accounts.goOnTo('Your broker', 'Back');
  await accounts.goOnTo('Tax details');
  await accounts.goOnTo('Check your details');
  await expect(accounts.summaryValue('Address')).toContainText('Basel');
  await accounts.goOnTo('Tax details', 'Back');
  await accounts.answerQuestion(liability, 'Yes');
  await accounts.answerQuestion(sameAddress, 'No');
  await accounts.goOnTo('Check your details');
  await expect(accounts.summaryValue('Tax identification number')).toHaveText([/7890$/, /4321$/]);
  await expect(accounts.summaryValue('Address')).toContainText('burg');
});

test('Back, the phone’s back button and Quit keep the entries until they are given up', async ({ page, control }) => {
  await accounts.add('Add a brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.field('Brokerage account number').fill('445566');
  await accounts.goOnTo('Account holder and broker');
  await accounts.field('Account holder').fill('Anna M. Keller');
  await accounts.press('Close');
  await accounts.answer('Continue editing');
  await expect(accounts.field('Account holder')).toHaveValue('Anna M. Keller');
  await pressBackButton(page);
  await expect(accounts.heading).toHaveText(account);
  await expect(accounts.field('Brokerage account number')).toHaveValue('445566');
  await accounts.press('Close');
  await accounts.answer('Leave');
  await expect(page).toHaveURL(/bank-accounts$/);
  await expect.poll(() => control.calls('wizard/cancel')).toHaveLength(1);
  await expect(accounts.cards).toHaveCount(3);
  await page.locator('tlm-bank-accounts').getByRole('button', { name: 'Back' }).click();
  await expect(page).toHaveURL(/more$/);
});

test('what was typed for another country is not sent unseen', async ({ control }) => {
  test.slow();
  const holder = 'Account holder and broker';
  const country = 'Country of the brokerage account';
  const email = accounts.field('Broker’s email address');
  await accounts.add('Add a brokerage account');
  await accounts.goOnTo(account, 'Start');
  await accounts.field('Brokerage account number').fill('77001');
  await accounts.goOnTo(holder);
  await email.fill('desk@rhein-brokers.test');
  await accounts.goOnTo(account, 'Back');
  await accounts.choose(country, 'United States');
  await accounts.goOnTo(holder);
  await accounts.choose('DTC number or broker', 'Lakeshore Securities');
  await accounts.goOnTo('Check your details');
  expect(await control.calls('bankAccounts/bank')).toMatchObject([
    { body: { bankAccount: { brokerEmail: { value: null } } } },
  ]);

  await accounts.goOnTo(holder, 'Back');
  await accounts.goOnTo(account, 'Back');
  await accounts.choose(country, 'Germany');
  await accounts.goOnTo('Who holds the account?');
  await accounts.goOnTo(holder);
  await expect(email).toHaveValue('desk@rhein-brokers.test');
  await accounts.goOnTo('Your broker');
  await accounts.field('Name of the broker').fill('Rhein Brokers');
  await accounts.field('Bank code (BLZ)').fill('07001234');
  await accounts.field('SWIFT code (BIC)').fill('RHBRDEFF');
  await accounts.goOnTo(holder, 'Back');
  await accounts.goOnTo('Who holds the account?', 'Back');
  await accounts.goOnTo(account, 'Back');
  await accounts.choose(country, 'Switzerland');
  await accounts.goOnTo(holder);
  await accounts.goOnTo('Your broker');
  await accounts.goOnTo('Check your details');
  expect((await control.calls('bankAccounts/verify')).at(-1)?.body).toMatchObject({
    bankAccount: { bank: { bankName: 'Rhein Brokers', bankCode: '' } },
  });
});
