import { currentInfo } from './current-settings';
import { multiplierOf } from './precision';

/** Two decimals: what an amount of money gets when neither it nor its currency says more. */
const DEFAULT_CURRENCY_PRECISION = 100;

/**
 * Writes a number with the participant's separators. The precision is a multiplier, 100 for two decimals; a value
 * below 1 is the size of a step. Abbreviated numbers from 950 000 on are written in millions or billions.
 */
export function FormatNumber(
  value: number | string | null | undefined,
  precision?: number | null,
  abbreviate?: boolean | number | null,
): string {
  if (value === null || value === undefined) {
    return '';
  }
  const number = typeof value === 'number' ? value : ParseNumber(String(value));
  if (!Number.isFinite(number)) {
    return String(number);
  }
  if (abbreviate && Math.abs(number) >= 1000) {
    return abbreviated(number);
  }
  return precision ? rounded(number, multiplierOf(precision)) : withSeparators(String(number), 0);
}

function abbreviated(number: number): string {
  const info = currentInfo();
  const size = Math.abs(number);
  if (Math.round(size / 100_000) / 10 < 1) {
    return withSeparators(String(Math.round(number)), 0);
  }
  if (Math.round(size / 100_000_000) / 10 < 1) {
    return rounded(number / 1_000_000, 10) + (info.millionsSign || 'M');
  }
  return rounded(number / 1_000_000_000, 10) + (info.billionsSign || 'B');
}

function rounded(number: number, multiplier: number): string {
  const decimals = multiplier === 100 ? 2 : String(multiplier).length - 1;
  return withSeparators(String(Math.round(number * multiplier) / multiplier), decimals);
}

/** Puts the participant's separators into a plain decimal text and fills it up to a number of decimals. */
function withSeparators(text: string, decimals: number): string {
  if (text.includes('e')) {
    return text;
  }
  const info = currentInfo();
  const point = text.indexOf('.');
  const end = point < 0 ? text.length : point;
  const start = text.charCodeAt(0) === 45 ? 1 : 0;
  let result = text.slice(0, end);
  if (end - start > 3) {
    const separator = info.numberGroupSeparator || ' ';
    let cut = end - 3;
    result = text.slice(cut, end);
    for (; cut - start > 3; cut -= 3) {
      result = text.slice(cut - 3, cut) + separator + result;
    }
    result = text.slice(0, cut) + separator + result;
  }
  const fraction = point < 0 ? '' : text.slice(point + 1);
  if (!fraction && !decimals) {
    return result;
  }
  return result + (info.numberDecimalSeparator || '.') + fraction.padEnd(decimals, '0');
}

/** Reads a number written with the participant's separators; 0 for a text without digits. */
export function ParseNumber(text: string | null | undefined): number {
  if (!text) {
    return 0;
  }
  const info = currentInfo();
  const plain = text
    .replaceAll(info.numberGroupSeparator || ' ', '')
    .replaceAll(info.numberDecimalSeparator || '.', '.');
  const number = Number(plain);
  if (!Number.isNaN(number)) {
    return number;
  }
  const digits = plain.replace(/[^0-9.]/g, '');
  return digits ? Number(plain.startsWith('-') ? '-' + digits : digits) : 0;
}

/** Writes an amount with its currency before it, or after it where the participant reads from right to left. */
export function FormatCurrency(
  amount: number | string | null | undefined,
  currency?: string | null,
  precision?: number | null,
  abbreviate?: boolean | number | null,
): string {
  if (amount === null || amount === undefined) {
    return '';
  }
  const decimals = precision ?? DEFAULT_CURRENCY_PRECISION;
  if (currency === null || currency === undefined) {
    return FormatNumber(amount, decimals);
  }
  const number = FormatNumber(amount, decimals, abbreviate);
  const sign = currency.toUpperCase();
  return currentInfo().rightToLeft ? `${number} ${sign}` : `${sign} ${number}`;
}

export function FormatBoolean(value: unknown): 'true' | 'false' {
  return value ? 'true' : 'false';
}
