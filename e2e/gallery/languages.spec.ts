import { gallerySections } from '../../src/app/features/gallery/gallery-sections';
import { letTimePass } from '../support/page-time';
import { expect, test } from '../support/test';

const rawKey = /\b[a-z]\w+\.[a-z]\w+\.[A-Z]\w+/g;

for (const language of ['en', 'de']) {
  test(`every text of the kit is there in "${language}"`, async ({ page }) => {
    test.slow();
    for (const { name } of gallerySections) {
      await page.goto(`/gallery/${name}?language=${language}`);
      await expect(page.locator('tlm-content-template h1').first()).toBeVisible();
      await letTimePass(page, 300);
      const text = await page.locator('body').innerText();
      expect(`${name}: ${text.match(rawKey) ?? ''}`).toBe(`${name}: `);
    }
  });
}

test('the gallery changes its language and its side on the spot', async ({ page }) => {
  await page.goto('/gallery/totals?dir=rtl');
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
  await page.getByRole('button', { name: 'LTR', exact: true }).click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'ltr');
  await expect(page.getByRole('button', { name: 'Reload' })).toBeVisible();
  await page.getByRole('button', { name: 'DE', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Neu laden' })).toBeVisible();
  await page.getByRole('button', { name: 'RTL', exact: true }).click();
  await expect(page.locator('html')).toHaveAttribute('dir', 'rtl');
});
