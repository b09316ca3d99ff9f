import type { Page } from '@playwright/test';

export type OpenedWindow = [address: string, target: string];

/** Keeps what the app hands to the phone: a browser, the mail app, the dialler. Best called before the first page. */
export async function recordOpenedWindows(page: Page): Promise<() => Promise<OpenedWindow[]>> {
  const opened: OpenedWindow[] = [];
  await page.exposeFunction('recordOpenedWindow', (address: string, target: string) => opened.push([address, target]));
  await page.addInitScript(() => {
    const { recordOpenedWindow } = window as unknown as { recordOpenedWindow: (...window: string[]) => void };
    window.open = (address, target) => {
      recordOpenedWindow(String(address), target ?? '');
      return null;
    };
  });
  return async () => opened.splice(0);
}
