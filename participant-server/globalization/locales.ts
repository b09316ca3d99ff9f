const patterns: Record<string, { date: string; time: string; decimal: string; group: string }> = {
  'en-GB': { date: 'dd/MM/yyyy', time: 'HH:mm', decimal: '.', group: ',' },
  'de-CH': { date: 'dd.MM.yyyy', time: 'HH:mm', decimal: '.', group: "'" },
  'de-DE': { date: 'dd.MM.yyyy', time: 'HH:mm', decimal: ',', group: '.' },
  'en-US': { date: 'MM/dd/yyyy', time: 'h:mm tt', decimal: '.', group: ',' },
  'fr-FR': { date: 'dd/MM/yyyy', time: 'HH:mm', decimal: ',', group: ' ' },
};

export const formattingLocales = Object.keys(patterns);

/** How numbers and dates are written: the patterns of the chosen format with the months of the chosen language. */
export function globalizationInfo(format: string, language: string) {
  const { date, time, decimal, group } = patterns[format] ?? patterns['en-GB'];
  const month = new Intl.DateTimeFormat(language, { month: 'short', timeZone: 'UTC' });
  return {
    abbreviatedMonthNames: Array.from({ length: 12 }, (_, index) => month.format(Date.UTC(2024, index, 15))),
    shortDatePattern: date,
    shortTimePattern: time,
    numberDecimalSeparator: decimal,
    numberGroupSeparator: group,
    rightToLeft: false,
    thousandsSign: 'K',
    millionsSign: 'M',
    billionsSign: 'B',
  };
}
