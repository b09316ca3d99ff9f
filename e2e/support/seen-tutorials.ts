import type { BrowserContext } from '@playwright/test';
import { tutorialTargets } from '../../src/app/store/tutorials/tutorial-targets';

/** As the app keeps the sheets that greet a new device once they are closed. */
export const seenTutorials = tutorialTargets.flatMap(({ tutorials }) => tutorials.map(({ id }) => id)).join(',');

/** A device whose participant has closed every sheet that greets a new one. */
export async function rememberTutorials(context: BrowserContext): Promise<void> {
  await context.addInitScript((ids) => localStorage.setItem('tlm3-complete-tutorials', ids), seenTutorials);
}
