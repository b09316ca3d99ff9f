const LONGEST_DATE_TIME = 33;
const DATE_TIME = /^\d{4}-[01]\d-[0-3]\dT[0-2]\d:[0-5]\d(?::[0-5]\d(?:\.\d+)?(?:Z|[+-]\d\d:?\d\d)?|Z|[+-]\d\d:\d\d)$/;
const CODE_OF_T = 84;
const CODE_OF_Z = 90;
const CODE_OF_PLUS = 43;
const CODE_OF_DASH = 45;
const CODE_OF_POINT = 46;
const CODE_OF_ZERO = 48;
const CODE_OF_COLON = 58;

/**
 * Turns the date-time texts of a parsed answer into dates, in place and at every depth. A text without a zone stands
 * for local time; a text that holds only a date stays a text.
 */
export function UnboxDates<T>(value: T): T;
export function UnboxDates(value: unknown): unknown {
  if (typeof value === 'string') {
    return dateOf(value) ?? value;
  }
  if (typeof value !== 'object' || value === null) {
    return value;
  }
  const sequence = value as { GetEnumerator?: unknown; ToList?: () => unknown[] };
  const root = typeof sequence.GetEnumerator === 'function' && sequence.ToList ? sequence.ToList() : value;
  convertFields(root as Record<string, unknown>);
  return root;
}

function convertFields(record: Record<string, unknown> | unknown[]): void {
  if (Array.isArray(record)) {
    for (let index = 0; index < record.length; index++) {
      const item = record[index];
      if (typeof item === 'string') {
        const date = dateOf(item);
        if (date) {
          record[index] = date;
        }
      } else if (typeof item === 'object' && item !== null) {
        convertFields(item as Record<string, unknown>);
      }
    }
    return;
  }
  for (const name in record) {
    const field = record[name];
    if (typeof field === 'string') {
      const date = dateOf(field);
      if (date) {
        record[name] = date;
      }
    } else if (typeof field === 'object' && field !== null) {
      convertFields(field as Record<string, unknown>);
    }
  }
}

function dateOf(text: string): Date | null {
  // Nearly all texts of an answer end here; the whole test on each would cost more than parsing the answer.
  if (text.length > LONGEST_DATE_TIME || text.charCodeAt(10) !== CODE_OF_T || text.charCodeAt(4) !== CODE_OF_DASH) {
    return null;
  }
  return DATE_TIME.test(text) ? readDateTime(text) : null;
}

function readDateTime(text: string): Date | null {
  const year = twoDigits(text, 0) * 100 + twoDigits(text, 2);
  const month = twoDigits(text, 5);
  const day = twoDigits(text, 8);
  const hours = twoDigits(text, 11);
  const minutes = twoDigits(text, 14);
  const seconds = text.charCodeAt(16) === CODE_OF_COLON ? twoDigits(text, 17) : 0;
  if (month < 1 || month > 12 || day < 1 || day > 31 || hours > 24) {
    return null;
  }

  const zone = zoneStart(text);
  if (zone < 0) {
    const local = new Date(year, month - 1, day, hours, minutes, seconds);
    // The years 0 to 99 would be taken for those of the last century.
    if (year < 100) {
      local.setFullYear(year, month - 1, day);
    }
    return local;
  }
  const fraction = text.charCodeAt(19) === CODE_OF_POINT ? text.slice(20, Math.min(23, zone)) : '';
  const milliseconds = fraction ? Number(fraction.padEnd(3, '0')) : 0;
  const instant = new Date(Date.UTC(year, month - 1, day, hours, minutes, seconds, milliseconds));
  if (year < 100) {
    instant.setUTCFullYear(year, month - 1, day);
  }
  if (text.charCodeAt(zone) === CODE_OF_Z) {
    return instant;
  }
  const offset = twoDigits(text, zone + 1) * 60 + twoDigits(text, text.length - 2);
  instant.setTime(instant.getTime() + (text.charCodeAt(zone) === CODE_OF_DASH ? offset : -offset) * 60_000);
  return instant;
}

function twoDigits(text: string, start: number): number {
  return text.charCodeAt(start) * 10 + text.charCodeAt(start + 1) - 11 * CODE_OF_ZERO;
}

/** Where the zone of a date-time text begins, -1 for a text without one. */
function zoneStart(text: string): number {
  if (text.charCodeAt(text.length - 1) === CODE_OF_Z) {
    return text.length - 1;
  }
  if (isSign(text.charCodeAt(text.length - 6))) {
    return text.length - 6;
  }
  return isSign(text.charCodeAt(text.length - 5)) ? text.length - 5 : -1;
}

function isSign(code: number): boolean {
  return code === CODE_OF_PLUS || code === CODE_OF_DASH;
}
