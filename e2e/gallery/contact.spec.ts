/*
 * Fills in the forms for contact details and address and reads from the page what the store holds
 * of them. Most tests change some fields through the small helpers, call save and compare the
 * value and validity that come back. In those values null marks a masked entry nobody touched,
 * while an empty string marks one that was emptied. Each test starts on a freshly loaded page, and
 * some switch to another set of data first.
 */
import type { Locator, Page } from '@playwright/test';
import { expectNoBarriers } from '../support/barriers';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

/**
 * Without exact, a name would also match as part of a longer one and regardless of case.
 */
const press = (page: Page, name: string): Promise<void> => page.getByRole('button', { name, exact: true }).click();
const choice = (page: Page, label: string): Locator => page.getByRole('combobox', { name: label, exact: true });

async function show(page: Page, name: string): Promise<void> {
  await press(page, name);
  // Waiting for the heading keeps the next step from acting on the form that was shown before.
  await expect(page.getByRole('heading', { name: `${name} address` })).toBeVisible();
}

async function choose(page: Page, label: string, entry: string): Promise<void> {
  await choice(page, label).click();
  await page.getByRole('option', { name: entry }).click();
  // A list that is still closing could catch the next click, so the helper returns after it has
  // gone.
  await expect(page.locator('ion-modal')).toHaveCount(0);
}

/** What the store holds of both forms after the press. */
async function save(page: Page): Promise<[Record<string, unknown>, Record<string, unknown>]> {
  // After an earlier save the output is already filled, so a text being there does not prove that
  // it is new. The second press and the pause after it give the page time to show the present
  // state before it is read.
  await press(page, 'Save');
  const saved = page.locator('pre');
  await expect(saved).not.toBeEmpty();
  await letTimePass(page, 200);
  await press(page, 'Save');
  await letTimePass(page, 300);
  return JSON.parse((await saved.textContent()) ?? '');
}

test.beforeEach(async ({ page }) => {
  await page.goto('/gallery/contact');
  await expect(page.getByLabel('City')).toBeVisible();
});

test('untouched masked data are valid and stay', async ({ page }) => {
  await expect(choice(page, 'State or region')).toContainText('C•••••••••');
  const [contacts, address] = await save(page);
  // The fields show masked text, yet the store holds null for them and the form is valid.
  expect(address).toMatchObject({ country: 'US', street: [null, null, null], region: null, city: null });
  expect(address).toMatchObject({ status: 'VALID', dirty: false });
  expect(contacts).toMatchObject({ EMAIL: null });
});

test('a masked text gives way to an entry, and a required field must not be emptied', async ({ page }) => {
  const city = page.getByLabel('City');
  await city.fill('Oakland');
  // The region stays null beside the new city: an entry in one field does not unmask the others.
  expect((await save(page))[1]).toMatchObject({ city: 'Oakland', status: 'VALID', region: null });
  await city.fill('');
  await city.blur();
  await expect(page.getByText('Please fill in the required information.').first()).toBeVisible();
  // An emptied city becomes an empty string and not null again, so it no longer passes for a
  // masked entry.
  expect((await save(page))[1]).toMatchObject({ city: '', status: 'INVALID' });
});

test('the regions follow the country, and a region that the other country lacks goes', async ({ page }) => {
  // Washington and Western Australia share the abbreviation WA, so the choice is carried over to
  // the other country. New South Wales has no such counterpart in the United States and is
  // cleared.
  await choose(page, 'State or region', 'Washington');
  await choose(page, 'Country', 'Australia');
  await expect(choice(page, 'State or region')).toContainText('Western Australia');
  await choose(page, 'State or region', 'New South Wales');
  await choose(page, 'Country', 'United States');
  await expect(choice(page, 'State or region')).toHaveText('');
  expect((await save(page))[1]).toMatchObject({ country: 'US', region: '', status: 'INVALID' });

  await choose(page, 'Country', 'Switzerland');
  await expect(choice(page, 'State or region')).toHaveCount(0);
  // The region is as empty as in the American address above, but Switzerland has no field for it,
  // so the form is valid.
  expect((await save(page))[1]).toMatchObject({ country: 'CH', region: '', status: 'VALID' });
});

test('a masked region does not move to another country', async ({ page }) => {
  await choose(page, 'Country', 'Australia');
  await expect(choice(page, 'State or region')).toHaveText('');
  // Changing the country turns the untouched null into an empty string. The address is invalid
  // until a region is picked.
  expect((await save(page))[1]).toMatchObject({ country: 'AU', region: '', status: 'INVALID' });
});

test('an address that may be missing is asked for as a whole once it is begun', async ({ page }) => {
  await show(page, 'Empty');
  expect((await save(page))[1]).toMatchObject({ status: 'VALID', dirty: false });
  await page.getByLabel('City').fill('Basel');
  // The city alone makes the address begun, so the missing street and country now count. With both
  // filled in it is valid again, and the unused street lines stay null.
  expect((await save(page))[1]).toMatchObject({ status: 'INVALID', dirty: true });
  await page.getByLabel('Street').fill('Rheingasse 1');
  await choose(page, 'Country', 'Switzerland');
  expect((await save(page))[1]).toMatchObject({
    country: 'CH',
    street: ['Rheingasse 1', null, null],
    city: 'Basel',
    status: 'VALID',
  });
});

test('another contact group brings its own fields; read-only ones say why they cannot be changed', async ({ page }) => {
  // This entry must not turn up in the form that is shown next.
  await page.getByLabel('email address').fill('mara@example.org');
  await show(page, 'Read-only');
  await expect(page.getByLabel('email address')).toHaveValue('');
  for (const label of ['Business email address', 'Business phone number', 'Street and number', 'City', 'Postal code']) {
    await expect(page.getByLabel(label, { exact: true })).toBeDisabled();
  }
  await expect(choice(page, 'Country')).toBeDisabled();
  await expect(page.getByText('Your company manages these details.')).toHaveCount(3);
});

test('an e-mail address is judged when its field is left', async ({ page }) => {
  await show(page, 'Empty');
  const email = page.getByLabel('email address');
  await email.fill('mara@example');
  // fill leaves the focus in the field, so the message has to wait for blur.
  await email.blur();
  await expect(page.getByText('Please enter a valid email address.')).toBeVisible();
});

// An empty view makes each && expression below empty too, so the title and the picture get no
// suffix. For the masked data the pictures are named gallery-contact-Masked and
// gallery-contact-Masked-large-rtl.
for (const view of ['', '?dir=rtl&text=200']) {
  for (const state of ['Masked', 'Read-only']) {
    test(`${state} data can be perceived and operated${view && ', also large and mirrored'}`, async ({
      page,
      takePicture,
    }) => {
      // This load replaces the one from beforeEach, which had no view.
      await page.goto(`/gallery/contact${view}`);
      await show(page, state);
      await takePicture(`gallery-contact-${state}${view && '-large-rtl'}`);
      await expectNoBarriers(page, { include: ['ion-content'] });
    });
  }
}
