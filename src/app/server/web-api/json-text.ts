import { toJSON } from '@app/base/formatting/dates';

/** The JSON text of a value as the server reads it: dates in local time with their offset. */
export function toJsonText(value: unknown): string {
  return JSON.stringify(value, function (this: Record<string, unknown>, name: string, member: unknown) {
    // The platform has already turned the date into its own text when `member` is handed in.
    const original = this[name];
    return original instanceof Date ? toJSON(original) : member;
  });
}
