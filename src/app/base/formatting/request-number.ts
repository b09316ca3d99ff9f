/**
 * The value of a number field as a request takes it. The form holds a text while the participant types, with a point in
 * every language, and a number after an answer; an empty field is null. Codes of digits stay texts and do not come here.
 */
export function toRequestNumber(value: unknown): number | null {
  if (value === null || value === undefined || value === '') {
    return null;
  }
  const number = typeof value === 'string' && !value.trim() ? NaN : Number(value);
  // Sent as nothing, an amount that cannot be read would say something else.
  if (!Number.isFinite(number)) {
    throw new Error(`"${String(value)}" is no number.`);
  }
  return number;
}
