import { Add } from '../formatting';
import { type Amount, DeepCopy } from '../types';
import { OrdinalComparer } from './ordinal-comparer';

/** Adds numbers or amounts of one unit exactly; null when the units differ. */
export function sum(values: readonly unknown[]): unknown {
  // One without a number may lack the unit of the others too.
  const present = values.filter(isPresent);
  const hasNumber = (value: unknown): boolean => typeof value !== 'object' || isPresent((value as Amount).amount);
  const start = Math.max(0, present.findIndex(hasNumber));
  const [first, ...others] = [...present.slice(start), ...present.slice(0, start)];
  if (first === undefined) {
    return 0;
  }
  return others.length ? Add(first as number, others as number[]) : DeepCopy(first);
}

export function average(values: readonly unknown[]): unknown {
  const total = sum(values);
  if (!values.length || total === null) {
    return values.length ? null : 0;
  }
  if (typeof total === 'number') {
    return total / values.length;
  }
  const amount = total as Amount;
  return { ...amount, amount: isPresent(amount.amount) ? amount.amount / values.length : null };
}

/** The first of the greatest (1) or smallest (-1) values: amounts compare by their number, dates by their time. */
export function extreme<T>(values: readonly T[], direction: 1 | -1): T | null {
  const present = values.filter(isPresent);
  if (!present.length) {
    return null;
  }
  const winner = present.reduce((best, value) =>
    direction * OrdinalComparer(orderingKey(value), orderingKey(best)) > 0 ? value : best,
  );
  return winner instanceof Date ? winner : DeepCopy(winner);
}

export function isPresent<T>(value: T): value is NonNullable<T> {
  return value !== null && value !== undefined;
}

function orderingKey(value: unknown): unknown {
  return value instanceof Date ? value.getTime() : ((value as Partial<Amount>).amount ?? value);
}
