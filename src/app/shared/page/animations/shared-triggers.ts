import { AnimationTrigger } from './animation-trigger';

const shrunk = { height: '0px', opacity: 0, transform: 'scale3d(0.5, 0.5, 1)', transformOrigin: 'top center' };

export const slideWithZoomAnimation = (): AnimationTrigger =>
  new AnimationTrigger('slideWithZoom', {
    entering: [{ style: shrunk }, { duration: 100, easing: 'ease-out' }],
    leaving: [{ style: shrunk, duration: 100, easing: 'ease-out' }],
  });

export const fadeAnimation = (): AnimationTrigger =>
  new AnimationTrigger('fade', {
    entering: [{ style: { opacity: 0 } }, { duration: 350, easing: 'ease-out' }],
    leaving: [{ style: { opacity: 0 }, duration: 350, easing: 'ease-out' }],
  });

export const fadeWithZoomAnimation = (): AnimationTrigger =>
  new AnimationTrigger('fadeWithZoom', {
    entering: [
      { style: { opacity: 0, transform: 'scale3d(0.8, 0.8, 1)' } },
      { duration: 150, easing: 'cubic-bezier(0.5, 0.5, 0.75, 1.5)' },
    ],
  });

export const slideUpAnimation = (): AnimationTrigger =>
  new AnimationTrigger('slideUp', {
    entering: [{ style: { opacity: 0, transform: 'translateY(10%)' } }, { duration: 200, easing: 'ease-in' }],
    leaving: [{ style: { opacity: 0 }, duration: 200, easing: 'ease-in' }],
  });

export const scaleHeightAnimation = (): AnimationTrigger =>
  new AnimationTrigger('scaleHeight', {
    entering: [
      { style: { maxHeight: '0px', opacity: 0 } },
      { style: { maxHeight: '500px', opacity: 1 }, duration: 500 },
    ],
    leaving: [{ style: { height: '0px', opacity: 0 }, duration: 150 }],
  });

export const sharedTriggers = {
  slideWithZoom: slideWithZoomAnimation(),
  fade: fadeAnimation(),
  fadeWithZoom: fadeWithZoomAnimation(),
  slideUp: slideUpAnimation(),
  scaleHeight: scaleHeightAnimation(),
} as const;
