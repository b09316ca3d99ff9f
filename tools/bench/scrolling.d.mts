import type { Browser, Page } from '@playwright/test';

interface LongestTask {
  milliseconds: number;
  processorMilliseconds: number;
}

export function findLongestTask(browser: Browser, page: Page): Promise<LongestTask>;

export function traceLongestTask(browser: Browser, page: Page, work: () => Promise<unknown>): Promise<LongestTask>;
