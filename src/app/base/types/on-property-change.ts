import { Equals } from './equals';

type Fields = Record<string, unknown>;
type PropertyHook = (owner: object, field: string, oldValue: unknown, newValue: unknown) => unknown;

/**
 * Watches a field, named by its dotted path: the hook hears of every change and takes it back by a false-like answer.
 * A watched field is no longer listed among its record's fields.
 */
export function OnPropertyChange<T extends object>(record: T, path: string | null | undefined, hook?: PropertyHook): T {
  const segments = path?.trim() ? path.split('.') : [];
  const field = segments.pop();
  const owner = segments.reduce<unknown>((parent, segment) => (parent as Fields | null | undefined)?.[segment], record);
  if (!field || typeof owner !== 'object' || owner === null) {
    return record;
  }

  let current = (owner as Fields)[field] ?? null;
  Object.defineProperty(owner, field, {
    configurable: true,
    enumerable: false,
    get: () => current,
    set: (value: unknown) => {
      const previous = current;
      current = value ?? null;
      if (!hook || Equals(previous, current)) {
        return;
      }
      const verdict = hook(owner, field, previous, current);
      if (verdict !== null && verdict !== undefined && !verdict) {
        current = previous;
      }
    },
  });
  return record;
}
