let isOver = Promise.resolve();
let end = (): void => undefined;

/**
 * A tap takes the focus from a field before it reaches its button, and that may start a loading. Whatever would come between
 * finger and button waits for the end of the tap.
 */
export const untilTapIsOver = (): Promise<void> => isOver;

/** Once, for the whole app. */
export function followTaps(): void {
  const on = (type: string, listener: () => void) => document.addEventListener(type, listener, { capture: true });
  on('pointerdown', () => (isOver = new Promise((resolve) => (end = resolve))));
  on('click', () => end());
  on('pointercancel', () => end());
  // Not every touch is a tap.
  on('pointerup', () => setTimeout(end, 50));
}
