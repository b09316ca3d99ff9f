import type { Culture } from '@app/server/language/translate.actions';
import type { PreferenceItem } from './preferences.actions';

export interface CurrencyOption {
  code: string;
  name: string;
  symbol?: string;
  /** One of the few offered first. */
  preferred: boolean;
}

export interface FormatOption {
  /** A culture code such as "de-CH". */
  code: string;
  name: string;
  countryName: string;
  amountExample: string;
  dateExample: string;
  /** One of the few offered first. */
  preferred: boolean;
}

/** The participant's preferences and what the company lets choose from. */
export interface AvailablePreferences {
  availableCurrencies: CurrencyOption[];
  availableFormats: FormatOption[];
  availableLanguages: Culture[];
  userPreferences: PreferenceItem[];
}

/** The choice that a preference names, or nothing. */
export function getPreferenceByKey<T extends { code: string }>(
  userPreferences: PreferenceItem[],
  type: string,
  choices: T[],
): T | null {
  const preference = userPreferences.find((item) => item.type === type);
  return (preference && choices.find(({ code }) => code === preference.value)) ?? null;
}

/** The preferences with another value for one of them, where it is among them. */
export function withValue(items: PreferenceItem[], type: string, value: string | undefined): PreferenceItem[] {
  const index = items.findIndex((item) => item.type === type);
  return index < 0 || value === undefined ? items : items.with(index, { ...items[index], value });
}
