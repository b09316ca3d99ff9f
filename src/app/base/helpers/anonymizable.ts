import { ToString } from '../formatting';
import type { AnonymizableOf } from '../types';

export function getRawValue<T>(value: T | AnonymizableOf<T> | null | undefined): T | null {
  if (typeof value !== 'object' || value === null || value instanceof Date) {
    return (value as T | undefined) ?? null;
  }
  return (value as AnonymizableOf<T>).value ?? null;
}

/** The server's masked text, else the value itself. */
export function getDisplayValue(value: AnonymizableOf<unknown> | null | undefined): string {
  if (value?.displayValue) {
    return value.displayValue;
  }
  return value?.value === null || value?.value === undefined ? '' : ToString(value.value);
}

/** A value to send: an untouched one goes back with its masked text, a new one without. */
export function toAnonymizable<T = string>(
  value: T | null | undefined,
  previous?: AnonymizableOf<T> | null,
  $type = 'AnonymizableOfString',
): AnonymizableOf<T> {
  const sent = value ?? null;
  if (!previous) {
    return { $type, value: sent, displayValue: null };
  }
  return { ...previous, value: sent, displayValue: sent === null ? previous.displayValue : null };
}
