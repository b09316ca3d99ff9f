import type { Page } from '@playwright/test';

const secondPage = 'ion-router-outlet > :not(.ion-page-hidden) ~ :not(.ion-page-hidden)';

/**
 * While one page gives way to another, both are there with the same texts and buttons, and no finger reaches either. Every
 * step of a journey waits for the end of that: it would find two fields, or press a button that is on its way out.
 */
export async function waitWhilePagesChange(page: Page): Promise<void> {
  const untilOneIsLeft = () =>
    page.waitForFunction(
      (selector) => ![...document.querySelectorAll(selector)].some((second) => second.checkVisibility()),
      secondPage,
    );
  const shownSecond = page.locator(secondPage).filter({ visible: true }).first();
  await page.addLocatorHandler(shownSecond, untilOneIsLeft, { noWaitAfter: true });
}
