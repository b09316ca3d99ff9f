import type { JSHandle, Page } from '@playwright/test';

/** Counts how often the veil has come or gone that lies over the app while another one is in front. */
export function watchVeil(page: Page): Promise<JSHandle<{ changes: number }>> {
  return page.locator('.filter-overlay').evaluateHandle((element) => {
    const seen = { changes: 0 };
    new MutationObserver(() => seen.changes++).observe(element, { attributes: true });
    return seen;
  });
}
