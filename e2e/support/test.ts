import { type Page, test as base } from '@playwright/test';
import { randomUUID } from 'node:crypto';
import { Control } from './control';
import { rememberTutorials } from './seen-tutorials';

export { expect } from '@playwright/test';

interface Support {
  control: Control;
  /** Keeps a picture of the page under test-results/pictures. */
  takePicture: (name: string) => Promise<void>;
  /** Set to false where a test makes the client or itself break the protocol on purpose. */
  mustKeepProtocol: boolean;
  /** Set to false where a test wants the sheets that greet a new device. */
  hasSeenTutorials: boolean;
}

/** Every test has a server of its own: what it changes or orders reaches no other test. */
export const test = base.extend<Support>({
  mustKeepProtocol: [true, { option: true }],
  hasSeenTutorials: [true, { option: true }],
  context: async ({ context, baseURL, hasSeenTutorials }, use) => {
    if (hasSeenTutorials) {
      await rememberTutorials(context);
    }
    await context.addCookies([{ name: 'stand-in-test', value: randomUUID(), url: baseURL }]);
    await use(context);
  },
  control: [
    async ({ context, mustKeepProtocol }, use) => {
      const control = new Control(context.request);
      await use(control);
      const mistakes = (await control.calls()).flatMap((call) => call.mistakes);
      if (mustKeepProtocol && mistakes.length > 0) {
        throw new Error(`The client broke the protocol:\n${[...new Set(mistakes)].join('\n')}`);
      }
    },
    { auto: true },
  ],
  takePicture: async ({ page }, use) => {
    await use(async (name) => {
      await standStill(page);
      await page.screenshot({ path: `test-results/pictures/${name}.png` });
    });
  },
});

/** Waits for what comes in or goes. Ending animations by force would leave an open sheet off the screen. */
async function standStill(page: Page): Promise<void> {
  await page.waitForFunction(() => {
    const roots = [document, ...[...document.querySelectorAll('*')].flatMap(({ shadowRoot }) => shadowRoot ?? [])];
    return roots
      .flatMap((root) => root.getAnimations())
      .every(({ playState, effect }) => playState !== 'running' || effect?.getComputedTiming().endTime === Infinity);
  });
}
