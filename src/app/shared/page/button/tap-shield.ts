import { afterTap } from './tap-under-way';

const changes = ['Alert', 'Modal', 'ActionSheet'].flatMap((name) => [`ion${name}WillPresent`, `ion${name}WillDismiss`]);

/** Time after a tap in which further ones belong to it. */
const tapTime = 250;

let timer: ReturnType<typeof setTimeout> | undefined;

export const getTapShield = () => document.querySelector<HTMLElement>('.tap-shield');

/** Covers the whole screen until the further taps of a quick series have come. */
export function shieldFromLateTaps(): void {
  afterTap(() => {
    const shield = getTapShield();
    clearTimeout(timer);
    shield?.classList.add('active');
    timer = setTimeout(() => shield?.classList.remove('active'), tapTime);
  });
}

/**
 * Whenever a page, or something over it, comes or goes: a late tap is meant for the button that the participant saw, and would
 * press whatever has come into its place.
 */
export function shieldWhatComes(): void {
  for (const change of ['ionViewWillEnter', ...changes]) {
    document.addEventListener(change, shieldFromLateTaps, { capture: true });
  }
}

const buttons = 'button, a, input, .pressable, .clickable';
/** They show more, or move a choice: that may go as quickly as the participant likes. */
const toggles = 'input, [aria-expanded]:not([aria-haspopup]), [aria-pressed], [role=option], [role=radio]';

/**
 * Every tap passes here before any button learns of it. Pressed is what the finger went down on, or nothing, as the page may
 * have changed beneath it; and a quick series of taps is one press.
 * What lies in a shadow root is asked there: from the document its buttons can't be told apart.
 */
export function judgeTaps(root: GlobalEventHandlers): void {
  let touched: WeakRef<Element> | null = null;
  let pressed: WeakRef<Element> | null = null;
  let pressedAt = -Infinity;
  const capture = { capture: true };
  root.addEventListener('pointerdown', ({ target }) => (touched = new WeakRef(target as Element)), capture);
  root.addEventListener('pointercancel', () => (touched = null), capture);
  root.addEventListener(
    'click',
    (event) => {
      const target = event.target as Element;
      const button = findButton(target);
      // Keyboards and screen readers press without a finger.
      const start = event.detail > 0 ? touched?.deref() : undefined;
      touched = null;
      if (!button) {
        return;
      }
      const isFurther = button === pressed?.deref() && event.timeStamp - pressedAt < tapTime;
      if (isFurther || (start && hasMoved(event, button, start))) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else if (!button.matches(toggles) && button.contains(target)) {
        pressed = new WeakRef(button);
        pressedAt = event.timeStamp;
        shieldFromLateTaps();
      }
    },
    capture,
  );
}

/** A key that is held down repeats itself: it would press again, and then answer a question that nobody has read. */
export function ignoreHeldKeys(root: GlobalEventHandlers): void {
  root.addEventListener(
    'keydown',
    (event) => {
      if (event.repeat && event.key === 'Enter' && !(event.target as Element).matches('textarea')) {
        event.preventDefault();
        event.stopImmediatePropagation();
      }
    },
    { capture: true },
  );
}

/** A label presses its field, by a click of its own that follows. */
function findButton(target: Element): Element | null {
  return target.closest('label')?.control ?? target.closest(buttons);
}

/** Phones help a finger that goes down close beside a button; then nothing has moved. */
function hasMoved({ clientX, clientY }: MouseEvent, button: Element, start: Element): boolean {
  const touchedButton = findButton(start);
  const root = button.getRootNode() as Document | ShadowRoot;
  return touchedButton ? touchedButton !== button : root.elementFromPoint(clientX, clientY) !== start;
}
