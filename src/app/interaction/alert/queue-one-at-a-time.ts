import { Observable, type OperatorFunction } from 'rxjs';

/**
 * Gives out the items of a stream one at a time: the first at once, each next one when `release` emits. A release with
 * nothing waiting gives undefined.
 */
export function queueOneAtATime<T>(release: Observable<unknown>): OperatorFunction<T, T | undefined> {
  return (source) =>
    new Observable((subscriber) => {
      const items: T[] = [];
      subscriber.add(
        release.subscribe(() => {
          items.shift();
          subscriber.next(items[0]);
        }),
      );
      subscriber.add(
        source.subscribe({
          next: (item) => {
            items.push(item);
            if (items.length === 1) {
              subscriber.next(item);
            }
          },
          error: (failure: unknown) => subscriber.error(failure),
          complete: () => subscriber.complete(),
        }),
      );
    });
}
