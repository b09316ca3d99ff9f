import { inject } from '@angular/core';
import { PendingInput } from '../../forms/binding/pending-input';
import { shieldFromLateTaps, tapTime } from './tap-shield';

/**
 * Makes one press of a quick series of taps. The function asked at each tap says whether it is the press: the first is, at
 * once, and what was typed before it has then reached the store.
 */
export function collapseTaps(): () => boolean {
  const pendingInput = inject(PendingInput);
  let isPressed = false;
  return () => {
    if (isPressed) {
      return false;
    }
    isPressed = true;
    setTimeout(() => (isPressed = false), tapTime);
    shieldFromLateTaps();
    pendingInput.writeThrough();
    return true;
  };
}
