import { ToString } from '../formatting';
import { Equals, GetType } from '../types';
import { average, extreme, isPresent, sum } from './aggregates';
import { Enumerator } from './enumerator';
import * as operators from './operators';
import type { Group } from './operators';
import { sorted } from './ordinal-comparer';

type Selector<T, R> = (item: T, index: number) => R;
type Predicate<T> = Selector<T, unknown>;
type Nullable<T> = T | null | undefined;

/** A list or sequence that an operator takes beside its own items; a missing one counts as empty. */
export type Source<T> = Nullable<readonly T[] | Enumerable<T>>;

/** Numbers add up to a number, amounts to an amount, 0 when there is none and null when their units differ. */
type Total<V> = [V] extends [Nullable<number>] ? number : NonNullable<V> | 0 | null;

/**
 * A lazy sequence: its operators do no work until the result is read, and every reading starts afresh from the source.
 * Items are compared by `Equals`.
 */
export class Enumerable<T> implements Iterable<T> {
  static readonly $type = 'Enumerable';

  /** The number of items, when it is known without reading them. */
  count: number | null = null;
  getEnumeratorFactory: () => Enumerator<T>;

  constructor(source: unknown) {
    if (Array.isArray(source)) {
      this.count = source.length;
    }
    const iterate = iterationOf<T>(source);
    this.getEnumeratorFactory = () => new Enumerator(iterate);
  }

  [Symbol.iterator](): Iterator<T> {
    return this.getEnumeratorFactory().GetIterator();
  }

  GetEnumerator(): Enumerator<T> {
    return this.getEnumeratorFactory();
  }

  // A sequence can stand where a list is expected.

  /** Reads and keeps the items when their number is unknown. */
  get length(): number {
    if (this.count === null) {
      const kept = [...this];
      this.count = kept.length;
      this.getEnumeratorFactory = () => new Enumerator(() => kept[Symbol.iterator]());
      for (let position = 2; position < kept.length; position++) {
        Object.defineProperty(this, position, { value: kept[position], configurable: true });
      }
    }
    return this.count;
  }

  get 0(): T | null {
    return this.FirstOrNull();
  }

  get 1(): T | null {
    return this.length > 1 ? this.Skip(1).FirstOrNull() : null;
  }

  join(separator?: string): string {
    return this.ToList().join(separator);
  }

  toJSON(): T[] {
    return this.ToList();
  }

  // Results read at once

  Any(): boolean {
    return !this[Symbol.iterator]().next().done;
  }

  ToList(): T[] {
    return [...this];
  }

  /** Runs an action on each item until one answers false. */
  ForEach(action?: Selector<T, unknown>): void {
    let index = 0;
    for (const item of this) {
      if (action?.(item, index++) === false) {
        return;
      }
    }
  }

  FirstOrNull(): T | null {
    for (const item of this) {
      return item ?? null;
    }
    return null;
  }

  LastOrNull(): T | null {
    return this.ToList().at(-1) ?? null;
  }

  Contains(value: unknown): boolean {
    for (const item of this) {
      if (Equals(item, value)) {
        return true;
      }
    }
    return false;
  }

  Reverse(): T[] {
    return this.ToList().reverse();
  }

  /** Sorts by the items themselves, a key, or a comparison of two items; missing keys last. */
  OrderBy(comparison: (a: T, b: T) => number): T[];
  OrderBy(key?: (item: T) => unknown): T[];
  OrderBy(order?: (...items: T[]) => unknown): T[] {
    return sorted(this, order);
  }

  /** As `OrderBy`, greatest first; items with equal keys still keep their order. */
  OrderByDescending(comparison: (a: T, b: T) => number): T[];
  OrderByDescending(key?: (item: T) => unknown): T[];
  OrderByDescending(order?: (...items: T[]) => unknown): T[] {
    return sorted(this, order, true);
  }

  ToDictionary<V = null>(key: Selector<T, unknown>, value?: Selector<T, V>): Record<string, V> {
    const entries = new Map<string, V>();
    this.ForEach((item, index) => {
      const name = String(key(item, index));
      if (isPresent(entries.get(name))) {
        throw new Error(`An item with key '${name}' already exists.`);
      }
      entries.set(name, value ? value(item, index) : (null as V));
    });
    return Object.fromEntries(entries);
  }

  /** One field per item; a later item replaces an earlier one of the same key. */
  ToObject<V = T>(key?: (item: T) => unknown, value?: (item: T) => V): Record<string, V> {
    const entries = this.Select((item) => [
      String(key ? key(item) : ToString(item)),
      value ? value(item) : (item as unknown as V),
    ]);
    return Object.fromEntries(entries) as Record<string, V>;
  }

  /** Adds numbers, or amounts of one unit; null when the units differ, 0 when there is nothing to add. */
  Sum(): Total<T>;
  Sum<R>(selector: Selector<T, R>): Total<R>;
  Sum(selector?: Selector<T, unknown>): unknown {
    return sum(this.valuesOf(selector));
  }

  Average(): Total<T>;
  Average<R>(selector: Selector<T, R>): Total<R>;
  Average(selector?: Selector<T, unknown>): unknown {
    return average(this.valuesOf(selector));
  }

  Max<R = T>(selector?: Selector<T, R>): R | null {
    return extreme(this.valuesOf(selector) as R[], 1);
  }

  Min<R = T>(selector?: Selector<T, R>): R | null {
    return extreme(this.valuesOf(selector) as R[], -1);
  }

  // Lazy results

  Select(): Enumerable<T>;
  Select<R>(selector: Selector<T, R>): Enumerable<R>;
  Select<R>(selector?: Selector<T, R>): Enumerable<T> | Enumerable<R> {
    return selector ? lazy(() => operators.select(this, selector)) : this;
  }

  /** Gives the items of each result in turn; a missing result gives none, a single value itself. */
  SelectMany<R>(selector?: Selector<T, R | Source<R>>): Enumerable<R> {
    return lazy(() => flatten<R>(selector ? this.Select(selector) : this));
  }

  Where<S extends T>(predicate: (item: T, index: number) => item is S): Enumerable<S>;
  Where(predicate?: Predicate<T>): Enumerable<T>;
  Where(predicate?: Predicate<T>): Enumerable<T> {
    return predicate ? lazy(() => operators.where(this, predicate)) : this;
  }

  /** Every item that the comparer matches with a value. */
  Find<V>(value: V, comparer: (item: T, value: V) => unknown = Equals): Enumerable<T> {
    return this.Where((item) => comparer(item, value));
  }

  OfType<R = T>(typeName?: string | null): Enumerable<R> {
    const named = typeName?.trim() ? this.Where((item) => isPresent(item) && GetType(item) === typeName) : this;
    return named as unknown as Enumerable<R>;
  }

  NotNullOrEmpty(): Enumerable<NonNullable<T>> {
    return this.Where((item): item is NonNullable<T> => isPresent(item) && String(item).trim() !== '');
  }

  Concat(other?: Source<T>): Enumerable<T> {
    return other ? lazy(() => operators.concat(this, other)) : this;
  }

  Distinct(equality: (earlier: T, item: T) => unknown = Equals): Enumerable<T> {
    return lazy(() => operators.distinct(this, equality));
  }

  TakeWhileDistinct(): Enumerable<T> {
    return lazy(() => {
      const repeated = operators.repeats<T>();
      return operators.takeWhile(this, (item) => !repeated(item));
    });
  }

  SkipWhileDistinct(): Enumerable<T> {
    return lazy(() => {
      const repeated = operators.repeats<T>();
      return operators.skipWhile(this, (item) => !repeated(item));
    });
  }

  GroupBy<K>(key: Selector<T, K>): Enumerable<Group<K, T>> {
    return lazy(() => operators.groupBy(this, key));
  }

  GroupByConsecutive<K = T>(key?: Selector<T, K>): Enumerable<Group<K, T>> {
    return lazy(() => operators.groupByConsecutive(this, key ?? ((item) => item as unknown as K)));
  }

  Intersect(other?: Source<T>): Enumerable<T> {
    return lazy(() => operators.where(this, operators.membership(other ?? [])));
  }

  Except(other?: Source<T>): Enumerable<T> {
    return lazy(() => {
      const excluded = operators.membership(other ?? []);
      return operators.where(this, (item) => !excluded(item));
    });
  }

  /** Leaves out the items that a predicate matches or that equal a value. */
  Remove(predicate: Predicate<T>): Enumerable<T>;
  Remove(value?: unknown): Enumerable<T>;
  Remove(match?: unknown): Enumerable<T> {
    if (match === undefined) {
      return this;
    }
    const matches = typeof match === 'function' ? (match as Predicate<T>) : (item: T) => Equals(match, item);
    return this.Where((item, index) => !matches(item, index));
  }

  Union(other?: Source<T>): Enumerable<T> {
    const others = new Enumerable<T>(other);
    return others.Any() ? this.Concat(others.Where((item) => !this.Contains(item))) : this;
  }

  Skip(count: number): Enumerable<T> {
    return this.Where((_, index) => index >= count);
  }

  Take(count: number): Enumerable<T> {
    return lazy(() => operators.take(this, count));
  }

  SkipWhile(predicate?: (item: T) => unknown): Enumerable<T> {
    return predicate ? lazy(() => operators.skipWhile(this, predicate)) : this;
  }

  TakeWhile(predicate?: (item: T) => unknown): Enumerable<T> {
    return predicate ? lazy(() => operators.takeWhile(this, predicate)) : this;
  }

  /** One result per item, with the item at the same place of another list, null when that is shorter. */
  Zip<B, R = { item1: T; item2: B | null }>(
    other: Source<B>,
    result?: (item: T, partner: B | null, index: number) => R,
  ): Enumerable<R> {
    return lazy(() => operators.pairs(this, other ?? [])).Select(([item1, item2], index) =>
      result ? result(item1, item2, index) : ({ item1, item2 } as R),
    );
  }

  /** Takes items of both in turn, one of the other for each of its own. */
  Interleave<B>(other?: Source<B>): Enumerable<T | B | null> {
    const others = new Enumerable<T | B | null>(other);
    if (!others.Any()) {
      return this as Enumerable<T | B | null>;
    }
    return this.Any() ? lazy(() => concatPairs(operators.pairs(this, others))) : others;
  }

  private valuesOf(selector?: Selector<T, unknown>): unknown[] {
    return selector ? this.Select(selector).Where(isPresent).ToList() : this.ToList();
  }
}

/** A sequence over a list, another sequence, a generator function or a single value. */
export function From<T>(source: Source<T> | (() => Generator<T>)): Enumerable<T>;
export function From<T>(source: T): Enumerable<T>;
export function From<T>(source: unknown): Enumerable<T> {
  return new Enumerable<T>(source);
}

function lazy<T>(start: () => Iterable<T>): Enumerable<T> {
  return new Enumerable<T>(function* () {
    yield* start();
  });
}

function* flatten<T>(items: Iterable<unknown>): Generator<T> {
  for (const item of items) {
    yield* new Enumerable<T>(item);
  }
}

function* concatPairs<T>(pairs: Iterable<T[]>): Generator<T> {
  for (const pair of pairs) {
    yield* pair;
  }
}

function iterationOf<T>(source: unknown): () => Iterator<T> {
  if (source === null || source === undefined) {
    return () => [][Symbol.iterator]();
  }
  if (Array.isArray(source)) {
    const count = source.length;
    return function* () {
      for (let index = 0; index < count; index++) {
        yield source[index];
      }
    };
  }
  if (source instanceof Enumerable) {
    return () => source[Symbol.iterator]();
  }
  const foreign = source as { GetEnumerator?: () => Enumerator<T> };
  if (typeof foreign.GetEnumerator === 'function') {
    return function* () {
      const enumerator = foreign.GetEnumerator!();
      while (enumerator.MoveNext()) {
        yield enumerator.Current as T;
      }
    };
  }
  if (GetType(source) === 'GeneratorFunction') {
    return source as () => Generator<T>;
  }
  return () => [source as T][Symbol.iterator]();
}
