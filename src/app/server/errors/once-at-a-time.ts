import { catchError, concat, EMPTY, finalize, ignoreElements, shareReplay, throwError, type Observable } from 'rxjs';
import { alreadyRunning } from './silent-failures';

const running = new WeakMap<object, Map<string, Observable<unknown>>>();

/**
 * For what changes something on the server: while it runs, the same asked for again sends nothing. The second caller
 * ends with the first one, so that no button is freed early, but without its success, so that nothing follows twice.
 */
export function onceAtATime<T>(state: object, name: string, start: () => Observable<T>): Observable<T> {
  const works = running.get(state) ?? new Map<string, Observable<unknown>>();
  running.set(state, works);
  const current = works.get(name);
  if (current) {
    const ended = current.pipe(
      ignoreElements(),
      catchError(() => EMPTY),
    );
    return concat(
      ended,
      throwError(() => alreadyRunning),
    );
  }
  const work = start().pipe(
    finalize(() => works.delete(name)),
    shareReplay(),
  );
  works.set(name, work);
  return work;
}
