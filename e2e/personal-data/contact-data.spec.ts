/*
 * Drives the contact details of one participant in the browser and checks both what the page shows
 * and what was stored. MyDataScreen moves through the pages, while control changes the
 * participant's data, arms the server's next reactions and reads the record back. A typical test
 * takes contactData as a snapshot, acts, and then compares the snapshot with the record by way of
 * changedRecords, so that an unintended change to a neighbouring record shows up as well. A
 * refusal, failure, challenge or hold has to be armed before the press that is meant to run into
 * it.
 */
import { MyDataScreen } from '../screens/my-data-screen';
import { expectNoBarriers } from '../support/barriers';
import { escaping, expectNothingEscaped } from '../support/escaping-text';
import { holdNextAnswer } from '../support/held-answer';
import { loseNextAnswer } from '../support/lost-answer';
import { expect, test } from '../support/test';
import type { ContactData } from '../../participant-server/personal-data/contact-data';

/** The records that differ, by their ids. */
function changedRecords(before: ContactData, after: ContactData): string[] {
  // Contacts and addresses become one list, contacts first, and are compared by position through
  // their JSON text. With a new value in the first contact and a new city in the first address,
  // the result is ['c1', 'a1']. The walk goes over the records of after, so an id in the result
  // also proves that the record still exists there. A record without a counterpart in before
  // counts as changed.
  const all = ({ contacts, addresses }: ContactData) => [...contacts, ...addresses];
  return all(after)
    .filter((record, index) => JSON.stringify(record) !== JSON.stringify(all(before)[index]))
    .map(({ id }) => id);
}

/**
 * The expected ids below rest on this participant's records: c1 and c2 are the private email and
 * phone, c3 and c4 belong to the business group, and a1 is the private address.
 */
const userId = '10000050';

test('a contact group is edited over two pages and saved at once', async ({ page, control, takePicture }) => {
  const my = new MyDataScreen(page);
  await my.openContactDetails(userId);
  await takePicture('contact-details');
  await expectNoBarriers(page, { include: ['tlm-contact-details'] });
  // The snapshot must be taken before the first save, as it is the measure for both the failed
  // attempts and the final result.
  const before = (await control.participant(userId)).contactData!;
  await my.group('Private').getByRole('button', { name: 'Edit' }).click();
  await expect(page.getByRole('heading', { name: 'Your private email and phone' })).toBeVisible();
  await takePicture('contact-entry');
  await expectNoBarriers(page, { include: ['tlm-contact-entry'] });
  await page.getByRole('textbox', { name: 'Email' }).fill('rosa@new.org');
  await my.press('Continue');
  await expect(page.getByRole('heading', { name: 'Your private address' })).toBeVisible();
  await takePicture('contact-entry-address');
  await expectNoBarriers(page, { include: ['tlm-contact-entry'] });
  await page.getByRole('textbox', { name: 'City' }).fill('Bern');
  // The city has only been typed so far, not saved. It must survive the way back to the first page
  // and forward again, which the value 'Bern' proves below.
  await my.press('Back');
  await expect(page.getByRole('heading', { name: 'Your private email and phone' })).toBeVisible();
  await my.press('Continue');
  await expect(page.getByRole('textbox', { name: 'City' })).toHaveValue('Bern');

  // The refusal names the field city, and its text ends with the escaping sample, so that
  // expectNothingEscaped has something to look for once the message is on the page. The wizard
  // stays open, and Save can be pressed again.
  await control.refuse('personalData/save', { text: `Bern is closed.${escaping}`, field: 'city' });
  await my.press('Save');
  await expect(page.getByText('Bern is closed.')).toBeVisible();
  await expectNothingEscaped(page);
  await control.fail('personalData/save', 'connection');
  await my.press('Save');
  await my.answer('OK');
  // Neither the refused nor the failed save may leave anything behind, not even the email from the
  // first page.
  expect(changedRecords(before, (await control.participant(userId)).contactData!)).toEqual([]);

  // Nothing further was armed, yet the press after a failed save is met by a dialog with 'Try
  // again'. The confirmation comes only after that answer.
  await my.press('Save');
  await my.answer('Try again');
  await expect(page.getByRole('heading', { name: 'Your contact details have been saved' })).toBeVisible();
  await takePicture('contact-entry-confirmation');
  const after = (await control.participant(userId)).contactData!;
  expect(changedRecords(before, after)).toEqual(['c1', 'a1']);
  expect(after.contacts[0].value).toBe('rosa@new.org');
  // Spreading the old address and replacing the city proves that the other fields, such as street
  // and country, went through the save unchanged.
  expect(after.addresses[0]).toEqual({ ...before.addresses[0], city: 'Bern' });
  // Refused and failed attempts are in the list of calls too, so the status filter is needed. One
  // success means that the email and the address travelled in the same save.
  expect((await control.calls('personalData/save')).filter(({ status }) => status === 200)).toHaveLength(1);
  await my.press('Close');
  // The list masks the address: of 'rosa' the first letter stays and dots stand for the rest,
  // while the domain is shown in full.
  await expect(my.group('Private')).toContainText('r•••@new.org');
  await my.contactDetails.getByRole('button', { name: 'Back' }).click();
  await expect(my.contact('Email address')).toBeVisible();
});

test('one value changes and every other record stays', async ({ page, control }) => {
  const my = new MyDataScreen(page);
  await my.openContactDetails(userId);
  const { contacts, addresses } = (await control.participant(userId)).contactData!;
  // A country with a region is put into the private address so that the test notices if an edit of
  // the phone drops the region. It must be stored before Edit is pressed, because
  // personalData/edit is called on that press.
  const before = { contacts, addresses: [{ ...addresses[0], country: 'US', region: 'CA' }, addresses[1]] };
  await control.change(userId, { contactData: before });
  // The first attempt to open the wizard fails and must leave the list usable, since the same Edit
  // button is pressed again afterwards.
  await control.fail('personalData/edit');
  await my.group('Private').getByRole('button', { name: 'Edit' }).click();
  await my.answer('OK');
  // Holding the answer keeps the loading indicator on the page long enough to be seen. Without the
  // release the wizard would not open.
  const release = await control.hold('personalData/edit');
  await my.group('Private').getByRole('button', { name: 'Edit' }).click();
  await expect(page.locator('ion-loading')).toBeVisible();
  await release();
  await page.getByRole('textbox', { name: 'Phone' }).fill('079 765 43 21');
  await my.press('Continue');
  await expect(page.getByRole('heading', { name: 'Your private address' })).toBeVisible();
  // A challenge asks for a second confirmation. Dismissing it leaves the address page open with a
  // message, and it is armed a second time for the attempt that is confirmed by code.
  await control.challenge('personalData/save');
  await my.press('Save');
  await my.dismissStepUp();
  await expect(page.getByText('The action was not authorised')).toBeVisible();
  await control.challenge('personalData/save');
  await my.press('Save');
  await my.confirmByCode();
  await expect(page.getByRole('heading', { name: 'Your contact details have been saved' })).toBeVisible();
  const after = (await control.participant(userId)).contactData!;
  // The address page was passed without typing, so a1 with its region 'CA' must not be among the
  // changed records.
  expect(changedRecords(before, after)).toEqual(['c2']);
  // The number is stored in international form: '079 765 43 21' loses its spaces, and the leading
  // 0 gives way to +41.
  expect(after.contacts[1].value).toBe('+41797654321');

  await my.press('Close');
  await my.group('Business').getByRole('button', { name: 'Edit' }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill('rosa@new.org');
  await my.press('Continue');
  // The answer to this save gets lost on its way to the page, so the page reports a failure
  // although the server has stored the data. The hold that follows keeps the same call open until
  // the busy state has been seen.
  await loseNextAnswer(page, /personalData\/save/);
  const releaseSaving = await control.hold('personalData/save');
  // Enter in a text field must start the save just as the button does.
  await page.getByRole('textbox', { name: 'City' }).press('Enter');
  // Nobody may type on or leave while the data are being saved.
  await expect(page.locator('tlm-flow-step [aria-busy]')).toBeVisible();
  await releaseSaving();
  await my.answer('OK');
  // Pages beneath the current one can stay in the DOM, so the last visible Close is the one on
  // top. The list must then show the new email, even though the wizard never learned that it was
  // saved.
  await page.locator('ion-header').getByRole('button', { name: 'Close' }).filter({ visible: true }).last().click();
  await expect(my.group('Business')).toContainText('r•••@new.org');
});

test('another default email leaves the default phone as it is', async ({ page, control, takePicture }) => {
  const my = new MyDataScreen(page);
  await my.openUserDetails(userId);
  await takePicture('user-details');
  await expectNoBarriers(page, { include: ['tlm-user-details'] });
  const before = (await control.participant(userId)).contactData!;
  await expect(my.userDetails).toContainText('Emil Blum, joint tenants');

  // Opens the choice of the default email and picks the private one. It is repeated for the
  // refused, the failed and the confirmed attempt, which works only because the first two leave
  // the old default in place.
  const choose = async () => {
    await my.contact('Email address').getByRole('button', { name: 'Change' }).click();
    await my.pick('Private');
  };
  await control.refuse('personalData/save', { text: `Not today.${escaping}` });
  await choose();
  await expect(my.userDetails).toContainText('Not today.');
  await expectNothingEscaped(page);
  await control.fail('personalData/save');
  await choose();
  await my.answer('OK');
  expect(changedRecords(before, (await control.participant(userId)).contactData!)).toEqual([]);
  // 'Try again' belongs to the failed save before, and the code to the challenge armed here. The
  // question comes first, as the save has to be sent before it can be challenged.
  await control.challenge('personalData/save');
  await choose();
  await my.answer('Try again');
  await my.confirmByCode();
  await expect(my.contact('Email address')).toContainText('@mail.example');
  const after = (await control.participant(userId)).contactData!;
  // Two records change together: c1 becomes the default email, and c3 is no longer one. The
  // default phone c2 keeps its flag, so the preferred ids are c1 and c2.
  expect(changedRecords(before, after)).toEqual(['c1', 'c3']);
  expect(after.contacts.filter(({ preferred }) => preferred).map(({ id }) => id)).toEqual(['c1', 'c2']);
});

test('a contact group is deleted only after a yes', async ({ page, control, takePicture }) => {
  const my = new MyDataScreen(page);
  await my.openContactDetails(userId);
  const before = (await control.participant(userId)).contactData!;
  // This press only opens the question. Whether anything is sent depends on the answer given to
  // the alert.
  const press = () => my.group('Business').getByRole('button', { name: 'Delete' }).click();
  // The private group offers no deletion at all.
  await expect(my.group('Private').getByRole('button', { name: 'Delete' })).toHaveCount(0);
  await press();
  await takePicture('contact-delete');
  await my.answer('Cancel');
  // Cancel must not even send a call. Comparing the records alone would not show a save that
  // changed nothing.
  expect(await control.calls('personalData/save')).toHaveLength(0);
  await control.refuse('personalData/save', { text: 'Not today.' });
  await press();
  await my.answer('Delete');
  await expect(my.contactDetails).toContainText('Not today.');
  await control.fail('personalData/save', 'connection');
  await press();
  // The alert about the failure follows at once.
  await my.alert.getByRole('button', { name: 'Delete' }).click();
  await my.answer('OK');
  expect(changedRecords(before, (await control.participant(userId)).contactData!)).toEqual([]);
  await control.challenge('personalData/save');
  await press();
  // The alert is pressed directly here too, because the next one, with 'Try again', takes its
  // place at once.
  await my.alert.getByRole('button', { name: 'Delete' }).click();
  await my.answer('Try again');
  await my.confirmByCode();
  await expect(my.group('Business')).toContainText('No contact details yet');
  // The deleted records are still listed with their ids, which is why they appear as changed.
  // Deleting changes c3 and c4 in their places and leaves the private ones alone.
  expect(changedRecords(before, (await control.participant(userId)).contactData!)).toEqual(['c3', 'c4']);
  await expect(my.group('Business').getByRole('button', { name: 'Add' })).toBeVisible();
});

test('an address that is cleared is empty, one that nobody needs may stay so', async ({ page, control }) => {
  await control.change(userId, {});
  const my = new MyDataScreen(page);
  await my.openUserDetails(userId);
  const { contactData } = await control.participant(userId);
  const [address, other] = contactData!.addresses;
  // The requirement is taken off the private address before its wizard is opened, so that the
  // emptied page can be saved.
  await control.change(userId, {
    contactData: { ...contactData!, addresses: [{ ...address, required: false }, other] },
  });
  await my.userDetails.getByRole('button', { name: 'View all contact details' }).click();
  await my.group('Private').getByRole('button', { name: 'Edit' }).click();
  await my.press('Continue');
  await my.press('Clear address');
  await expect(page.getByRole('textbox', { name: 'City' })).toHaveValue('');
  // Clearing counts as an edit: on the way back and forward the old city must not return from the
  // stored data.
  await my.press('Back');
  await expect(page.getByRole('heading', { name: 'Your private email and phone' })).toBeVisible();
  await my.press('Continue');
  await expect(page.getByRole('textbox', { name: 'City' })).toHaveValue('');
  await my.press('Save');
  await expect(page.getByRole('heading', { name: 'Your contact details have been saved' })).toBeVisible();
  const after = (await control.participant(userId)).contactData!;
  expect(changedRecords(contactData!, after)).toEqual(['a1']);
  // A cleared address keeps its record. The street stays a list of three empty strings, and the
  // country becomes null, not an empty string.
  expect(after.addresses[0]).toMatchObject({ street: ['', '', ''], city: '', postalCode: '', country: null });
});

test('a missing address is added for the group that was chosen', async ({ page, control }) => {
  // Builds an address that was never filled in, with the same empty values that a cleared one has.
  // Only the id and the type tell two of them apart.
  const empty = (id: string, addressType: string) => ({
    ...{ id, addressType, preferred: false, readonly: false, required: false },
    ...{ street: ['', '', ''], postalCode: '', region: '', city: '', country: null },
  });
  const [home, work] = [empty('a1', 'PRIVATE'), empty('a2', 'BUSINESS')];
  await control.change(userId, { contactData: { contacts: [], addresses: [home, work] } });
  const my = new MyDataScreen(page);
  await my.openUserDetails(userId);
  const add = () => my.contact('Postal address').getByRole('button', { name: 'Add' }).click();
  await add();
  // Leaving the sheet without a choice must not use up the Add button, so the same step is done
  // once more.
  await my.closeSheet();
  await add();
  await my.pick('Business address');
  await expect(page.getByRole('heading', { name: 'Your business address' })).toBeVisible();
  await page.getByRole('combobox', { name: 'Country' }).click();
  await my.pick('Germany');
  // The country alone is not enough for Save. Street and city are what is still needed here, as
  // the postal code stays empty up to the end.
  await expect(page.getByRole('button', { name: 'Save' })).toBeDisabled();
  await page.getByRole('textbox', { name: 'Street' }).fill('Hafen 3');
  await page.getByRole('textbox', { name: 'City' }).fill('Hamburg');
  await my.press('Save');
  await expect(page.getByRole('heading', { name: 'Your contact details have been saved' })).toBeVisible();
  const [unchanged, added] = (await control.participant(userId)).contactData!.addresses;
  // The private address must stay exactly as it was, which shows that the chosen group, not the
  // first empty record, decides where the data go. 'Hafen 3' fills the first of the three street
  // lines, and Germany is stored as 'DE'.
  expect(unchanged).toEqual(home);
  expect(added).toEqual({ ...work, street: ['Hafen 3', '', ''], city: 'Hamburg', country: 'DE' });
  await my.press('Close');
  await expect(my.contact('Postal address')).toContainText('Germany');
});

test('countries whose answer took too long at the login are fetched again for an address', async ({
  page,
  control,
}) => {
  const my = new MyDataScreen(page);
  // The clock has to be installed before the app is opened, so that the app's timers run on it and
  // can be moved forward.
  await page.clock.install();
  await loseNextAnswer(page, /globalization\/countries/, 'silence');
  await my.openContactDetails(userId);
  // Ten seconds take the clock past the nine after which the app gives the countries up, without
  // the test having to wait.
  await page.clock.fastForward(10_000);
  await my.group('Private').getByRole('button', { name: 'Edit' }).click();
  await my.press('Continue');
  await page.getByRole('combobox', { name: 'Country' }).click();
  await my.pick('Germany');
  await expect(page.getByRole('combobox', { name: 'Country' })).toContainText('Germany');
  // The silent request of the login is not among the recorded calls, so the single one is the call
  // that brought Germany into the list.
  expect(await control.calls('globalization/countries')).toHaveLength(1);
});

test('countries that arrive after the page of an address are offered there, and take no region away', async ({
  page,
  control,
}) => {
  const my = new MyDataScreen(page);
  await my.openContactDetails(userId);
  const { contacts, addresses } = (await control.participant(userId)).contactData!;
  const before = { contacts, addresses: [{ ...addresses[0], country: 'US', region: 'CA' }, addresses[1]] };
  await control.change(userId, { contactData: before });
  // The app gives the countries up after nine seconds, which a busy machine may take to come to the page.
  await page.addInitScript(() => {
    // The original function is kept first, or the replacement would call itself. Only a delay of
    // exactly 9000 is stretched to 90,000; the others pass unchanged.
    const start = window.setTimeout;
    const startPatiently = (run: TimerHandler, time?: number) => start(run, time === 9000 ? 90_000 : time);
    window.setTimeout = startPatiently as typeof window.setTimeout;
  });
  // The hold must be in place before the new login, as that is when the app asks for the
  // countries. The init script likewise takes effect only when a page is loaded.
  const countries = await holdNextAnswer(page, /globalization\/countries/);
  await my.logInAgain();
  await my.open();
  await my.row('Personal details').click();
  await my.userDetails.getByRole('button', { name: 'View all contact details' }).click();
  await my.group('Private').getByRole('button', { name: 'Edit' }).click();
  await my.press('Continue');
  await page.getByRole('textbox', { name: 'City' }).fill('Fresno');
  // The list is still held at this point, so the country's name cannot come from it and must
  // already be known with the address.
  await expect(page.getByRole('combobox', { name: 'Country' })).toContainText('United States');

  await countries.release();
  // With the list there, the stored region 'CA' has to appear as California. A form that set the
  // country anew might clear the region at this moment.
  await expect(page.getByRole('combobox', { name: 'State' })).toContainText('California');
  await expect(page.getByRole('combobox', { name: 'Country' })).toContainText('United States');
  await my.press('Save');
  await expect(page.getByRole('heading', { name: 'Your contact details have been saved' })).toBeVisible();
  const after = (await control.participant(userId)).contactData!;
  // The city typed before the list arrived is saved, while country 'US' and region 'CA' stay as
  // they were.
  expect(after.addresses[0]).toEqual({ ...before.addresses[0], city: 'Fresno' });
});
