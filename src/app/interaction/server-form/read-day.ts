import { UnboxDates } from '@app/base/types';

const DAY = /^\d{4}-\d\d-\d\d$/;

/** A day that the server sent without a time stays a text in its answer; here it becomes that day's local midnight. */
export function readDay(value: unknown): unknown {
  return typeof value === 'string' && DAY.test(value) ? UnboxDates<unknown>(`${value}T00:00:00`) : value;
}
