import { UnboxDates } from './answer-dates';
import {
  AddDays,
  AddHours,
  AddMinutes,
  AddMonths,
  AddSeconds,
  AddYears,
  DiffDays,
  DiffHours,
  DiffMonths,
  IsToday,
  IsTomorrow,
  IsYesterday,
} from './calendar';
import { FormatDate, FormatDateTime, FormatMonthYear, FormatTime, toJSON, ToLongDateString } from './dates';
import { Globalization } from './globalization';
import { defaultGlobalizationInfo, GlobalizationInfo } from './globalization-info';
import { ParseDate } from './parse-date';

function use(changes: Partial<GlobalizationInfo> = {}): void {
  Globalization.GlobalizationInfo = { ...defaultGlobalizationInfo(), ...changes };
}

describe('dates', () => {
  beforeEach(() => use());

  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  it.each([
    ['dd/mm/yyyy', '05/03/2024'],
    ['dd mmm yyyy', '05 Mar 2024'],
    ['d.MMM.yyyy', '5.Mar.2024'],
    ['MMM/d/yyyy', 'Mar/5/2024'],
    ['dd.MM.yy', '05.03.24'],
    ['yyyy-mm-dd', '2024-03-05'],
    ['d MMMM yyyy', '5 Mar 2024'],
  ])('writes a date in the pattern %s as %s', (shortDatePattern, text) => {
    use({ shortDatePattern });
    expect(FormatDate(new Date(2024, 2, 5))).toBe(text);
  });

  it.each([
    ['hh:mm', 9, 5, '09:05'],
    ['H:mm', 9, 5, '9:05'],
    ['h:mm tt', 14, 30, '2:30 pm'],
    ['h:mm tt', 12, 30, '12:30 pm'],
    ['h:mm tt', 0, 30, '0:30 am'],
    ['hh:mm a', 0, 15, '00:15 am'],
  ])('writes a time in the pattern %s', (shortTimePattern, hours, minutes, text) => {
    use({ shortTimePattern });
    expect(FormatTime(new Date(2024, 2, 5, hours, minutes))).toBe(text);
  });

  it('gives no text for a missing or impossible date', () => {
    expect([FormatDate(null), FormatDate(new Date(NaN)), FormatDateTime(undefined), FormatTime(null)]).toEqual([
      '',
      '',
      '',
      null,
    ]);
  });

  it('writes month and year as long as the pattern does', () => {
    expect(FormatMonthYear(new Date(2024, 2, 5))).toBe('Mar 2024');
    use({ shortDatePattern: 'dd/mm/yy' });
    expect(FormatMonthYear(new Date(2024, 2, 5))).toBe('Mar 24');
  });

  it('writes long dates in a locale, and in the short form when the device refuses the locale twice', () => {
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    expect(ToLongDateString(new Date(2024, 2, 5), 'en-GB')).toBe('5 March 2024');
    expect(ToLongDateString(new Date(2024, 2, 5), 'x-y')).toBe('05/03/2024');
    expect(warn.mock.calls).toEqual([['Locale not supported : x-y'], ['Locale not supported : x']]);
  });

  it.each([
    ['dd/mm/yyyy', '05/03/2024', '2024-03-05'],
    ['dd/mm/yyyy', '5/3', '2025-03-05'],
    ['dd/mm/yyyy', '5', '2025-07-05'],
    ['dd/mm/yyyy', '05/13/2024', '2024-12-05'],
    ['dd/mm/yyyy', '00/00/0000', '2025-01-01'],
    ['dd/mm/yyyy', '5/3/3000', '2100-03-05'],
    ['dd/mm/yyyy', '05/03/24', '1924-03-05'],
    ['dd/mm/yyyy', '31/02/2024', '2024-03-02'],
    ['dd/mm/yyyy', '5 / 3 / 2024', '2025-01-01'],
    ['dd/mm/yyyy', '05/03/2024 10:30', '2025-03-05'],
    ['dd.mm.yy', '05.03.24', '2024-03-05'],
    ['dd mmm yyyy', '5 Mar 2024', '2024-03-05'],
    ['dd mmm yyyy', '5 march 2024', '2024-01-05'],
    ['dd/mmm/yyyy', '5/ma/2024', '2024-03-05'],
    ['mmm dd, yyyy', 'Mar 5, 2024', '2024-03-05'],
    ['dd.mm.yyyy', '5-3-2024', '2025-07-01'],
  ])('reads in the pattern %s the text %s', (shortDatePattern, text, day) => {
    vi.useFakeTimers({ now: new Date(2025, 6, 20, 12) });
    use({ shortDatePattern });
    expect(toJSON(ParseDate(text))).toContain(day + 'T00:00:00.000');
  });

  it('reads month names that hold the separator of the pattern', () => {
    use({
      shortDatePattern: 'd.MMM.yyyy',
      abbreviatedMonthNames: 'Jan. Feb. Mrz. Apr. Mai Jun. Jul. Aug. Sep. Okt. Nov. Dez.'.split(' '),
    });
    const date = new Date(2024, 2, 5);
    expect(FormatDate(date)).toBe('5.Mrz..2024');
    expect(ParseDate(FormatDate(date))).toEqual(date);
  });

  const day = (year: number, month: number, date: number): Date => new Date(year, month - 1, date, 10, 20);

  it('keeps the day of the month, or the end of the month', () => {
    expect(AddMonths(day(2024, 4, 30), 1)).toEqual(day(2024, 5, 31));
    expect(AddMonths(day(2023, 1, 31), 1)).toEqual(day(2023, 2, 28));
    expect(AddMonths(day(2024, 1, 30), 1)).toEqual(day(2024, 2, 29));
    expect(AddMonths(day(2024, 3, 31), -1)).toEqual(day(2024, 2, 29));
    expect(AddMonths(day(2024, 1, 15), -13)).toEqual(day(2022, 12, 15));
    expect(AddYears(day(2024, 2, 29), 1)).toEqual(day(2025, 2, 28));
    expect(AddYears(day(2024, 2, 29), -18)).toEqual(day(2006, 2, 28));
  });

  it('counts calendar months, calendar days and elapsed hours', () => {
    expect(DiffMonths(day(2024, 1, 31), day(2024, 2, 1))).toBe(1);
    expect(DiffDays(new Date(2024, 2, 5, 23, 59), new Date(2024, 2, 6, 0, 1))).toBe(1);
    expect(DiffHours(new Date(2024, 2, 5, 10, 0), new Date(2024, 2, 5, 11, 30))).toBe(2);
    expect(DiffDays(day(2024, 1, 1), null)).toBeNull();
  });

  describe.each([
    ['America/New_York', '-05:00', 10],
    ['UTC', '+00:00', 31],
    ['Europe/Zurich', '+01:00', 31],
    ['Asia/Kolkata', '+05:30', 31],
  ])('in the zone %s', (zone, offset, changeDay) => {
    const ownZone = process.env['TZ'];

    beforeEach(() => {
      process.env['TZ'] = zone;
    });

    afterEach(() => {
      if (ownZone === undefined) {
        delete process.env['TZ'];
      } else {
        process.env['TZ'] = ownZone;
      }
    });

    it('sends the local time with its offset and reads the same instant back', () => {
      const date = new Date(2024, 2, 5, 10, 20, 30, 45);
      expect(toJSON(date)).toBe('2024-03-05T10:20:30.045' + offset);
      expect(UnboxDates(toJSON(date))).toEqual(date);
    });

    it('keeps the calendar day of a date without a zone', () => {
      expect(FormatDate(UnboxDates<unknown>('2024-03-05T00:00:00') as Date)).toBe('05/03/2024');
    });

    it('goes back by elapsed time from the moment at which the clock has changed', () => {
      const start = new Date(2024, 2, changeDay, 3);
      const earlier = [AddHours(start, -1), AddMinutes(start, -10), AddSeconds(start, -5)];
      expect(earlier.map((date) => start.getTime() - date.getTime())).toEqual([3_600_000, 600_000, 5_000]);
    });

    it('counts days and finds today across a change of the clock', () => {
      const before = new Date(2024, 2, changeDay, 0, 30);
      const after = new Date(2024, 2, changeDay, 23, 30);
      expect(DiffDays(before, AddDays(after, 1))).toBe(1);
      expect(AddDays(before, 1).getHours()).toBe(0);
      vi.useFakeTimers({ now: after });
      expect([IsToday(before), IsYesterday(AddDays(before, -1)), IsTomorrow(AddDays(before, 1))]).toEqual([
        true,
        true,
        true,
      ]);
      expect([IsToday(AddDays(before, 1)), IsYesterday(before), IsTomorrow(before)]).toEqual([false, false, false]);
    });
  });
});

describe('UnboxDates', () => {
  const utc = (...fields: [number, number, number, number, number, number?, number?]): Date =>
    new Date(Date.UTC(...fields));

  it.each<[text: string, date: Date]>([
    ['2024-03-05T10:20:30', new Date(2024, 2, 5, 10, 20, 30)],
    ['2024-03-05T10:20:30.1234567', new Date(2024, 2, 5, 10, 20, 30)],
    ['2024-03-05T10:20:30.123+01:00', utc(2024, 2, 5, 9, 20, 30, 123)],
    ['2024-03-05T10:20:30.1234567+01:00', utc(2024, 2, 5, 9, 20, 30, 123)],
    ['2024-03-05T10:20:30.5-05:30', utc(2024, 2, 5, 15, 50, 30, 500)],
    ['2024-03-05T10:20:30+0100', utc(2024, 2, 5, 9, 20, 30)],
    ['2024-03-05T10:20:30-01:00', utc(2024, 2, 5, 11, 20, 30)],
    ['2024-03-05T10:20Z', utc(2024, 2, 5, 10, 20)],
    ['2024-03-05T10:20+01:00', utc(2024, 2, 5, 9, 20)],
    ['0001-01-01T00:00:00Z', new Date('0001-01-01T00:00:00Z')],
  ])('reads %s', (text, date) => {
    expect(UnboxDates({ text })).toEqual({ text: date });
  });

  it.each([
    '2024-03-05',
    '2024-03-05T10:20',
    '2024-03-05T10:20:30.12345678+01:00',
    '2024-13-05T10:20:30',
    'at 2024-03-05T10:20:30',
    '',
  ])('leaves the text "%s"', (text) => {
    expect(UnboxDates({ text })).toEqual({ text });
  });

  it('converts in place, at every depth and position', () => {
    const text = '2024-03-05T10:20:30Z';
    const date = utc(2024, 2, 5, 10, 20, 30);
    const answer = { list: [null, text, 5], rows: [{ at: text, inner: { at: [text] } }], none: null, name: 'x' };
    expect(UnboxDates(answer)).toBe(answer);
    expect(answer).toEqual({
      list: [null, date, 5],
      rows: [{ at: date, inner: { at: [date] } }],
      none: null,
      name: 'x',
    });
    expect([UnboxDates(null), UnboxDates(5), UnboxDates(date)]).toEqual([null, 5, date]);
  });
});
