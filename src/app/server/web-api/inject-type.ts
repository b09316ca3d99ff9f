import { GetType } from '@app/base/types';

const deepestTagged = 32;
const untagged = ['array', 'string', 'date', 'boolean', 'bool', 'number', 'datetime', 'double'];

/**
 * A copy of a payload in which every record names its type in a first member "$type", which the server needs to read
 * it. The payload itself often belongs to the store and stays as it is.
 */
export function InjectType<T>(value: T, depth = 0): T {
  if (depth > deepestTagged || typeof value !== 'object' || value === null) {
    return value;
  }
  if (Array.isArray(value)) {
    return value.map((element) => InjectType(element, depth + 1)) as T;
  }
  const namesItsType = Object.hasOwn(value, '$type');
  const typeName = namesItsType ? '' : GetType(value);
  if (untagged.includes(typeName.toLowerCase())) {
    return value;
  }
  if (typeName === 'Enumerable') {
    return InjectType((value as unknown as { ToList(): T }).ToList(), depth);
  }
  const copy: Record<string, unknown> = namesItsType ? {} : { $type: typeName };
  for (const [name, member] of Object.entries(value)) {
    copy[name] = name.includes('webkit') ? member : InjectType(member, depth + 1);
  }
  return copy as T;
}
