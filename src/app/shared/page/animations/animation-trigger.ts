import { reducesMotion } from '@app/base/helpers';

/** A style set at once, or an animation towards a style; without a style, towards the element's own. */
export interface AnimationStep {
  style?: Record<string, string | number>;
  duration?: number;
  delay?: number;
  easing?: string;
}

export interface AnimationRows {
  entering?: readonly AnimationStep[];
  leaving?: readonly AnimationStep[];
}

const REDUCED_DURATION = 150;
const DEFAULT_EASING = 'ease';

/** How a part of a view appears and disappears. Elements take it by `tlmAnimation`. */
export class AnimationTrigger {
  constructor(
    readonly name: string,
    readonly animations: AnimationRows,
  ) {}

  /** Runs the steps one after the other; resolves when the element has reached its last style. */
  async play(element: HTMLElement, row: keyof AnimationRows): Promise<void> {
    const steps = this.animations[row];
    if (!steps?.length || typeof element.animate !== 'function') {
      return;
    }
    if (reducesMotion()) {
      const frames = row === 'entering' ? [{ opacity: 0 }, {}] : [{}, { opacity: 0 }];
      await finished(element.animate(frames, { duration: REDUCED_DURATION, fill: 'forwards' }), row);
      return;
    }
    let from: Keyframe = {};
    for (const { style, duration, delay = 0, easing = DEFAULT_EASING } of steps) {
      if (!duration) {
        from = { ...style };
        continue;
      }
      const to = style ?? ownStyle(element, Object.keys(from));
      const clipped = 'height' in to || 'height' in from || 'maxHeight' in to;
      const start = 'height' in to && !('height' in from) ? { ...from, height: `${element.offsetHeight}px` } : from;
      const overflow = clipped ? { overflow: 'hidden' } : {};
      await finished(
        element.animate(
          [
            { ...start, ...overflow },
            { ...to, ...overflow },
          ],
          { duration, delay, easing, fill: 'both' },
        ),
        row,
      );
      from = { ...to };
    }
  }
}

/** The values an element has by itself: a height can only be animated towards a length. */
function ownStyle(element: HTMLElement, properties: string[]): Keyframe {
  const computed = getComputedStyle(element);
  return Object.fromEntries(
    properties
      .filter((property) => property !== 'transformOrigin')
      .map((property) => [
        property,
        property === 'height' ? `${element.offsetHeight}px` : computed[property as keyof CSSStyleDeclaration],
      ]),
  ) as Keyframe;
}

async function finished(animation: Animation, row: keyof AnimationRows): Promise<void> {
  try {
    await animation.finished;
  } catch {
    // Cancelled: the element has already left the page.
  }
  // An entered element goes on with its own style; a leaving one keeps the last until it is gone.
  if (row === 'entering') {
    animation.cancel();
  }
}
