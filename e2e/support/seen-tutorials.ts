import type { BrowserContext } from '@playwright/test';
import { tutorialTargets } from '../../src/app/store/tutorials/tutorial-targets';

/** A device whose participant has closed every sheet that greets a new one. */
export async function rememberTutorials(context: BrowserContext): Promise<void> {
  const seen = tutorialTargets.flatMap(({ tutorials }) => tutorials.map(({ id }) => id)).join(',');
  await context.addInitScript((ids) => localStorage.setItem('tlm3-complete-tutorials', ids), seen);
}
