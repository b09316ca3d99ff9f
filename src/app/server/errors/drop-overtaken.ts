import { Observable, type MonoTypeOperatorFunction } from 'rxjs';

const latestRequests = new WeakMap<object, Map<string, number>>();

/**
 * Drops the answer or failure of a request once the same state has sent a newer one of that name, or once
 * `isStillWanted` says that the page has moved on to something else.
 */
export function dropOvertaken<T>(
  state: object,
  request: string,
  isStillWanted: () => boolean = () => true,
): MonoTypeOperatorFunction<T> {
  const requests = latestRequests.get(state) ?? new Map<string, number>();
  latestRequests.set(state, requests);
  const own = (requests.get(request) ?? 0) + 1;
  requests.set(request, own);
  const isCurrent = () => requests.get(request) === own && isStillWanted();

  return (answers) =>
    new Observable<T>((caller) =>
      answers.subscribe({
        next: (answer) => {
          if (isCurrent()) {
            caller.next(answer);
          }
        },
        error: (error: unknown) => {
          if (isCurrent()) {
            caller.error(error);
          } else {
            caller.complete();
          }
        },
        complete: () => caller.complete(),
      }),
    );
}
