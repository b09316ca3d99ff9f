import { tap, type MonoTypeOperatorFunction, type Observable } from 'rxjs';
import type { ServerError } from '../web-api/server-exception';

/** When the connection breaks, nobody knows whether the server has made a change. */
export function isOutcomeUnknown(error: Partial<ServerError> | null | undefined): boolean {
  return !!(error?.IsNetwork || error?.IsTimeout);
}

/** For calls that change something: the failure stays one, but what is fetched anew shows how things stand. */
export function whenOutcomeUnknown<T>(fetchAnew: () => Observable<unknown>): MonoTypeOperatorFunction<T> {
  return tap({
    error: (error) => {
      if (isOutcomeUnknown(error)) {
        fetchAnew().subscribe({ error: () => undefined });
      }
    },
  });
}
