/** Countries whose accounts have an IBAN: its length and an example. */
export const ibanCountries: Record<string, { length: number; sample: string }> = {
  AT: { length: 20, sample: 'AT611904300234573201' },
  CH: { length: 21, sample: 'CH9300762011623852957' },
  DE: { length: 22, sample: 'DE89370400440532013000' },
  FR: { length: 27, sample: 'FR1420041010050500013M02606' },
  GB: { length: 22, sample: 'GB29NWBK60161331926819' },
};

export const withoutSpaces = (text: string): string => text.replaceAll(/\s/g, '').toUpperCase();

/** Whether length and check digits are right, and the country where one is given. */
export function isIban(text: string, country?: string): boolean {
  const iban = withoutSpaces(text);
  const { length } = ibanCountries[iban.slice(0, 2)] ?? {};
  if (iban.length !== length || !/^[A-Z]{2}\d{2}[A-Z0-9]+$/.test(iban) || (country && !iban.startsWith(country))) {
    return false;
  }
  const digits = [...iban.slice(4), ...iban.slice(0, 4)].map((character) => parseInt(character, 36)).join('');
  return BigInt(digits) % 97n === 1n;
}
