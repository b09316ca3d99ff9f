import { createAnimation, type Animation } from '@ionic/core/components';
import { reducesMotion } from '@app/base/helpers';
import {
  ANIMATION_Z_INDEX,
  AnimationDuration,
  AnimationProperty,
  AnimationValue,
  PAGE_INVISIBLE_CLASS,
} from './page-transition';

/** The new page fades in over the old one while it rises a little to its place. */
export function fadeUpPageTransition(_container: HTMLElement, { enteringEl }: { enteringEl: HTMLElement }): Animation {
  const page = createAnimation()
    .addElement(enteringEl)
    .beforeRemoveClass(PAGE_INVISIBLE_CLASS)
    .beforeStyles({ [AnimationProperty.Z_INDEX]: ANIMATION_Z_INDEX })
    .duration(AnimationDuration.FADING)
    .easing(AnimationValue.EASE_OUT)
    .fromTo(AnimationProperty.OPACITY, 0, 1);
  return reducesMotion()
    ? page
    : page.fromTo(AnimationProperty.TRANSFORM, AnimationValue.TRANSLATE_Y_PCT(10), AnimationValue.TRANSLATE_Y_PCT(0));
}
