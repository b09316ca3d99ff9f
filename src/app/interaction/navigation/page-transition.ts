import { Animation, AnimationBuilder, createAnimation } from '@ionic/core/components';
import { reducesMotion } from '@app/base/helpers';

/** How one whole page takes the place of another. */
export const PageTransition = {
  GENERIC: 'generic',
  SLIDE_UP_DOWN: 'slide-up-down',
  FLIP: 'flip',
  FADE_OUT: 'fade-out',
} as const;
export type PageTransition = (typeof PageTransition)[keyof typeof PageTransition];

export const AnimationDuration = { SLIDING: 200, FLIPPING: 400, FADING: 300 } as const;

/** Level of the page that moves over the other one. */
export const ANIMATION_Z_INDEX = 102;

export const AnimationProperty = {
  TRANSFORM: 'transform',
  PERSPECTIVE: 'perspective',
  OPACITY: 'opacity',
  Z_INDEX: 'z-index',
  OVERFLOW: 'overflow',
} as const;

export const AnimationValue = {
  VISIBLE: 'visible',
  EASE_IN: 'ease-in',
  EASE_OUT: 'ease-out',
  VIEW_WIDTH: (percent: number) => `${percent}vw`,
  ROTATE_Y: (degrees: number) => `rotateY(${degrees}deg)`,
  TRANSLATE_Y_PCT: (percent: number) => `translateY(${percent}%)`,
  SCALE: (scale: number) => `scale(${scale})`,
} as const;

/** The toolkit's class on a page that has not been shown yet. */
export const PAGE_INVISIBLE_CLASS = 'ion-page-invisible';

interface TransitionOptions {
  direction?: 'forward' | 'back';
  enteringEl: HTMLElement;
  leavingEl?: HTMLElement;
}

const { TRANSFORM, PERSPECTIVE, OPACITY, Z_INDEX, OVERFLOW } = AnimationProperty;
const { VISIBLE, EASE_IN, EASE_OUT, VIEW_WIDTH, ROTATE_Y, TRANSLATE_Y_PCT, SCALE } = AnimationValue;

/** Forward, the new page slides up over the old one; back, the old page slides down and uncovers the new one. */
export const slideUpDownAnimation: AnimationBuilder = (
  container: HTMLElement,
  options: TransitionOptions,
): Animation => {
  if (reducesMotion()) {
    return fadeOutAnimation(container, options);
  }
  if (options.direction === 'forward') {
    return createAnimation()
      .addElement(options.enteringEl)
      .beforeStyles({ [OPACITY]: 1, [Z_INDEX]: ANIMATION_Z_INDEX })
      .duration(AnimationDuration.SLIDING)
      .easing(EASE_OUT)
      .fromTo(TRANSFORM, TRANSLATE_Y_PCT(100), TRANSLATE_Y_PCT(0));
  }
  reveal(options.enteringEl);
  return createAnimation().addAnimation(
    leaving(options)
      .duration(AnimationDuration.SLIDING)
      .easing(EASE_OUT)
      .fromTo(TRANSFORM, TRANSLATE_Y_PCT(0), TRANSLATE_Y_PCT(100)),
  );
};

const fadeOutAnimation: AnimationBuilder = (_container: HTMLElement, options: TransitionOptions): Animation => {
  reveal(options.enteringEl);
  return createAnimation().addAnimation(
    leaving(options)
      .beforeStyles({ [Z_INDEX]: ANIMATION_Z_INDEX })
      .duration(reducesMotion() ? 150 : AnimationDuration.FADING)
      .easing(EASE_OUT)
      .fromTo(OPACITY, 1, 0),
  );
};

const flipAnimation: AnimationBuilder = (container: HTMLElement, options: TransitionOptions): Animation => {
  if (reducesMotion()) {
    return fadeOutAnimation(container, options);
  }
  const half = AnimationDuration.FLIPPING / 2;
  const stage = createAnimation()
    .addElement(container)
    .beforeStyles({ [PERSPECTIVE]: VIEW_WIDTH(500), [OVERFLOW]: VISIBLE })
    .duration(half)
    .direction('alternate')
    .iterations(2)
    .fromTo(TRANSFORM, SCALE(1), SCALE(0.9))
    .afterClearStyles([PERSPECTIVE, OVERFLOW, TRANSFORM]);
  const oldPage = leaving(options).duration(half).easing(EASE_IN).fromTo(TRANSFORM, ROTATE_Y(0), ROTATE_Y(-90));
  const newPage = createAnimation()
    .addElement(options.enteringEl)
    .delay(half)
    .beforeRemoveClass(PAGE_INVISIBLE_CLASS)
    .duration(half)
    .easing(EASE_OUT)
    .fromTo(TRANSFORM, ROTATE_Y(90), ROTATE_Y(0));
  return createAnimation().addAnimation([stage, oldPage, newPage]);
};

/** Without an entry the toolkit's own transition runs. */
export const PageTransitionAnimation: Readonly<Record<PageTransition, AnimationBuilder | undefined>> = {
  [PageTransition.GENERIC]: undefined,
  [PageTransition.SLIDE_UP_DOWN]: slideUpDownAnimation,
  [PageTransition.FLIP]: flipAnimation,
  [PageTransition.FADE_OUT]: fadeOutAnimation,
};

function reveal(page: HTMLElement): void {
  page.classList.remove(PAGE_INVISIBLE_CLASS);
}

/** The first page of a run has none that leaves. */
function leaving({ leavingEl }: TransitionOptions): Animation {
  const animation = createAnimation();
  return leavingEl ? animation.addElement(leavingEl) : animation;
}
