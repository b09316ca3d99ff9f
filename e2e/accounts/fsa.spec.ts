import { noAddress, type Spouse } from '../../participant-server/participants/accounts';
import { noRequest } from '../../participant-server/participants/german-tax';
import { day } from '../../participant-server/values';
import { AccountsScreen } from '../screens/accounts-screen';
import { MoreScreen } from '../screens/more-screen';
import { holdNextAnswer } from '../support/held-answer';
import { expect, test } from '../support/test';

let accounts: AccountsScreen;

test.beforeEach(({ page }) => {
  accounts = new AccountsScreen(page);
});

const details = 'Tax exemption order';
const taxpayer = 'Tax details';
const summary = 'Check your details';
const done = 'Your tax exemption order has been submitted';
const inEnglish = {
  preferences: [
    { type: 'LANGUAGE', value: 'en' },
    { type: 'FORMATTING', value: 'en-GB' },
  ],
};
const tin = 'Tax identification number (TIN)';

test('a single and then a joint allowance with repetition, within the limits of each', async ({
  page,
  control,
  takePicture,
}) => {
  test.slow();
  const card = page.locator('tlm-fsa-widget');
  const next = page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last();
  const rollover = page.getByRole('switch', { name: 'Repeat this order automatically' });
  await accounts.logInAndOpen('10000060');
  await expect(page.getByText('You have no tax exemption order yet.')).toBeVisible();
  await accounts.add('Request a tax exemption order');
  await expect(accounts.heading).toHaveText(details);
  const amounts = accounts.field('Amount in €');
  await expect(next).toBeDisabled();
  await amounts.fill('0');
  await amounts.blur();
  await expect(accounts.fieldMessages).toContainText('higher than');
  await amounts.fill('1500');
  await amounts.blur();
  await expect(accounts.fieldMessages).toContainText('1,000.00');
  await page.locator('ion-segment-button', { hasText: 'Joint' }).click();
  await expect(accounts.fieldMessages).toHaveCount(0);
  await expect(next).toBeEnabled();

  await rollover.click();
  await expect(next).toBeDisabled();
  await amounts.last().fill('700');
  await page.getByText('I agree that this tax exemption order is repeated').click();
  await expect(next).toBeEnabled();
  await takePicture('fsa-1-details');
  await accounts.expectNoBarriers();
  // Switched off, the repetition leaves nothing behind.
  await rollover.click();
  await expect(amounts).toHaveCount(1);
  await page.locator('ion-segment-button', { hasText: 'Single' }).click();
  await expect(next).toBeDisabled();
  await amounts.fill('800.5');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('whole euros');
  await amounts.fill('800');
  await accounts.goOnTo(taxpayer);
  expect((await control.calls('germanTax/tin')).at(-1)?.body).toMatchObject({
    fsaInfo: {
      requestedType: 'SINGLE',
      requestedAmount: 800,
      rollover: false,
      rolloverAmount: null,
      rolloverRequestedType: 'SINGLE',
    },
  });
  await accounts.field(tin).fill('0123');
  await accounts.press('Next');
  await expect(accounts.fieldMessages).toContainText('11 digits');
  await accounts.field(tin).fill('01234567890');
  await accounts.goOnTo(summary);
  await expect(accounts.summaryValue('Requested amount')).toHaveText('€ 800.00');
  await expect(accounts.summaryValue('Tax identification number')).toHaveText('01234567890');
  const submit = page.getByRole('button', { name: 'Submit' });
  await page.getByText('I have read the terms').click();
  await expect(submit).toBeDisabled();
  await page.getByText('I have checked these details').click();
  await control.refuse('germanTax/save', { text: 'Please try again later.' });
  await submit.click();
  await expect(page.locator('tlm-banner-container').filter({ visible: true })).toContainText('try again later');
  await accounts.goOnTo(done, 'Submit');
  await accounts.press('Done');
  await expect(card).toContainText('Pending');
  await expect(card).toContainText('€ 800.00');
  await expect(card.getByRole('button', { name: 'Edit order' })).toHaveCount(0);
  await card.scrollIntoViewIfNeeded();
  await takePicture('fsa-5-card');
});

test('a joint request asks for the spouse and shows what the server has understood', async ({ page, takePicture }) => {
  test.slow();
  await accounts.logInAndOpen('10000060');
  await accounts.add('Request a tax exemption order');
  await page.locator('ion-segment-button', { hasText: 'Joint' }).click();
  await accounts.field('Amount in €').fill('2000');
  await page.getByRole('switch', { name: 'Repeat this order automatically' }).click();
  await page.locator('ion-segment').last().locator('ion-segment-button', { hasText: 'Joint' }).click();
  await accounts.field('Amount in €').last().fill('1800');
  await page.getByText('I agree that this tax exemption order is repeated').click();
  await accounts.goOnTo(taxpayer);
  await accounts.field(tin).first().fill('01234567890');
  await accounts.field('Mrs').click();
  await accounts.field('First name').fill('Ulla');
  await accounts.field('Last name').fill('Brandt');
  await accounts.field('Date of birth').click();
  await accounts.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(accounts.sheet).toHaveCount(0);
  await accounts.field(tin).last().pressSequentially('00987654321');
  await takePicture('fsa-2-taxpayer');
  await accounts.expectNoBarriers();
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText(details);
  await accounts.goOnTo(taxpayer);
  await expect(accounts.field('First name')).toHaveValue('Ulla');
  await accounts.goOnTo(summary);
  await expect(accounts.summaryValue('Name')).toHaveText('Ulla Brandt');
  await expect(accounts.summaryValue('Amount when repeated')).toHaveText('€ 1,800.00');
  await takePicture('fsa-3-summary');
  await accounts.expectNoBarriers();

  // Back and forward again, the repetition is still on, with its amount.
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText(taxpayer);
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText(details);
  await expect(accounts.field('Amount in €').last()).toHaveValue('1800');
  await accounts.press('Close');
  await accounts.answer('Continue editing');
  await accounts.press('Close');
  await accounts.answer('Leave');
  await expect(page).toHaveURL(/bank-accounts$/);
  await expect(page.getByText('You have no tax exemption order yet.')).toBeVisible();
});

test('a spouse who is partly known keeps what was left alone and takes what was typed over', async ({
  page,
  control,
}) => {
  const next = page.getByRole('button', { name: 'Next' }).filter({ visible: true }).last();
  const spouse: Spouse = {
    title: 'Mrs.',
    firstName: 'Ursula',
    lastName: 'Brandt',
    dateOfBirth: '1980-03-04T00:00:00',
    germanTaxLiable: true,
    tin: '',
    copyParticipantAddress: true,
    address: noAddress,
  };
  await control.change('10000060', { tin: '01234567890', spouse });
  await accounts.logInAndOpen('10000060');
  await accounts.add('Request a tax exemption order');
  await page.locator('ion-segment-button', { hasText: 'Joint' }).click();
  await accounts.field('Amount in €').pressSequentially('2000');
  await accounts.goOnTo(taxpayer);
  await expect(accounts.field(tin).first()).toBeDisabled();
  await expect(accounts.field(tin).first()).toHaveAttribute('placeholder', /7890$/);
  await expect(accounts.field('Mrs')).toBeChecked();
  await accounts.field('First name').pressSequentially('U');
  await accounts.field(tin).last().fill('00987654321');
  await expect(next).toBeEnabled();
  await accounts.field('First name').press('End');
  await accounts.field('First name').press('Backspace');
  await expect(next).toBeDisabled();
  await accounts.field('First name').pressSequentially('Ulla');
  await accounts.goOnTo(summary);
  expect((await control.calls('germanTax/verify'))[0].body).toMatchObject({
    tinInfo: { tin: { value: null, displayValue: expect.stringMatching(/7890$/) } },
    spouseTinInfo: {
      title: 'Mrs',
      firstName: { value: 'Ulla', displayValue: null },
      lastName: { value: null, displayValue: expect.stringMatching(/andt$/) },
      dateOfBirth: { value: null, displayValue: expect.stringMatching(/1980$/) },
      tin: { value: '00987654321' },
    },
  });
  await expect(accounts.summaryValue('Name')).toHaveText('Ulla Brandt');
});

test('what is known is not asked for again, and what is used up cannot be given back', async ({ page, control }) => {
  await control.change('10000063', inEnglish);
  await accounts.logInAndOpen('10000063');
  await page.getByRole('button', { name: 'Edit order' }).click();
  await expect(accounts.heading).toHaveText(details);
  await expect(accounts.field('Amount in €')).toHaveCount(2);
  await expect(accounts.field('Amount in €').last()).toHaveValue('900');
  await accounts.field('Amount in €').first().fill('499.99');
  await accounts.field('Amount in €').first().blur();
  await expect(accounts.fieldMessages).toContainText('already used € 500.00');
  await accounts.field('Amount in €').first().fill('500');
  await accounts.goOnTo(summary);
  expect((await control.calls('germanTax')).map(({ action }) => action)).toEqual(['get', 'fsa', 'tin', 'verify']);
  expect((await control.calls('germanTax/verify'))[0].body).toMatchObject({
    tinInfo: { tin: { value: null, displayValue: expect.stringMatching(/7890$/) } },
  });
  await accounts.press('Back');
  await expect(accounts.heading).toHaveText(details);
});

test('the amount that was corrected while the first one was still checked is the one that is shown and submitted', async ({
  page,
  control,
}) => {
  test.slow();
  await control.change('10000063', inEnglish);
  await accounts.logInAndOpen('10000063');
  await accounts.press('Edit order');
  await expect(accounts.heading).toHaveText(details);
  const amount = accounts.field('Amount in €').first();
  await amount.fill('600');
  const firstSummary = await holdNextAnswer(page, /germanTax\/verify/);
  await accounts.press('Next');
  await firstSummary.isHeld;
  const correction = await holdNextAnswer(page, /germanTax\/tin/);
  await amount.fill('700');
  await accounts.press('Next');
  await correction.isHeld;
  await firstSummary.release();
  await correction.release();
  await expect(accounts.heading).toHaveText(summary);
  await expect(accounts.summaryValue('Requested amount')).toHaveText('€ 700.00');
  await page.getByText('I have read the terms').click();
  await page.getByText('I have checked these details').click();
  await accounts.goOnTo(done, 'Submit');
  await accounts.press('Done');
  await expect(page.locator('tlm-fsa-widget')).toContainText('€ 700.00');
});

test('nothing can be changed within the blocking window', async ({ page, takePicture }) => {
  await accounts.logInAndOpen('10000061');
  const card = page.locator('tlm-fsa-widget');
  await expect(card).toContainText('You can submit or change a tax exemption order again from');
  await expect(card).toContainText('€ 680.50');
  await expect(card.getByRole('button')).toHaveCount(0);
  await card.scrollIntoViewIfNeeded();
  await takePicture('fsa-4-blocked');
});

test('somebody without any account can request it, but not within the blocking window', async ({
  page,
  control,
  takePicture,
}) => {
  const nothingSoFar = (from: number, until: number) => ({
    participantEligible: true,
    submissionBlockingStartDate: day(from),
    submissionBlockingEndDate: day(until),
  });
  const request = page.getByRole('button', { name: 'Request a tax exemption order' });
  await control.change('10000060', { accounts: [] });
  await control.answer('germanTax/get', nothingSoFar(-1, 5));
  await accounts.logInAndOpen('10000060');
  await expect(page.getByText('You have no accounts yet')).toBeVisible();
  await expect(page.getByText('submit or change a tax exemption order again from')).toBeVisible();
  await expect(request).toHaveCount(0);

  await control.answer('germanTax/get', nothingSoFar(5, 10));
  await page.reload();
  await new MoreScreen(page).logInAgain();
  await page.locator('ion-tab-button', { hasText: 'More' }).click();
  await page.locator('tlm-more .row-item', { hasText: 'Accounts' }).click();
  await expect(page.getByText('You can submit it until')).toBeVisible();
  await takePicture('fsa-6-no-accounts');
  await request.click();
  await expect(accounts.heading).toHaveText(details);
});

test('an open transaction keeps the wizard closed and says why', async ({ page, control }) => {
  const germanTax = { blockedFrom: 20, blockedUntil: 40, hasOpenTransactions: true, request: noRequest };
  await control.change('10000062', { ...inEnglish, germanTax });
  await accounts.logInAndOpen('10000062');
  await accounts.add('Request a tax exemption order');
  await expect(accounts.alert).toContainText('while you have an open transaction');
  await accounts.answer('OK');
  await expect(page).toHaveURL(/bank-accounts$/);
  expect(await control.calls('germanTax/fsa')).toHaveLength(0);

  // The market carries the order out while the app is open.
  await control.change('10000062', { ...inEnglish, germanTax: { ...germanTax, hasOpenTransactions: false } });
  const release = await control.hold('germanTax/get');
  await page.locator('tlm-bank-accounts').getByRole('button', { name: 'Back' }).click();
  await page.locator('tlm-more .row-item', { hasText: 'Accounts' }).click();
  await expect.poll(() => control.calls('germanTax/get')).toHaveLength(2);
  await expect(accounts.cards).toHaveCount(3);
  await release();
  await accounts.add('Request a tax exemption order');
  await expect(accounts.heading).toHaveText(details);
});
