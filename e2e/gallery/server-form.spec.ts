import { ServerFormScreen } from '../screens/server-form-screen';
import { expectNoBarriers } from '../support/barriers';
import { expect, test } from '../support/test';

test('a form of the server sends what its fields hold, each kind in its own way', async ({ page, takePicture }) => {
  const form = new ServerFormScreen(page);
  await page.goto('/gallery/server-form');
  await form.field('Place of birth').fill('Basel');
  await takePicture('server-form');
  await expectNoBarriers(page, { include: ['tlm-server-form-section'] });

  await form.press('Send');
  const banner = page.locator('.field-level-message-banner');
  await expect(page.getByText('Please fill in the required information.').first()).toBeVisible();
  const election = page.locator('tlm-radio-group', { hasText: 'Keep my shares' });
  await expect(election).toContainText('Please fill in');
  await page.getByText('Keep my shares').click();
  await expect(election).not.toContainText('Please fill in');
  await form.field('Postcode').fill('40511');
  await form.press('Send');
  await expect(banner).toContainText('Postcode');
  await expect(page.getByText('A Swiss postcode has four digits.')).toBeVisible();
  await form.field('Postcode').fill('4051');
  await form.field('Percentage to sell').fill('12.5');
  await form.field('Phone number').focus();
  await form.field('Phone number').fill('044 668 18 01');
  await page.getByText('Rent', { exact: true }).click();
  const table = (name: string) => page.locator('tlm-input-table-view', { hasText: name });
  await form.press('Your allocations');
  await expect(table('One way for each allocation')).toBeHidden();
  await form.press('Send');
  await expect(banner).toBeInViewport();
  await expect(banner.getByRole('listitem')).toHaveText(['Taxes']);
  await table('One way for each allocation').getByRole('combobox').nth(1).click();
  await page.locator('ion-modal').getByText('Pay in cash').click();
  await table('Allocations to sell').getByRole('checkbox').nth(2).click();
  await table('Shares to sell').getByRole('textbox').first().fill('7');
  await form.press('Send');

  const sent = page.locator('pre');
  await expect(sent).not.toBeEmpty();
  const data = JSON.parse(await sent.innerText()) as Record<string, { value: unknown; displayValue: unknown }>;
  const values = Object.fromEntries(Object.entries(data).map(([name, { value }]) => [name, value]));
  expect(values).toMatchObject({
    CHOICE: 'B',
    CITY: 'Basel',
    TAX_ID: null,
    POSTCODE: '4051',
    PERCENT: 12.5,
    CHILDREN: 2,
    PHONE: '+41446681801',
    REMARKS: null,
    COUNTRY: 'CH',
    METHOD: 1,
    INCOME: ['SALARY', 'RENT'],
    MOOD: null,
  });
  expect(data['TAX_ID'].displayValue).toBe('•••• •21');
  expect(data).not.toHaveProperty('ACCOUNT');
  // In the server's order, although the first table shows its rows in groups.
  const column = (table: string, name: string) =>
    (values[table] as Record<string, unknown>[]).map((row) => row[name] ?? null);
  expect(column('WAYS', 'pay')).toEqual(['SELL', 'CASH', 'CASH']);
  expect(column('SELL', 'sell')).toEqual([true, false, true]);
  expect(column('QUANTITIES', 'quantity')).toEqual([7, null]);

  await form.press('Refuse');
  await expect(page.locator('tlm-inline-field-error', { hasText: 'does not know this number' })).toBeVisible();
});
