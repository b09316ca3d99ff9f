import type { Locator, Page } from '@playwright/test';

/** How long a finger stays on the screen. What moves away beneath it meanwhile is missed, as on a phone. */
const pressTime = 80;

/** Gives every click of the journeys the time that a finger takes. */
export function pressLikeFingers(page: Page): void {
  const locators = Object.getPrototypeOf(page.locator('html')) as Locator & { presses?: true };
  if (locators.presses) {
    return;
  }
  const click = locators.click;
  locators.click = function (options) {
    return click.call(this, { delay: pressTime, ...options });
  };
  locators.presses = true;
}
