import { expect, type Page } from '@playwright/test';

const place = (style: string) => `<u class="escaping" style="z-index: 99999; ${style}"></u>`;

/** Markup that leaves alone what stands in its own text, and would lie over the edge of the screen if it were let. */
export const escaping =
  place('position: fixed; inset: 0 auto 0 0; width: 8px') + place('position: fixed; inset: -999px 100% -999px -999px');

/** No finger at the edge of the screen meets what a text has put there. */
export async function expectNothingEscaped(page: Page): Promise<void> {
  const found = await page.evaluate(() => {
    const hit = (x: number, y: number, root: DocumentOrShadowRoot = document): Element | null => {
      const element = root.elementFromPoint(x, y);
      const inner = element?.shadowRoot;
      return inner && (inner as DocumentOrShadowRoot) !== root ? (hit(x, y, inner) ?? element) : element;
    };
    const heights = Array.from({ length: 9 }, (_, index) => 4 + ((innerHeight - 8) * index) / 8);
    return heights.filter((y) => hit(4, y)?.matches('.escaping'));
  });
  expect(found, 'heights at which a text lies over the edge of the screen').toEqual([]);
}
