import { debounceTime, MonoTypeOperatorFunction } from 'rxjs';

/** Time without a further tap after which a series of taps counts as one. */
const TAP_QUIET_TIME = 250;

/** Makes a quick series of events one, which comes at the end of the quiet time. */
export function collapseTaps<T>(quietTime = TAP_QUIET_TIME): MonoTypeOperatorFunction<T> {
  return debounceTime(quietTime);
}
