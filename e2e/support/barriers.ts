import type { AxeBuilder } from '@axe-core/playwright';
import { expect } from '@playwright/test';

/** Fails with every element that somebody could not perceive or operate. */
export async function expectNoBarriers(examination: AxeBuilder): Promise<void> {
  // While one page slides over another, both are there.
  await expect(async () => {
    const { violations } = await examination.analyze();
    expect(violations.map(({ id, nodes }) => [id, ...nodes.map(({ html }) => html)])).toEqual([]);
  }).toPass({ timeout: 10_000 });
}
