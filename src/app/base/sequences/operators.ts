/*
 * Generators that turn iterables into a new sequence and read their sources only as the consumer
 * asks, so no selector or predicate runs before the first item is requested. `groupBy` is the one
 * that must read its source to the end before it gives anything. `repeats` and `membership` return
 * functions instead, which remember what they have seen, so each separate use needs a fresh one.
 * Keys and remembered values are compared with `Equals`, while `distinct` takes its comparison
 * from the caller.
 */
import { Equals } from '../types';

/** Items that share a key, in the order of their source. */
export interface Group<K, T> {
  Key: K;
  Values: T[];
}

type Indexed<T, R> = (item: T, index: number) => R;

export function* select<T, R>(items: Iterable<T>, selector: Indexed<T, R>): Generator<R> {
  let index = 0;
  for (const item of items) {
    yield selector(item, index++);
  }
}

export function* where<T>(items: Iterable<T>, predicate: Indexed<T, unknown>): Generator<T> {
  let index = 0;
  for (const item of items) {
    // The index counts source items, also those dropped: if `b` of `a, b, c` fails, `c` still gets
    // 2.
    if (predicate(item, index++)) {
      yield item;
    }
  }
}

export function* concat<T>(...sources: Iterable<T>[]): Generator<T> {
  for (const source of sources) {
    yield* source;
  }
}

export function* take<T>(items: Iterable<T>, count: number): Generator<T> {
  if (count <= 0) {
    return;
  }
  let taken = 0;
  for (const item of items) {
    yield item;
    // Asking for one item more could wait on a source without end.
    if (++taken >= count) {
      return;
    }
  }
}

export function* takeWhile<T>(items: Iterable<T>, predicate: (item: T) => unknown): Generator<T> {
  for (const item of items) {
    if (!predicate(item)) {
      return;
    }
    yield item;
  }
}

export function* skipWhile<T>(items: Iterable<T>, predicate: (item: T) => unknown): Generator<T> {
  let skipping = true;
  for (const item of items) {
    // Once false it stays false and the predicate is asked no more: 1, 5, 1 with `< 3` gives 5, 1.
    skipping = skipping && !!predicate(item);
    if (!skipping) {
      yield item;
    }
  }
}

export function* distinct<T>(items: Iterable<T>, equality: (earlier: T, item: T) => unknown): Generator<T> {
  const given: T[] = [];
  for (const item of items) {
    if (given.some((earlier) => earlier === item || equality(earlier, item))) {
      continue;
    }
    given.push(item);
    yield item;
  }
}

/** Tells of each item whether an earlier one equals it. */
export function repeats<T>(): (item: T) => boolean {
  const seen: T[] = [];
  return (item) => {
    const repeated = seen.some((earlier) => Equals(earlier, item));
    seen.push(item);
    return repeated;
  };
}

/** Tells whether a source holds a value, reading it no further than needed and only once. */
export function membership<T>(source: Iterable<T>): (value: T) => boolean {
  const kept: T[] = [];
  const rest = source[Symbol.iterator]();
  return (value) => {
    if (kept.some((item) => Equals(item, value))) {
      return true;
    }
    // A `for...of` would close a generator at the early return; this way a later call reads on
    // where the last one stopped.
    for (let next = rest.next(); !next.done; next = rest.next()) {
      kept.push(next.value);
      if (Equals(next.value, value)) {
        return true;
      }
    }
    return false;
  };
}

export function* pairs<A, B>(items: Iterable<A>, others: Iterable<B>): Generator<[A, B | null]> {
  const partners = others[Symbol.iterator]();
  for (const item of items) {
    const partner = partners.next();
    // A shorter `others` is filled up with null; its surplus items are not read.
    yield [item, partner.done ? null : partner.value];
  }
}

export function* groupBy<T, K>(items: Iterable<T>, keyOf: Indexed<T, K>): Generator<Group<K, T>> {
  const groups: Group<K, T>[] = [];
  let index = 0;
  for (const item of items) {
    const key = keyOf(item, index++);
    const group = groups.find((candidate) => Equals(candidate.Key, key));
    if (group) {
      group.Values.push(item);
    } else {
      groups.push({ Key: key, Values: [item] });
    }
  }
  yield* groups;
}

export function* groupByConsecutive<T, K>(items: Iterable<T>, keyOf: Indexed<T, K>): Generator<Group<K, T>> {
  let run: Group<K, T> | undefined;
  let index = 0;
  for (const item of items) {
    const key = keyOf(item, index++);
    if (run && Equals(run.Key, key)) {
      run.Values.push(item);
    } else {
      if (run) {
        // Given out only when the key changes, so the run is complete: keys 1, 1, 2, 1 give three
        // groups where `groupBy` gives two.
        yield run;
      }
      run = { Key: key, Values: [item] };
    }
  }
  if (run) {
    yield run;
  }
}
