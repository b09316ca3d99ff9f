import type { AnonymizableOf } from '@app/base/types';

/**
 * A value to send: what was entered travels alone, an emptied field as an empty text. Where nothing was entered, the
 * server's masked text goes back to say that the stored value stays.
 */
export function toEntered<T = string>(
  value: T | null | undefined,
  received: AnonymizableOf<T> | null | undefined,
  $type = 'AnonymizableOfString',
): AnonymizableOf<T> {
  const entered = value ?? null;
  return { $type, value: entered, displayValue: entered === null ? (received?.displayValue ?? null) : null };
}
