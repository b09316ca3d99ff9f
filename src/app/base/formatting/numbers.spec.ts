/*
 * Checks how numbers, amounts and truth values are written and read, and how settings are derived
 * from a device's locale. The formatters read shared settings at call time, so a test replaces the
 * whole record first and then calls them.
 */
import { Globalization } from './globalization';
import { defaultGlobalizationInfo, GlobalizationInfo, probeDeviceLocale } from './globalization-info';
import { FormatBoolean, FormatCurrency, FormatNumber, ParseNumber } from './numbers';

function use(changes: Partial<GlobalizationInfo> = {}): void {
  Globalization.GlobalizationInfo = { ...defaultGlobalizationInfo(), ...changes };
}

const continental = { numberGroupSeparator: '.', numberDecimalSeparator: ',' };

describe('numbers', () => {
  beforeEach(() => use());

  // Halves round upwards, so 2.5 gives 3 but -2.5 gives -2; 1.005 * 100 falls just below 100.5 and
  // gives 1.00. A step of 0.5 sets one decimal, not multiples of a half: 7.25 becomes 72.5, 73,
  // then 7.3. Abbreviated, 950000 rounds to 10 tenths of a million and gives 1.0M, while 949999
  // rounds to 9 and is written in full.
  it.each<[value: number | string | null, precision: number | undefined, abbreviate: boolean, text: string]>([
    [1234.5, undefined, false, "1'234.5"],
    [1234.5, 100, false, "1'234.50"],
    [1234.567, 100, false, "1'234.57"],
    [-1234567.891, 100, false, "-1'234'567.89"],
    [-999, 100, false, '-999.00'],
    [100000, undefined, false, "100'000"],
    [2.5, 1, false, '3'],
    [-2.5, 1, false, '-2'],
    [-0.4, 1, false, '0'],
    [1.25, 2, false, '1.5'],
    [1.2, 2, false, '1'],
    [7, 0.01, false, '7.00'],
    [7.25, 0.5, false, '7.3'],
    [1.23456789, 0.00000001, false, '1.23456789'],
    [1234, 1000, false, "1'234.000"],
    [1.005, 100, false, '1.00'],
    [1234.5678, 0, false, "1'234.5678"],
    [999.4, 100, true, '999.40'],
    [1500.6, 100, true, "1'501"],
    [949999, undefined, true, "949'999"],
    [950000, undefined, true, '1.0M'],
    [1234567, undefined, true, '1.2M'],
    [2000000, 100, true, '2.0M'],
    [-1234567, undefined, true, '-1.2M'],
    [949999999, undefined, true, '950.0M'],
    [950000000, undefined, true, '1.0B'],
    [12345678901, undefined, true, '12.3B'],
    ["1'234.5", undefined, false, "1'234.5"],
    [null, 100, false, ''],
  ])('writes %s with precision %s (abbreviated: %s) as %s', (value, precision, abbreviate, text) => {
    expect(FormatNumber(value, precision, abbreviate)).toBe(text);
  });

  it('follows the separators in force at the call', () => {
    use({ numberGroupSeparator: ',' });
    expect(FormatNumber(1234.5, 100)).toBe('1,234.50');
    use(continental);
    expect(FormatNumber(1234.5, 100)).toBe('1.234,50');
    // Empty separators fall back to a space and a point.
    use({ numberGroupSeparator: '', numberDecimalSeparator: '' });
    expect(FormatNumber(1234567.5)).toBe('1 234 567.5');
  });

  // Where the whole text is no number, digits and points are picked out, and a minus counts only
  // as the first character. Two points still give NaN.
  it.each([
    ["1'234.50", 1234.5],
    ["CHF 1'234.50", 1234.5],
    ['-12abc', -12],
    ['- 12', -12],
    ['(12)', 12],
    ['abc', 0],
    ['-abc', 0],
    ['', 0],
    [null, 0],
    ['1.2.3', NaN],
  ])('reads %s as %s', (text, number) => {
    expect(ParseNumber(text)).toBe(number);
  });

  it('reads numbers with other separators', () => {
    use(continental);
    // Group signs go first, leaving 1234,50, and then the comma becomes a point; in the other
    // order the decimal point would be deleted too.
    expect(ParseNumber('1.234,50')).toBe(1234.5);
  });

  it('puts the currency where the participant expects it', () => {
    expect(FormatCurrency(1234.5, 'chf', 100)).toBe("CHF 1'234.50");
    expect(FormatCurrency(1234.56, '$')).toBe("$ 1'234.56");
    expect(FormatCurrency(1234.5, null, 100)).toBe("1'234.50");
    // An empty currency keeps its space, unlike null, which gives the bare number.
    expect(FormatCurrency(5, '', 1)).toBe(' 5');
    expect(FormatCurrency(null, 'chf')).toBe('');
    use({ rightToLeft: true });
    expect(FormatCurrency(1234.5, 'chf', 100)).toBe("1'234.50 CHF");
  });

  it('writes truth values', () => {
    expect([null, 0, true, 'x'].map(FormatBoolean)).toEqual(['false', 'false', 'true', 'true']);
  });

  it.each([
    ['en-GB', 'dd/MMM/yyyy', 'Mar'],
    ['en-US', 'MMM/d/yyyy', 'Mar'],
    ['de-DE', 'd.MMM.yyyy', 'Mär'],
  ])('takes the date pattern of a device in %s', (locale, pattern, march) => {
    const info = probeDeviceLocale(locale);
    expect(info.shortDatePattern).toBe(pattern);
    // Looks for a part of the name, since locale data may add a dot or further letters.
    expect(info.abbreviatedMonthNames[2]).toContain(march);
  });

  it('keeps the defaults on a device that writes other digits', () => {
    // The probe finds no groups of the digits 0 to 9 and returns before changing anything.
    expect(probeDeviceLocale('ar-EG-u-nu-arab')).toEqual(defaultGlobalizationInfo());
  });
});
