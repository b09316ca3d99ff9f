export const QueryStringChars = { start: '?', nextPair: '&', assign: '=', time: 'T' } as const;

/** Writes parameters as they are: the address that they become part of is encoded as a whole. */
export function toQueryString(parameters: object | null | undefined): string {
  if (!parameters) {
    return '';
  }
  const { start, nextPair, assign } = QueryStringChars;
  return (
    start +
    Object.entries(parameters)
      .map(([name, value]) => name + assign + (value ?? ''))
      .join(nextPair)
  );
}
