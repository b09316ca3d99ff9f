import { currentFormattingLocale } from './current-settings';
import { ToTimeless } from './calendar';
import { FormatDate, FormatDateTime, ToLongDateString, ToLongDateTimeString, ToMediumDateString } from './dates';
import { GetString } from './display-text';

/** How a page wants a value written. */
export interface FormattedOptions {
  dateStyle?: 'medium' | 'long' | null;
  /** Puts "+" before positive numbers and amounts. */
  signed?: boolean | null;
  /** Follows a value that has no unit of its own. */
  altUnit?: string | null;
  /** Stands for a missing value. */
  altText?: string | readonly string[] | null;
}

/** The text of a value as pages show it; a list gives the list of its texts. */
export function formatted(value: readonly unknown[], options?: FormattedOptions | null): string[];
export function formatted(value: unknown, options?: FormattedOptions | null): string;
export function formatted(value: unknown, options?: FormattedOptions | null): string | string[] {
  return Array.isArray(value)
    ? value.map((item) => formattedItem(item, options ?? {}))
    : formattedItem(value, options ?? {});
}

function formattedItem(item: unknown, options: FormattedOptions): string {
  const value =
    isRecordWith(item, 'value') && isRecordWith(item, 'displayValue') ? (item.displayValue ?? item.value) : item;
  if (value === null || value === undefined) {
    const { altText } = options;
    return typeof altText === 'string' ? altText : (altText ?? []).join(', ');
  }
  if (value instanceof Date) {
    return dateText(value, options.dateStyle);
  }
  const number = isRecordWith(value, 'amount') ? value.amount : value;
  const sign = options.signed && typeof number === 'number' && number > 0 ? '+' : '';
  const unit = options.altUnit && !isRecordWith(value, 'unit') ? ' ' + options.altUnit : '';
  return sign + GetString(value) + unit;
}

function isRecordWith<Name extends string>(value: unknown, name: Name): value is Record<Name, unknown> {
  return typeof value === 'object' && value !== null && name in value;
}

function dateText(date: Date, style: FormattedOptions['dateStyle']): string {
  if (style === 'medium') {
    return ToMediumDateString(date, currentFormattingLocale());
  }
  const dateOnly = date.getTime() === ToTimeless(date).getTime();
  if (style !== 'long') {
    return dateOnly ? FormatDate(date) : FormatDateTime(date);
  }
  const locale = currentFormattingLocale();
  return dateOnly ? ToLongDateString(date, locale) : ToLongDateTimeString(date, locale);
}
