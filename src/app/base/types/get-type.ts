const isText = (value: unknown): value is string => typeof value === 'string' && value.trim() !== '';

/** The name by which the client tells kinds of values apart: the record's "$type", else its class, else its shape. */
export function GetType(value: unknown): string {
  if (value === null || value === undefined) {
    return 'Null';
  }
  const tagged = value as { $type?: unknown; constructor?: { name?: unknown; $type?: unknown } };
  if (isText(tagged.$type)) {
    return tagged.$type;
  }
  const kind = tagged.constructor;
  // A production build shortens class names, so a class may carry its own.
  const name = isText(kind?.$type) ? kind.$type : kind?.name;
  if (isText(name) && name !== 'Object') {
    return name;
  }
  return shapeOf(value as Record<string, unknown>);
}

function shapeOf(record: Record<string, unknown>): string {
  const has = (value: unknown): boolean => value !== null && value !== undefined;
  if (has(record['amount'])) {
    return has((record['unit'] as { symbol?: unknown } | null | undefined)?.symbol) ? 'Value' : 'QuantityOf';
  }
  return has(record['displayValue']) && has(record['value']) ? 'AnonymizableOf' : 'Object';
}
