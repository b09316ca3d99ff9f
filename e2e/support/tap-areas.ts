import { expect, type Page } from '@playwright/test';

/** Fails where a tap may be meant for one thing and do another: areas that take taps, seen or not, must lie apart. */
export async function expectTapAreasApart(page: Page): Promise<void> {
  await expect(async () => {
    expect(await page.evaluate(findOverlaps)).toEqual([]);
  }).toPass({ timeout: 10_000 });
}

function findOverlaps(): string[] {
  const pages = [...document.querySelectorAll('.ion-page:not(.ion-page-hidden, .ion-page-invisible)')];
  const top = [...document.querySelectorAll('ion-modal')].at(-1) ?? pages.at(-1)!;
  const targets = [...top.querySelectorAll('button, a, input, [role=button], [role=option], [role=radio], [role=tab]')]
    .filter((element) => element.checkVisibility({ visibilityProperty: true, opacityProperty: false }))
    .filter((element) => getComputedStyle(element).pointerEvents !== 'none' && element.clientWidth > 1)
    .map((element) => {
      const { left, top, right, bottom } = element.getBoundingClientRect();
      const more = getComputedStyle(element, '::after');
      const isEnlarged = more.content !== 'none' && more.position === 'absolute';
      const [above, after, below, before] = isEnlarged
        ? [more.top, more.right, more.bottom, more.left].map((inset) => Math.max(0, -parseFloat(inset)))
        : [0, 0, 0, 0];
      // What scrolls passes beneath what does not.
      const layer = element.closest('ion-content, ion-header, ion-footer, ion-tab-bar');
      return { element, layer, left: left - before, top: top - above, right: right + after, bottom: bottom + below };
    });
  type Target = (typeof targets)[number];
  // A card that takes taps may hold buttons of its own.
  const holds = (one: Target, other: Target): boolean =>
    one.left <= other.left && one.top <= other.top && one.right >= other.right && one.bottom >= other.bottom;
  const meet = (one: Target, other: Target): boolean =>
    one.layer === other.layer &&
    Math.min(one.right, other.right) - Math.max(one.left, other.left) > 1 &&
    Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top) > 1;
  const nameOf = ({ element }: Target): string =>
    element.getAttribute('aria-label') || element.textContent?.trim() || element.outerHTML.slice(0, 80);
  return targets.flatMap((one, index) =>
    targets
      .slice(index + 1)
      .filter((other) => meet(one, other) && !holds(one, other) && !holds(other, one))
      .map((other) => `${nameOf(one)} / ${nameOf(other)}`),
  );
}
