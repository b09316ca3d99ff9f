import { defer, switchMap, timer, type Observable } from 'rxjs';

/** A browser's timer of more than some 24 days runs out at once. */
const longestTimer = 24 * 60 * 60 * 1000;

/** Emits once at that time, or at once when it has passed. */
export function waitUntil(time: number): Observable<unknown> {
  return defer(() => {
    const left = time - Date.now();
    return left > longestTimer ? timer(longestTimer).pipe(switchMap(() => waitUntil(time))) : timer(Math.max(0, left));
  });
}
