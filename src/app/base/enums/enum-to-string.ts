/** The name of an enumeration's member, for its name and its number alike; null for anything else. */
export function enumToString(enumeration: object, value: unknown): string | null {
  if (typeof value === 'string') {
    return value;
  }
  if (typeof value !== 'number') {
    return null;
  }
  const name = (enumeration as Record<number, unknown>)[value];
  return typeof name === 'string' ? name : null;
}
