/** Whether two codes mean the same choice: the server writes the codes of numbers as numbers in one place, as texts in another. */
export function isSameCode(one: unknown, other: unknown): boolean {
  return isCode(one) && isCode(other) && String(one) === String(other);
}

function isCode(value: unknown): value is string | number | boolean {
  return ['string', 'number', 'boolean'].includes(typeof value);
}
