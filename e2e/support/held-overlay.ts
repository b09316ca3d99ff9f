import { expect, type Page } from '@playwright/test';

export interface HeldOverlay {
  untilHeld(): Promise<void>;
  release(): Promise<void>;
}

/** Stops the next overlay that begins to come or to go where it is. */
export async function holdNextOverlay(
  page: Page,
  start: 'ionModalWillDismiss' | 'ionLoadingWillPresent',
): Promise<HeldOverlay> {
  const held = await page.evaluateHandle((type) => {
    const animations: Animation[] = [];
    const hold = (overlay: Element): void => {
      animations.push(...(overlay.shadowRoot?.getAnimations() ?? overlay.getAnimations({ subtree: true })));
      animations.forEach((animation) => animation.pause());
    };
    // The toolkit starts to move it right after the event.
    document.addEventListener(type, ({ target }) => queueMicrotask(() => hold(target as Element)), { once: true });
    return animations;
  }, start);
  return {
    untilHeld: () => expect.poll(() => held.evaluate(({ length }) => length)).toBeGreaterThan(0),
    release: () => held.evaluate((animations) => animations.forEach((animation) => animation.play())),
  };
}
