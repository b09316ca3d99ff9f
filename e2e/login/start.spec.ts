import type { Route } from '@playwright/test';
import { expect, test } from '../support/test';

for (const [width, height, letters] of [
  [390, 844, 100],
  [320, 568, 100],
  [844, 390, 100],
  [390, 844, 150],
]) {
  test(`the mark is there before the app and stays where it is, on ${width} × ${height} with letters of ${letters} %`, async ({
    page,
  }) => {
    await page.setViewportSize({ width, height });
    await page.route('/', async (route) => {
      const response = await route.fetch();
      const html = (await response.text()).replace('<html', `<html style="font-size: ${letters}%"`);
      await route.fulfill({ response, body: html });
    });
    let script: Route | undefined;
    await page.route('**/main.js', (route) => (script = route));
    await page.goto('/', { waitUntil: 'commit' });
    const first = page.locator('#start-page svg');
    const place = await first.boundingBox();
    const drawing = await first.innerHTML();

    await expect.poll(() => script).toBeDefined();
    await script!.continue();
    const mark = page.locator('tlm-auth-user-id tlm-mark svg');
    await expect(first).toHaveCount(0, { timeout: 15_000 });
    expect(await mark.boundingBox()).toEqual(place);
    expect(withoutBlanks(await mark.innerHTML())).toBe(withoutBlanks(drawing));
  });
}

const withoutBlanks = (markup: string) => markup.replace(/>\s+</g, '><').trim();
