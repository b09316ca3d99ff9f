import { expect, type Page } from '@playwright/test';
import type Axe from 'axe-core';
import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

declare const axe: typeof Axe;

interface Examination {
  /** Selectors of the parts to look at; without them it is the whole screen. */
  include?: string[];
  exclude?: string[];
  onlyRules?: string[];
  ignoredRules?: string[];
}

const examiner = fileURLToPath(import.meta.resolve('axe-core/axe.min.js'));

/** Fails with every element that somebody could not perceive or operate. */
export async function expectNoBarriers(page: Page, examination: Examination = {}): Promise<void> {
  // Reading the examiner takes a page longer than an examination does.
  if (await page.evaluate(() => typeof axe === 'undefined')) {
    await page.evaluate(`${readFileSync(examiner, 'utf8')}; undefined`);
  }
  // While one page slides over another, both are there.
  await expect(async () => {
    expect(await page.evaluate(findBarriers, examination)).toEqual([]);
  }).toPass({ timeout: 30_000 });
}

async function findBarriers({ include = [], exclude = [], onlyRules, ignoredRules = [] }: Examination) {
  const { violations } = await axe.run(
    { include, exclude },
    {
      resultTypes: ['violations'],
      rules: Object.fromEntries(ignoredRules.map((rule) => [rule, { enabled: false }])),
      ...(onlyRules && { runOnly: onlyRules }),
    },
  );
  return violations.map(({ id, nodes }) => [id, ...nodes.map(({ html }) => html)]);
}
