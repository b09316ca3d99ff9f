import { Equals } from '../types';

/** The natural order of keys of one kind, texts by character code; a missing key comes last. */
export function OrdinalComparer(one: unknown, other: unknown): number {
  const [left, right] = [one ?? null, other ?? null];
  if (left === null || right === null) {
    return Number(left === null) - Number(right === null);
  }
  if (left === right || Equals(left, right)) {
    return 0;
  }
  return left > right ? 1 : -1;
}

/** Sorts a new list, by a key or a comparison of two items; equal items keep their order in both directions. */
export function sorted<T>(
  items: Iterable<T>,
  order: ((...items: T[]) => unknown) | undefined,
  descending = false,
): T[] {
  const direction = descending ? -1 : 1;
  if (order && order.length > 1) {
    return [...items].sort((a, b) => direction * Number(order(a, b)));
  }
  return Array.from(items, (item) => ({ item, key: order ? order(item) : item }))
    .sort((a, b) => direction * OrdinalComparer(a.key, b.key))
    .map(({ item }) => item);
}
