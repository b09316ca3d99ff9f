/** The settings by which numbers, amounts and short dates are written. */
export interface GlobalizationInfo {
  /** Twelve short month names, January first. */
  abbreviatedMonthNames: string[];
  shortDatePattern: string;
  shortTimePattern: string;
  numberDecimalSeparator: string;
  numberGroupSeparator: string;
  /** The currency stands after the number. */
  rightToLeft: boolean;
  thousandsSign: string;
  millionsSign: string;
  billionsSign: string;
}

export function defaultGlobalizationInfo(): GlobalizationInfo {
  return {
    abbreviatedMonthNames: ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Ago', 'Sep', 'Oct', 'Nov', 'Dec'],
    shortDatePattern: 'dd/mm/yyyy',
    shortTimePattern: 'hh:mm',
    numberDecimalSeparator: '.',
    numberGroupSeparator: "'",
    rightToLeft: false,
    thousandsSign: 'K',
    millionsSign: 'M',
    billionsSign: 'B',
  };
}

/** The default settings with the date pattern and the month names of a locale, the device's own when none is given. */
export function probeDeviceLocale(locale?: string): GlobalizationInfo {
  const info = defaultGlobalizationInfo();
  try {
    const numeric = new Intl.DateTimeFormat(locale, { day: 'numeric', month: 'numeric', year: 'numeric' });
    const sample = numeric.format(new Date(2000, 3, 3));
    const groups: string[] = sample.match(/[0-9]+/g) ?? [];
    if (groups.length < 3) {
      return info;
    }
    const [first] = groups;
    const separator = sample.charAt(sample.indexOf(first) + first.length);
    const pattern = groups.slice(0, 3).map(patternToken).join(separator);
    info.shortDatePattern = pattern;

    const monthName = new Intl.DateTimeFormat(locale, { month: 'short' });
    info.abbreviatedMonthNames = info.abbreviatedMonthNames.map((_, month) =>
      monthName.format(new Date(2000, month, 1)).replace(' ', ''),
    );

    const named = new Intl.DateTimeFormat(locale, { day: 'numeric', month: 'short', year: 'numeric' });
    const rest = Array.from(sample).reduce(
      (text, character) => text.replace(character, ''),
      named.format(new Date(2000, 2, 3)),
    );
    if (rest.trim()) {
      info.shortDatePattern = pattern.replace(/mm?/, 'MMM');
    }
  } catch {
    // A locale that the device cannot write keeps what was found so far.
  }
  return info;
}

/** Names the place of a digit group of 3 April 2000. */
function patternToken(digits: string): string {
  const letter = Number(digits) > 31 ? '' : digits.includes('4') ? 'm' : digits.includes('3') ? 'd' : '';
  return letter ? letter.repeat(digits.length === 2 ? 2 : 1) : 'yyyy';
}
