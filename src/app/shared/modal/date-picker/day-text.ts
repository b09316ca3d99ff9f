/** Texts such as "2024-03-05" name a calendar day in every time zone, which a point in time does not. */

export function toDayText(date: unknown): string | undefined {
  if (!(date instanceof Date) || Number.isNaN(date.getTime())) {
    return undefined;
  }
  const year = String(date.getFullYear()).padStart(4, '0');
  return [year, twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
}

/** Local midnight of the day; a time that follows it does not count. */
export function readDayText(text: string): Date {
  const [year, month = 1, day = 1] = text.slice(0, 10).split('-').map(Number);
  return new Date(year, month - 1, day);
}

const twoDigits = (value: number): string => String(value).padStart(2, '0');
