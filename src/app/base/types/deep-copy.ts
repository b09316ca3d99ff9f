/** A copy of server data that shares no list or record with it; dates stay dates. */
export function DeepCopy<T>(value: T): T {
  if (Array.isArray(value)) {
    return value.map((item) => DeepCopy(item)) as T;
  }
  if (value instanceof Date) {
    return new Date(value) as T;
  }
  if (typeof value !== 'object' || value === null) {
    return value;
  }
  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, DeepCopy(field)])) as T;
}
