/*
 * Walks through the wizard for the natural person identifier: the details, the pages that settle
 * differing data, and the list of citizenships with their documents. The tests enter it from the
 * card in the user details or from a call that the server refuses with the type MIFID_NPI. They
 * arm failures through control before the press concerned and finally compare the stored identity
 * with what was chosen. Rows are addressed by position, so deleting one shifts those behind it.
 */
import { MyDataScreen } from '../screens/my-data-screen';
import { SellingScreen } from '../screens/selling-screen';
import { expectNoBarriers } from '../support/barriers';
import { expect, test } from '../support/test';

const card = 'tlm-npi-widget';
const done = { name: 'Thank you' };

test('citizenships are added from the card, refused and put right', async ({ page, control, takePicture }) => {
  const my = new MyDataScreen(page);
  await my.openUserDetails('10000050');
  await my.userDetails.locator(card).getByRole('button', { name: 'Edit' }).click();
  await expect(page.getByRole('heading', { name: 'Your natural person identifier' })).toBeVisible();
  await takePicture('identifier-introduction');
  await expectNoBarriers(page, { include: ['tlm-npi-entry'] });
  await my.press('Continue');
  await expect(page.getByRole('heading', { name: 'Check your personal details' })).toBeVisible();
  await takePicture('identifier-details');
  await expectNoBarriers(page, { include: ['tlm-npi-entry'] });
  await my.press('Continue');

  const rows = page.locator('tlm-identity-entry');
  const submit = page.getByRole('button', { name: 'Submit' });
  // Rows count from zero in their present order, so the same index can mean another citizenship
  // after a deletion.
  const choose = async (row: number, field: string, entry: string) => {
    await rows.nth(row).getByRole('combobox', { name: field }).click();
    await my.pick(entry);
  };
  // The wizard starts with the Swiss citizenship already complete, which is why Submit is enabled
  // before anything is typed.
  await expect(rows).toHaveCount(1);
  await expect(rows.first()).toContainText('Switzerland');
  await expect(submit).toBeEnabled();
  await takePicture('identifier-identity');

  // An added row has no country yet, and one incomplete row is enough to block Submit.
  await my.press('Add another citizenship');
  await expect(submit).toBeDisabled();
  // The number that the first country asks for is not missing from the second.
  await choose(1, 'Country of citizenship', 'United Kingdom');
  await expect(submit).toBeDisabled();
  // Changing the country of the same row replaces the demands of the United Kingdom with those of
  // Germany, which needs no number, so Submit is enabled again.
  await choose(1, 'Country of citizenship', 'Germany');
  await expect(rows.nth(1)).toContainText('No further details are needed for this country.');
  await expect(submit).toBeEnabled();
  await my.press('Add another citizenship');
  // With three rows the button disappears, so three is the most that can be entered.
  await expect(page.getByRole('button', { name: 'Add another citizenship' })).toHaveCount(0);
  // For both countries the document type is fixed and cannot be chosen. The loop ends with Italy,
  // on which the following steps rely.
  for (const country of ['United States', 'Italy']) {
    await choose(2, 'Country of citizenship', country);
    await expect(rows.nth(2).getByRole('combobox', { name: 'Document type' })).toBeDisabled();
  }
  // The number is deliberately too short. The page accepts it, and the refusal comes from the
  // server after Submit.
  await rows.nth(2).getByRole('textbox', { name: 'Document number' }).fill('12');
  // The third row takes the place of the second, and the server's message must find it there.
  await rows.nth(1).getByRole('button', { name: 'Delete' }).click();
  await expect(rows).toHaveCount(2);
  // The rows left after the deletion, with the typed number, must survive a visit to the page
  // before.
  await my.press('Back');
  await expect(page.getByRole('heading', { name: 'Check your personal details' })).toBeVisible();
  await my.press('Continue');
  await expect(rows).toHaveCount(2);
  await expect(rows.nth(1)).toContainText('Italy');
  await expect(rows.nth(1).getByRole('textbox', { name: 'Document number' })).toHaveValue('12');
  await submit.click();
  await expect(rows.nth(1)).toContainText('This number is too short.');
  await takePicture('identifier-refused');
  await expectNoBarriers(page, { include: ['tlm-npi-entry'] });
  await rows.nth(1).getByRole('textbox', { name: 'Document number' }).fill('RSSMRA84');

  // After the failed submit the next press first asks whether to try again, and the challenge for
  // the code follows only then.
  await control.fail('naturalPersonIdentifier/submit', 'connection');
  await submit.click();
  await my.answer('OK');
  await control.challenge('naturalPersonIdentifier/submit');
  await submit.click();
  await my.answer('Try again');
  await my.confirmByCode();
  await expect(page.getByRole('heading', done)).toBeVisible();
  await takePicture('identifier-confirmation');
  // Germany, deleted along the way, must not be stored. The Swiss number was never typed in this
  // test and comes from the data that the wizard began with, while the Italian one is the
  // corrected entry.
  expect((await control.participant('10000050')).identity).toEqual({
    dateOfBirth: '1984-05-01',
    citizenships: [
      { country: 'CH', type: 'CCPT', number: 'X1234567' },
      { country: 'IT', type: 'TAXN', number: 'RSSMRA84' },
    ],
  });
  await my.press('Close');
  await expect(my.userDetails.locator(card)).toContainText(/Additional citizenship\s*Italy/);
});

test('a refused call leads to the identifier and back', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  await my.openPreferences('10000051');
  // The refusal meets a call that has nothing to do with the identifier, the saving of a
  // preference. Status 412 with this type is what makes the app offer the wizard.
  await control.answer('preferences/save', { type: 'MIFID_NPI' }, 412);
  await my.preferences.locator('ion-toggle').click();
  await expect(my.alert).toContainText('We need some more details about you before you can trade');
  await my.answer('Add details');
  await expect(page.getByText('Some of the details you gave us differ')).toBeVisible();
  await my.press('Continue');
  // The date is shown with the day first: 05/01/1979 is the fifth of January, stored below as
  // 1979-01-05.
  await expect(page.getByText('05/01/1979')).toBeVisible();
  await page.getByRole('radio', { name: 'Provided by your company' }).click();
  // Settling the date is enough here, and the wizard ends without a page for the citizenships.
  await my.press('Continue');
  await expect(page.getByRole('heading', done)).toBeVisible();
  expect((await control.participant('10000051')).identity).toEqual({
    dateOfBirth: '1979-01-05',
    citizenships: [{ country: 'CH', type: 'CCPT', number: 'X7654321' }],
  });
  await my.press('Close');
  // Closing leads back to the preferences, where the refused call was made, and not to the user
  // details.
  await expect(my.preferences).toBeVisible();
});

test('a date of birth that nobody has right is entered', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  await my.openUserDetails('10000051');
  await my.userDetails.locator(card).getByRole('button', { name: 'Edit' }).click();
  await my.press('Continue');
  await page.getByRole('radio', { name: 'None of these is correct' }).click();
  await my.press('Continue');
  await expect(page.getByRole('heading', { name: 'Check your personal details' })).toBeVisible();
  // The button is looked up inside its own step, since the step before has a button of the same
  // name.
  const goOn = my.step('npi-entry-personal-details').getByRole('button', { name: 'Continue' });
  await expect(goOn).toBeDisabled();
  await page.getByRole('button', { name: 'Date of birth' }).click();
  // Done without turning the picker takes the date that it shows, which is enough to enable
  // Continue.
  await my.sheet.getByRole('button', { name: 'Done' }).click();
  await expect(goOn).toBeEnabled();
  // Unlike a failed submit, a failed summary can simply be repeated: the second press goes on
  // without a question.
  await control.fail('naturalPersonIdentifier/summary', 'connection');
  await goOn.click();
  await my.answer('OK');
  await goOn.click();
  await expect(page.getByRole('heading', done)).toBeVisible();
  // The picker begins with the youngest that it offers.
  const dateOfBirth = `${new Date().getFullYear() - 15}-12-31`;
  // In 2030, for example, the expected date would be 2015-12-31, fifteen years back and on the
  // last day of the year.
  expect((await control.participant('10000051')).identity).toMatchObject({ dateOfBirth });
});

test('a wizard that is refused for want of the identifier gives way to it', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  const selling = new SellingScreen(page, control);
  await selling.logIn();
  await selling.startAtQuantity();
  await selling.enterTotal('10');
  // The refusal is armed for the check of the order that Next sends, so the selling wizard is
  // already open when the identifier is asked for.
  await control.answer('orderEntry/verify', { type: 'MIFID_NPI' }, 412);
  await selling.press('Next');
  await my.answer('Add details');
  await expect(page.getByRole('heading', { name: 'Your natural person identifier' })).toBeVisible();
  await my.press('Continue');
  await expect(page.getByRole('heading', { name: 'Check your personal details' })).toBeVisible();
  await my.press('Continue');
  await expect(page.locator('tlm-identity-entry')).toContainText('Switzerland');
  await my.press('Submit');
  await expect(page.getByRole('heading', done)).toBeVisible();
  await my.press('Close');
  // The selling wizard is not resumed. After Close the app stands on the overview.
  await expect(page).toHaveURL(/\/main\/tabs\/overview$/);
  await expect(page.locator('tlm-overview')).toBeVisible();
});

test('held identifiers stay as they are unless they are touched', async ({ page, control }) => {
  const userId = '10000050';
  const [swiss, british, italian] = [
    { country: 'CH', type: 'NIDN', number: 'E1234567' },
    { country: 'GB', type: 'TAXN', number: 'QQ123456C' },
    { country: 'IT', type: 'TAXN', number: 'RSSMRA84' },
  ];
  // The three numbers are stored before the login, so that the wizard meets them as held ones and
  // shows them masked.
  await control.change(userId, { identity: { dateOfBirth: '1984-05-01', citizenships: [swiss, british, italian] } });
  const my = new MyDataScreen(page);
  await my.openUserDetails(userId);
  // Leads from the card to the page with the citizenships. It expects the user details to be in
  // front, so the wizard must have been closed before the next use.
  const openIdentity = async () => {
    await my.userDetails.locator(card).getByRole('button', { name: 'Edit' }).click();
    await my.press('Continue');
    await expect(page.getByRole('heading', { name: 'Check your personal details' })).toBeVisible();
    await my.press('Continue');
  };
  const rows = page.locator('tlm-identity-entry');
  const numbers = page.getByRole('textbox', { name: 'Document number' });
  const stored = async () => (await control.participant(userId)).identity?.citizenships;

  await openIdentity();
  await expect(rows).toHaveCount(3);
  // A held number appears only as a placeholder with its last four characters, E1234567 as 4567,
  // and the field itself stays empty.
  await expect(numbers.first()).toHaveAttribute('placeholder', '•••\u00a04567');
  // What was typed is shown again on the way back, and gone with the wizard that it was typed in.
  await numbers.nth(1).fill('X');
  await page.getByRole('button', { name: 'Back' }).filter({ visible: true }).last().click();
  await expect(page.getByRole('heading', { name: 'Check your personal details' })).toBeVisible();
  await my.press('Continue');
  await expect(numbers.nth(1)).toHaveValue('X');
  await page.locator('ion-header').getByRole('button', { name: 'Close' }).filter({ visible: true }).last().click();
  // Closing with typed data raises a question, and its first button leaves the wizard.
  await page.locator('ion-alert').getByRole('button').first().click();
  await expect(my.userDetails.getByRole('heading', { name: 'How we contact you' })).toBeVisible();
  await openIdentity();
  await expect(numbers.nth(1)).toHaveAttribute('placeholder', '•••\u00a0456C');
  // Submit works although the fields are empty, because a held number counts as given. The check
  // of the store proves that the full numbers stay and no masked text replaces them.
  await my.press('Submit');
  await expect(page.getByRole('heading', done)).toBeVisible();
  expect(await stored()).toEqual([swiss, british, italian]);
  await my.press('Close');

  await openIdentity();
  // Deleting the British row moves the Italian one up. Its untouched number must stay with it and
  // not be lost or mixed up with the deleted one.
  await rows.nth(1).getByRole('button', { name: 'Delete' }).click();
  await expect(rows).toHaveCount(2);
  // Another document than the one that is held has no number yet.
  await rows.first().getByRole('combobox', { name: 'Document type' }).click();
  await my.pick('Passport');
  await expect(numbers.first()).toHaveValue('');
  // The number of the old document must not count for the new one, so Submit waits until a number
  // is typed.
  await expect(page.getByRole('button', { name: 'Submit' })).toBeDisabled();
  await numbers.first().fill('X7654321');
  await my.press('Submit');
  await expect(page.getByRole('heading', done)).toBeVisible();
  expect(await stored()).toEqual([{ country: 'CH', type: 'CCPT', number: 'X7654321' }, italian]);
});

test('each citizenship in question has a page of its own', async ({ page, control, takePicture }) => {
  const my = new MyDataScreen(page);
  await my.openUserDetails('10000052');
  await my.userDetails.locator(card).getByRole('button', { name: 'Edit' }).click();
  await my.press('Continue');
  // The number in the address is the place of the citizenship in the list. Places 0 and 2 are in
  // question and get a page, and place 1 is skipped.
  await expect(page).toHaveURL(/citizenship-discrepancy\/0$/);
  await page.getByRole('radio', { name: 'Provided by your company' }).click();
  await takePicture('identifier-discrepancy');
  await expectNoBarriers(page, { include: ['tlm-npi-entry'] });
  await my.press('Continue');
  await expect(page).toHaveURL(/citizenship-discrepancy\/2$/);
  // The page before can still be in the DOM with a choice of the same name, so the last one is
  // taken.
  await page.getByRole('radio', { name: 'None of these is correct' }).last().click();
  // The refusal must show on the step where Continue was pressed, and a second press must be
  // enough to go on.
  await control.refuse('naturalPersonIdentifier/details', { text: 'Not today.' });
  await my.press('Continue');
  await expect(my.step('npi-entry-citizenship-discrepancy').getByText('Not today.')).toBeVisible();
  await my.press('Continue');

  const rows = page.locator('tlm-identity-entry');
  await expect(rows).toHaveCount(2);
  await expect(rows.first()).toContainText('Italy');
  await expect(page.getByRole('button', { name: 'Submit' })).toBeDisabled();
  // The last call is the one that was accepted, after the refused attempt.
  const settled = (await control.calls('naturalPersonIdentifier/details')).at(-1)!;
  const { userNpiDetails } = settled.body as { userNpiDetails: { citizenships: unknown[] } };
  // The list keeps its three places: Italy as chosen in place 0, and null both for place 1, which
  // was not in question, and for place 2, where no suggestion was right.
  expect(userNpiDetails.citizenships).toEqual([
    expect.objectContaining({ country: expect.objectContaining({ code: 'IT' }) }),
    null,
    null,
  ]);
  await rows.first().getByRole('textbox', { name: 'Document number' }).fill('NYMTLD91');
  await my.press('Submit');
  await expect(page.getByRole('heading', done)).toBeVisible();
  // Germany is stored with CONCAT as type and number, although nothing was typed for it. Only the
  // Italian row needed a number.
  expect((await control.participant('10000052')).identity?.citizenships).toEqual([
    { country: 'IT', type: 'TAXN', number: 'NYMTLD91' },
    { country: 'DE', type: 'CONCAT', number: 'CONCAT' },
  ]);
});
