import type { Page } from '@playwright/test';

/** The page keeps its size and its pace; only its pixels are left out, which are a fifth of all the work. */
export async function stopPainting(page: Page): Promise<void> {
  await setPaintedArea(page, { width: 1, height: 1 });
}

/** Under a finger or a wheel the browser scrolls only what it paints. */
export async function resumePainting(page: Page): Promise<void> {
  await setPaintedArea(page, page.viewportSize()!);
}

async function setPaintedArea(page: Page, size: { width: number; height: number }): Promise<void> {
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setVisibleSize', size);
}
