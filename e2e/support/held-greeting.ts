import type { Page } from '@playwright/test';

export interface HeldGreeting {
  untilHeld(): Promise<void>;
  /** It then stands for its whole time. */
  release(): Promise<void>;
}

/** Keeps the greeting that follows on the login on screen: it counts its time from when it has come in. */
export async function holdGreeting(page: Page): Promise<HeldGreeting> {
  const held = await page.evaluateHandle(() => {
    const greeting = new Promise<Event>((hasCome) => {
      const hold = (event: Event): void => {
        if ((event.target as Element).matches('tlm-branding')) {
          event.stopImmediatePropagation();
          document.removeEventListener(event.type, hold, true);
          hasCome(event);
        }
      };
      document.addEventListener('ionViewDidEnter', hold, true);
    });
    return { greeting };
  });
  return {
    untilHeld: () => held.evaluate(({ greeting }) => greeting.then(() => undefined)),
    release: () =>
      held.evaluate(async ({ greeting }) => {
        const { target, type } = await greeting;
        target!.dispatchEvent(new CustomEvent(type));
      }),
  };
}
