/*
 * Builds the animation the router outlet plays between two step pages. The old page fades out
 * first, and each part of the new one waits at least that long before it appears. Document order
 * decides the direction: forward, header, headings, body and footer come in staggered; otherwise
 * the whole page fades in at once.
 */
import { createAnimation, type Animation } from '@ionic/core/components';
import { reducesMotion } from '@app/base/helpers';
import { AnimationProperty, AnimationValue, PAGE_INVISIBLE_CLASS } from '@app/interaction/navigation/page-transition';

interface StepPages {
  enteringEl: HTMLElement;
  leavingEl?: HTMLElement;
}

const leavingTime = 200;
const enteringTime = 300;
/** What a part waits longer than the one above it. */
const delayPerPart = 100;
const risingHeight = 50;

/** Forward, the parts of the new page rise one after another; back, the old page is simply there again. */
export function flowStepTransition(outlet: HTMLElement, { enteringEl, leavingEl }: StepPages): Animation {
  // The bit is set when the entering page comes after the leaving one in the document. Without a
  // leaving page, as on the first step, this is false and the page just fades in.
  const isForward = !!leavingEl && !!(leavingEl.compareDocumentPosition(enteringEl) & Node.DOCUMENT_POSITION_FOLLOWING);
  const stage = outlet.parentElement;

  const leaving = fade(leavingEl ? partsOf(leavingEl) : [], 1, 0)
    .duration(leavingTime)
    .easing(AnimationValue.EASE_IN);
  const entering = isForward && !reducesMotion() ? rise(enteringEl) : [fadeIn(partsOf(enteringEl), leavingTime)];

  return createAnimation()
    .beforeAddWrite(() => {
      // Done in the write phase before the animation starts, so the page becomes visible only as
      // its parts are set to their first frame.
      enteringEl.classList.remove(PAGE_INVISIBLE_CLASS);
      stage?.classList.add('step-is-changing');
    })
    .addAnimation([leaving, ...entering])
    .onFinish(() => stage?.classList.remove('step-is-changing'));
}

function rise(page: HTMLElement): Animation[] {
  const headings = Array.from(page.querySelector('.header-piece')?.children ?? []);
  // The body waits for its turn after the last heading. With two headings these start at 200 and
  // 300 ms, body and footer at 200 + 100 * 2 = 400 ms, and all is done at 700 ms.
  const bodyDelay = leavingTime + delayPerPart * headings.length;
  return [
    fadeIn(find(page, 'ion-header'), leavingTime),
    ...headings.map((heading, position) => fadeIn([heading], leavingTime + delayPerPart * position, risingHeight)),
    fadeIn(find(page, '.body-piece'), bodyDelay, risingHeight),
    fadeIn(find(page, 'ion-footer'), bodyDelay),
  ];
}

function fadeIn(parts: Element[], delay: number, from = 0): Animation {
  const animation = fade(parts, 0, 1).delay(delay).duration(enteringTime).easing(AnimationValue.EASE_OUT);
  // A distance of 0 adds no transform at all, so such parts only change their opacity.
  return from ? animation.fromTo(AnimationProperty.TRANSFORM, `translateY(${from}px)`, 'translateY(0px)') : animation;
}

/** The styles go with the animation, so that a part is as it was when the page comes back. */
function fade(parts: Element[], from: number, to: number): Animation {
  // Filling both ways holds the first frame during the delay; without it a waiting part would show
  // in full and then vanish to fade in.
  return createAnimation()
    .addElement(parts)
    .fill('both')
    .fromTo(AnimationProperty.OPACITY, from, to)
    .afterClearStyles([AnimationProperty.OPACITY, AnimationProperty.TRANSFORM]);
}

function partsOf(page: HTMLElement): Element[] {
  return find(page, 'ion-header, ion-content, ion-footer');
}

function find(page: HTMLElement, selector: string): Element[] {
  return Array.from(page.querySelectorAll(selector));
}
