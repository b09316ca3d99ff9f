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

/**
 * Fails where somebody who can't see the page is not told what others see: what it is about, which of several buttons is
 * chosen, and which field a message belongs to.
 */
export async function expectToBeTold(page: Page): Promise<void> {
  await expect(async () => {
    expect(await page.evaluate(findUntold)).toEqual([]);
  }).toPass({ timeout: 10_000 });
}

function findUntold(): string[] {
  const layers = [...document.querySelectorAll('ion-modal, ion-alert')];
  const top = layers.at(-1) ?? [...document.querySelectorAll('.ion-page:not(.ion-page-hidden)')].at(-1)!;
  const seen = (selector: string) =>
    [...top.querySelectorAll(selector)].filter((element) => element.checkVisibility({ visibilityProperty: true }));
  const titles = seen('h1').map((title) => title.textContent.trim());
  const described = seen('[aria-describedby]').flatMap((field) => field.getAttribute('aria-describedby')!.split(' '));
  return [
    ...(layers.length || (titles.length === 1 && titles[0]) ? [] : [`titles: ${titles.join(', ') || 'none'}`]),
    ...seen('.director-kind:not([aria-pressed=true])').map(({ textContent }) => `not told as chosen: ${textContent}`),
    ...seen('tlm-inline-field-error')
      .filter(({ id }) => !described.includes(id))
      .map(({ previousElementSibling }) => `message of no field: ${previousElementSibling?.outerHTML.slice(0, 300)}`),
  ];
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
