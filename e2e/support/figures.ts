import { expect, type Page } from '@playwright/test';

/** Fails with every amount and date of the page on top that is cut, broken into lines, or run into by another. */
export async function expectWholeFigures(page: Page): Promise<void> {
  await expect(async () => {
    const { count, spoilt } = await page.evaluate(() => {
      const figure = /(?:CHF|EUR|€)\s?-?\d[\d.,'’]*|\d{1,3}(?:[,'’]\d{3})+|\d\d\/\d\d\/\d{4}/g;
      const pages = [...document.querySelectorAll('.ion-page:not(.ion-page-hidden, .ion-page-invisible)')];
      const top = document.querySelector('ion-modal') ?? pages.at(-1)!;

      const isInside = (box: Element, { left, right, top, bottom }: DOMRect): boolean => {
        const edges = box.getBoundingClientRect();
        const { overflowX, overflowY, contain } = getComputedStyle(box);
        const clips = /strict|content|paint/.test(contain);
        const isWide = (clips || overflowX !== 'visible') && (left < edges.left - 1 || right > edges.right + 1);
        const isHigh = (clips || overflowY === 'hidden') && (top < edges.top - 1 || bottom > edges.bottom + 1);
        return !isWide && !isHigh;
      };
      const isWhole = (element: Element, place: DOMRect): boolean => {
        for (let box: Element | null = element; box && box !== top; box = box.parentElement) {
          if (!isInside(box, place)) {
            return false;
          }
        }
        return place.left >= 0 && place.right <= innerWidth + 1;
      };

      const found: { text: string; place: DOMRect; isWhole: boolean }[] = [];
      const texts = document.createTreeWalker(top, NodeFilter.SHOW_TEXT);
      for (let node = texts.nextNode(); node; node = texts.nextNode()) {
        const element = node.parentElement!;
        // What can be swiped into view may lie beyond the edge.
        if (!element.checkVisibility({ visibilityProperty: true }) || element.closest('tlm-slider-wrapper')) {
          continue;
        }
        for (const { 0: text, index } of node.nodeValue!.matchAll(figure)) {
          const range = document.createRange();
          range.setStart(node, index);
          range.setEnd(node, index + text.length);
          const place = range.getBoundingClientRect();
          const isOneLine = place.height < 1.5 * range.getClientRects()[0].height;
          found.push({ text, place, isWhole: isOneLine && isWhole(element, place) });
        }
      }
      const meets = (one: DOMRect, other: DOMRect): boolean =>
        one.left < other.right && other.left < one.right && one.top + 4 < other.bottom && other.top + 4 < one.bottom;
      return {
        count: found.length,
        spoilt: found
          .filter(
            ({ place, isWhole }) =>
              !isWhole || found.some((other) => other.place !== place && meets(place, other.place)),
          )
          .map(({ text }) => text),
      };
    });
    expect(spoilt).toEqual([]);
    expect(count).toBeGreaterThan(0);
  }).toPass({ timeout: 10_000 });
}
