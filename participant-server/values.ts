const currencies: Record<string, { name: string; symbol: string | null }> = {
  CHF: { name: 'Swiss franc', symbol: null },
  EUR: { name: 'Euro', symbol: '€' },
  GBP: { name: 'Pound sterling', symbol: '£' },
  USD: { name: 'US dollar', symbol: '$' },
};

export const currencyCodes = Object.keys(currencies);

/** Precision is a multiplier throughout: 100 stands for two decimals. */
export function currency(code: string) {
  return { $type: 'Currency', code, ...currencies[code], precision: 100 };
}

export function money(amount: number, currencyCode: string, precision = 100) {
  return { $type: 'Value', amount, precision, unit: currency(currencyCode) };
}

export function quantity(amount: number, unitName = 'shares', precision = 1) {
  return { $type: 'Quantity', amount, precision, unit: { $type: 'Unit', name: unitName, shortName: unitName } };
}

export function percent(amount: number, precision = 10) {
  return { $type: 'Quantity', amount, precision, unit: { $type: 'Unit', code: '%', name: '%', shortName: '%' } };
}

/** A personal text which the client may show in full. */
export function open(value: string) {
  return { $type: 'AnonymizableOfString', value, displayValue: null };
}

/** A personal text of which the client only ever sees the last characters. */
export function masked(value: string, shown = 4) {
  const hidden = '•'.repeat(Math.max(0, value.length - shown));
  return { $type: 'AnonymizableOfString', value: null, displayValue: hidden + value.slice(hidden.length) };
}

const pad = (part: number) => String(part).padStart(2, '0');

/** A local day, so many days from today: a date-time without zone, as the client reads dates. */
export function day(fromToday = 0): string {
  const date = new Date();
  date.setDate(date.getDate() + fromToday);
  return `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}T00:00:00`;
}
