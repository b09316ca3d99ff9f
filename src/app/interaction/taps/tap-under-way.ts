let isUnderWay = false;
let isOver = Promise.resolve();
let end = (): void => undefined;

/**
 * A finger takes its time, and a tap takes the focus from a field before it reaches its button, which may start a loading.
 * Whatever would come between finger and button waits for the end of the tap.
 */
export const untilTapIsOver = (): Promise<void> => isOver;

/** At once when no finger is on the screen. */
export function afterTap(run: () => void): void {
  if (isUnderWay) {
    void isOver.then(run);
  } else {
    run();
  }
}

/** Once, for the whole app. */
export function followTaps(): void {
  const on = (type: string, listener: (event: Event) => void) =>
    document.addEventListener(type, listener, { capture: true });
  let lateEnd: ReturnType<typeof setTimeout> | undefined;
  on('pointerdown', (event) => {
    // The menu that the other button of a mouse opens keeps the end to itself.
    if ((event as PointerEvent).button > 0) {
      return;
    }
    // A second finger, or the next tap on a phone whose timers are late: each is waited for by itself.
    clearTimeout(lateEnd);
    end();
    isUnderWay = true;
    isOver = new Promise((resolve) => {
      end = () => {
        isUnderWay = false;
        resolve();
      };
    });
  });
  on('click', () => end());
  on('pointercancel', () => end());
  // Not every touch is a tap.
  on('pointerup', () => (lateEnd = setTimeout(end, 50)));
}
