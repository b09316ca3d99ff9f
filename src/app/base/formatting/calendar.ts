/** Calendar arithmetic in the device's time zone. Every result is a new date. */

const MS_PER_SECOND = 1000;
const MS_PER_MINUTE = 60 * MS_PER_SECOND;
const MS_PER_HOUR = 60 * MS_PER_MINUTE;
const MS_PER_DAY = 24 * MS_PER_HOUR;

function changed(date: Date, change: (copy: Date) => void): Date {
  const copy = new Date(date);
  change(copy);
  return copy;
}

function lastDayOfMonth(date: Date): number {
  const end = new Date(date);
  end.setMonth(date.getMonth() + 1, 0);
  return end.getDate();
}

/** 29 February becomes the 28th in a year that lacks it. */
export function AddYears(date: Date, years: number): Date {
  return changed(date, (copy) => {
    copy.setFullYear(date.getFullYear() + years);
    if (copy.getMonth() !== date.getMonth()) {
      copy.setDate(0);
    }
  });
}

/** The last day of a month stays the last day; any other day is kept where the month is long enough. */
export function AddMonths(date: Date, months: number): Date {
  const day = date.getDate();
  return changed(date, (copy) => {
    copy.setMonth(date.getMonth() + months, 1);
    const lastDay = lastDayOfMonth(copy);
    copy.setDate(day === lastDayOfMonth(date) ? lastDay : Math.min(day, lastDay));
  });
}

export function AddDays(date: Date, days: number): Date {
  return changed(date, (copy) => copy.setDate(date.getDate() + days));
}

// Hours and less are elapsed time: on the clock, ten minutes before it was put forward is a time that never was.

export function AddHours(date: Date, hours: number): Date {
  return AddMilliseconds(date, hours * MS_PER_HOUR);
}

export function AddMinutes(date: Date, minutes: number): Date {
  return AddMilliseconds(date, minutes * MS_PER_MINUTE);
}

export function AddSeconds(date: Date, seconds: number): Date {
  return AddMilliseconds(date, seconds * MS_PER_SECOND);
}

export function AddMilliseconds(date: Date, milliseconds: number): Date {
  return new Date(date.getTime() + milliseconds);
}

/** Months from one date to the other, whatever their days. */
export function DiffMonths(from: Date, to: Date): number;
export function DiffMonths(from: Date, to: Date | null | undefined): number | null;
export function DiffMonths(from: Date, to: Date | null | undefined): number | null {
  if (!to) {
    return null;
  }
  return 12 * (to.getFullYear() - from.getFullYear()) + to.getMonth() - from.getMonth();
}

/** Calendar days from one date to the other; times of day and changes of the clock do not count. */
export function DiffDays(from: Date, to: Date): number;
export function DiffDays(from: Date, to: Date | null | undefined): number | null;
export function DiffDays(from: Date, to: Date | null | undefined): number | null {
  return to ? dayNumber(to) - dayNumber(from) : null;
}

function dayNumber(date: Date): number {
  return new Date(0).setUTCFullYear(date.getFullYear(), date.getMonth(), date.getDate()) / MS_PER_DAY;
}

/** Elapsed time in whole hours, halves rounded up. */
export function DiffHours(from: Date, to: Date): number;
export function DiffHours(from: Date, to: Date | null | undefined): number | null;
export function DiffHours(from: Date, to: Date | null | undefined): number | null {
  return to ? Math.round((to.getTime() - from.getTime()) / MS_PER_HOUR) : null;
}

export function Greater(date: Date, other: Date): boolean {
  return date.getTime() > other.getTime();
}

export function Lesser(date: Date, other: Date): boolean {
  return date.getTime() < other.getTime();
}

export function GreaterOrEqual(date: Date, other: Date): boolean {
  return date.getTime() >= other.getTime();
}

export function LesserOrEqual(date: Date, other: Date): boolean {
  return date.getTime() <= other.getTime();
}

export function IsToday(date: Date): boolean {
  return DiffDays(date, new Date()) === 0;
}

export function IsYesterday(date: Date): boolean {
  return DiffDays(date, new Date()) === 1;
}

export function IsTomorrow(date: Date): boolean {
  return DiffDays(date, new Date()) === -1;
}

/** Local midnight of the same calendar day. */
export function ToTimeless(date: Date): Date;
export function ToTimeless(date: Date | null | undefined): Date | null;
export function ToTimeless(date: Date | null | undefined): Date | null {
  return date ? changed(date, (copy) => copy.setHours(0, 0, 0, 0)) : null;
}
