import { tap, type MonoTypeOperatorFunction } from 'rxjs';

/**
 * Runs once a call of an action has ended, well or not. `finalize` comes too late for that: the store ignores what a
 * handler changes after its end.
 */
export function atTheEnd<T>(run: () => void): MonoTypeOperatorFunction<T> {
  return tap({ complete: run, error: () => run() });
}
