import type { Page } from '@playwright/test';

export interface QuickPress {
  /** A selector of the button whose place the finger hits, or the back button of the phone. */
  on: string;
  /** Milliseconds since the press before. */
  after?: number;
}

/**
 * Presses in quick succession, as impatient fingers do: they aim at what is there at the first press, and each meets what is
 * there by then. Tells whether they were as quick as they should be: a busy machine may have let a press come late, as one of
 * its own.
 */
export function pressQuickly(page: Page, ...presses: QuickPress[]): Promise<boolean> {
  return page.evaluate(async (presses) => {
    const middleOf = (selector: string): [number, number] | undefined => {
      const shown = [...document.querySelectorAll(selector)].filter((element) => element.checkVisibility());
      const { x, y, width, height } = shown.at(-1)?.getBoundingClientRect() ?? new DOMRect();
      return width ? [x + width / 2, y + height / 2] : undefined;
    };
    const tap = (place: [number, number] | undefined): void => {
      const element = place && document.elementFromPoint(...place);
      if (element && !element.closest(':disabled')) {
        element.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true, composed: true }));
      }
    };
    const pressBackButton = (): void => {
      type Handler = (next: () => void) => unknown;
      const handlers: [number, Handler][] = [];
      const register = (priority: number, handler: Handler) => handlers.push([priority, handler]);
      document.dispatchEvent(new CustomEvent('ionBackButton', { detail: { register } }));
      void handlers.sort(([one], [other]) => other - one)[0][1](() => undefined);
    };
    const aims = presses.map(({ on }) => middleOf(on));
    const start = performance.now();
    let planned = 0;
    let delay = 0;
    for (const [index, { on, after }] of presses.entries()) {
      if (after) {
        await new Promise((done) => setTimeout(done, after));
        planned += after;
      }
      delay = performance.now() - start - planned;
      if (on === 'phone') {
        pressBackButton();
      } else {
        tap(aims[index]);
      }
    }
    // The app shows what came of the last press, or that it loads.
    await new Promise((done) => setTimeout(done, 300));
    return delay < 100;
  }, presses);
}
