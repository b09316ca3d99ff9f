import { currentInfo } from './current-settings';

type MaybeDate = Date | null | undefined;

function isDate(date: MaybeDate): date is Date {
  return date instanceof Date && !Number.isNaN(date.getTime());
}

const twoDigits = (value: number): string => (value < 10 ? '0' : '') + value;

/** Writes the short date in the participant's pattern. */
export function FormatDate(date: MaybeDate): string {
  if (!isDate(date)) {
    return '';
  }
  const info = currentInfo();
  const pattern = info.shortDatePattern;
  const form = pattern.toLowerCase();
  const month = date.getMonth();
  const day = form.includes('dd') ? twoDigits(date.getDate()) : String(date.getDate());
  const monthText = form.includes('mmm')
    ? info.abbreviatedMonthNames[month]
    : form.includes('mm')
      ? twoDigits(month + 1)
      : String(month + 1);
  // The month goes last: its name may hold the letters of the other places.
  let text = fill(pattern, ['yyyy', 'YYYY', 'YY', 'yy'], yearText(date, form));
  text = fill(text, ['DD', 'dd', 'd', 'D'], day);
  return fill(text, ['MMMM', 'mmmm', 'MMM', 'mmm', 'MM', 'mm', 'M', 'm'], monthText);
}

function fill(pattern: string, tokens: string[], value: string): string {
  const token = tokens.find((candidate) => pattern.includes(candidate));
  return token ? pattern.replace(token, () => value) : pattern;
}

function yearText(date: Date, form: string): string {
  const year = String(date.getFullYear());
  return form.includes('yyyy') ? year : year.slice(2);
}

/** Writes hours and minutes in the participant's pattern. */
export function FormatTime(date: Date): string;
export function FormatTime(date: MaybeDate): string | null;
export function FormatTime(date: MaybeDate): string | null {
  if (!isDate(date)) {
    return null;
  }
  const pattern = currentInfo().shortTimePattern.toLowerCase();
  const twelveHours = pattern.indexOf(' a') > 0 || pattern.indexOf(' tt') > 0;
  const hours = date.getHours();
  const shownHours = twelveHours && hours > 12 ? hours - 12 : hours;
  const minutes = date.getMinutes();
  return (
    (pattern.includes('hh:') ? twoDigits(shownHours) : shownHours) +
    ':' +
    (pattern.includes(':mm') ? twoDigits(minutes) : minutes) +
    (twelveHours ? (hours < 12 ? ' am' : ' pm') : '')
  );
}

export function FormatDateTime(date: MaybeDate): string {
  return isDate(date) ? `${FormatDate(date)} ${FormatTime(date)}` : '';
}

/** Writes day and month, such as "5 Mar". */
export function FormatDayMonth(date: Date): string;
export function FormatDayMonth(date: MaybeDate): string | null;
export function FormatDayMonth(date: MaybeDate): string | null {
  return isDate(date) ? `${date.getDate()} ${currentInfo().abbreviatedMonthNames[date.getMonth()]}` : null;
}

/** Writes month and year, such as "Mar 2024". */
export function FormatMonthYear(date: MaybeDate): string {
  if (!isDate(date)) {
    return '';
  }
  const info = currentInfo();
  return `${info.abbreviatedMonthNames[date.getMonth()]} ${yearText(date, info.shortDatePattern.toLowerCase())}`;
}

/** Writes the date with the month's full name in a locale, the device's own when none is given. */
export function ToLongDateString(date: MaybeDate, locale?: string | null): string {
  return longForm(date, locale, {}) ?? FormatDate(date);
}

/** The same with the month cut short. */
export function ToMediumDateString(date: MaybeDate, locale?: string | null): string {
  return longForm(date, locale, { month: 'short' }) ?? FormatDate(date);
}

export function ToLongDateTimeString(date: MaybeDate, locale?: string | null): string {
  return longForm(date, locale, { hour: '2-digit', minute: '2-digit' }) ?? FormatDateTime(date);
}

function longForm(
  date: MaybeDate,
  locale: string | null | undefined,
  options: Intl.DateTimeFormatOptions,
): string | null {
  if (!isDate(date)) {
    return null;
  }
  const asked = locale || undefined;
  const language = asked?.includes('-') ? asked.split('-')[0] : undefined;
  for (const candidate of [asked, language]) {
    try {
      return date.toLocaleString(candidate, { day: 'numeric', month: 'long', year: 'numeric', ...options });
    } catch {
      console.warn('Locale not supported : ' + candidate);
    }
  }
  return null;
}

/** The date in JSON texts: local time with its offset, so that the server sees the participant's calendar day. */
export function toJSON(date: Date): string {
  const offset = -date.getTimezoneOffset();
  const distance = Math.abs(offset);
  return (
    `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}` +
    `T${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}:${twoDigits(date.getSeconds())}` +
    `.${String(date.getMilliseconds()).padStart(3, '0')}` +
    `${offset < 0 ? '-' : '+'}${twoDigits(Math.floor(distance / 60))}:${twoDigits(Math.floor(distance % 60))}`
  );
}

export {
  FormatDate as ToShortDateString,
  FormatDateTime as ToShortDateTimeString,
  FormatTime as ToShortTimeString,
  FormatTime as ToTimeString,
  FormatDayMonth as ToDayMonthString,
  FormatMonthYear as ToMonthYearString,
};
