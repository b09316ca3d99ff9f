/*
 * Rewrites the server's answers on their way to the browser so that lists of records begin with
 * null, and then walks through the personal data, the identifier wizard and the tax exemption
 * order. The route must be set before the login, because the first answers arrive there. The walk
 * passes if the pages skip the empty places and still show and submit the real records.
 */
import { AccountsScreen } from '../screens/accounts-screen';
import { MyDataScreen } from '../screens/my-data-screen';
import { expect, test } from '../support/test';

/**
 * The lookahead leaves out calls whose names begin with save or submit: personalData/edit is
 * rewritten, personalData/save is not.
 */
const answers =
  /services\/(boot|preferences|globalization|personalData|naturalPersonIdentifier|germanTax)\/(?!save|submit)/;

/** The data with an empty place at the head of every list of records. */
function withGaps(data: unknown): unknown {
  // [{ id: 1 }] becomes [null, { id: 1 }], while a list of plain strings and an empty list stay as
  // they are.
  if (Array.isArray(data)) {
    return typeof data[0] === 'object' ? [null, ...data.map(withGaps)] : data;
  }
  return data && typeof data === 'object'
    ? Object.fromEntries(Object.entries(data).map(([name, value]) => [name, withGaps(value)]))
    : data;
}

test('empty places in the server’s lists keep nobody from the own data', async ({ page }) => {
  await page.route(answers, async (route) => {
    const response = await route.fetch();
    const text = await response.text();
    // The message stands before the spread, so messages in the answer itself win over it. An
    // answer without a body stays empty, since there is nothing to parse.
    const messages = { entries: [{ type: 'INFO', text: 'Please check.' }] };
    await route.fulfill({ response, json: text && withGaps({ messages, ...JSON.parse(text) }) });
  });
  const my = new MyDataScreen(page);
  await my.openUserDetails('10000060');
  await my.userDetails.locator('tlm-npi-widget').getByRole('button', { name: 'Edit' }).click();
  await my.press('Continue');
  await my.step('npi-entry-personal-details').getByRole('button', { name: 'Continue' }).click();
  // The null in front of the citizenships must not turn into a row of its own.
  await expect(page.locator('tlm-identity-entry')).toHaveCount(1);
  await my.press('Submit');
  await expect(page.getByRole('heading', { name: 'Thank you' })).toBeVisible();
  await my.press('Close');
  await my.userDetails.getByRole('button', { name: 'View all contact details' }).click();
  await expect(my.group('Private')).toContainText('@mail.example');
  await my.contactDetails.getByRole('button', { name: 'Back' }).click();
  await my.userDetails.getByRole('button', { name: 'Back' }).click();

  await my.row('Accounts').click();
  const accounts = new AccountsScreen(page);
  await accounts.add('Request a tax exemption order');
  await expect(accounts.heading).toHaveText('Tax exemption order');
  await expect(page.locator('tlm-fsa-details')).toContainText('Please check.');
});
