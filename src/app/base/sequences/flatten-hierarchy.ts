import { Enumerable, From } from './enumerable';

/** A value and all that is below it, each parent before its children. A selector that fails ends that branch. */
export function FlattenHierarchy<T>(
  value: T,
  children?: (parent: T) => (T | null | undefined)[] | null | undefined,
): Enumerable<T> {
  return From(function* () {
    yield* flatten(value);
  });

  function* flatten(parent: T): Generator<T> {
    yield parent;
    for (const child of childrenOf(parent)) {
      if (child !== null && child !== undefined) {
        yield* flatten(child);
      }
    }
  }

  function childrenOf(parent: T): (T | null | undefined)[] {
    try {
      return children?.(parent) ?? [];
    } catch {
      return [];
    }
  }
}
