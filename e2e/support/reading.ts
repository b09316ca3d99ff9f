import { expect, type Page } from '@playwright/test';

/** A key that no text was found for. */
const textKey = /\b[a-z]\w*\.(aria|button|help|info|label|link|message|text|title)\.\w+/;

/** Fails with every text of the page on top that is no text, or that the screen's edge or its own box cuts off. */
export async function expectToBeReadable(page: Page): Promise<void> {
  await expect(async () => {
    const { text, cut } = await page.evaluate(() => {
      const pages = [...document.querySelectorAll('.ion-page:not(.ion-page-hidden, .ion-page-invisible)')];
      const top = document.querySelector('ion-modal') ?? pages.at(-1)!;
      // A masked number may lose some of its dots, but none of its digits.
      const showsDigits = ({ firstChild, parentElement }: Element): boolean => {
        const dots = /^\s*•+/.exec(firstChild?.nodeValue ?? '')?.[0].length;
        if (!dots) {
          return false;
        }
        const digits = document.createRange();
        digits.selectNodeContents(firstChild!);
        digits.setStart(firstChild!, dots - 1);
        const [{ left, right }, box] = [digits.getBoundingClientRect(), parentElement!.getBoundingClientRect()];
        return left >= Math.max(box.left, 0) && right <= Math.min(box.right, innerWidth) + 1;
      };
      const isCut = (element: Element): boolean => {
        const { left, right, width, height } = element.getBoundingClientRect();
        const style = getComputedStyle(element);
        const isClipped = style.overflowX !== 'visible' && element.scrollWidth > element.clientWidth + 1;
        const slides = element.closest('tlm-slider-wrapper, ion-segment, tlm-button-list, tlm-year-filters');
        const isUnseen = width <= 1 || height <= 1 || style.visibility === 'hidden' || style.clipPath !== 'none';
        return !isUnseen && !slides && (isClipped || right > innerWidth + 1 || left < -1);
      };
      const withText = [...top.querySelectorAll('*')].filter(({ childNodes }) =>
        [...childNodes].some((node) => node.nodeType === Node.TEXT_NODE && node.textContent?.trim()),
      );
      const spoken = [...top.querySelectorAll('[aria-label]')].map(({ ariaLabel }) => ariaLabel);
      return {
        text: [(top as HTMLElement).innerText, ...spoken].join('\n'),
        cut: withText
          .filter((element) => isCut(element) && !showsDigits(element))
          .map(({ textContent, className }) => `${textContent?.trim()} (${String(className)})`),
      };
    });
    expect(text.match(textKey)?.[0]).toBeUndefined();
    expect(cut).toEqual([]);
  }).toPass({ timeout: 10_000 });
}
