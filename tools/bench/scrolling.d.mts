import type { Browser, Page } from '@playwright/test';

export function findLongestTask(
  browser: Browser,
  page: Page,
): Promise<{ milliseconds: number; processorMilliseconds: number }>;
