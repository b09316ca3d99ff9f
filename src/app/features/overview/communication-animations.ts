import { AnimationTrigger, type AnimationStep } from '@app/shared/page/animations/animation-trigger';

const enter: AnimationStep = { duration: 200, delay: 200, easing: 'ease-out' };
const leave = (style: AnimationStep['style']): AnimationStep => ({ style, duration: 200, easing: 'ease-in' });

const iconGone = { opacity: 0, transform: 'scale(1.5)', transformOrigin: 'top right' };
const widgetGone = {
  height: '0px',
  marginBlockStart: '0px',
  marginBlockEnd: '0px',
  opacity: 0,
  transform: 'translate(100px, -100px) scale(0)',
};

/** Hidden messages shrink into the header, where a button grows in their place. */
export const toggleIconFromWidget = new AnimationTrigger('toggleIconFromWidget', {
  entering: [{ style: iconGone }, enter],
  leaving: [leave(iconGone)],
});

export const toggleWidgetFromPageHeader = new AnimationTrigger('toggleWidgetFromPageHeader', {
  entering: [{ style: widgetGone }, enter],
  leaving: [leave(widgetGone)],
});
