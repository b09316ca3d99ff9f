import { formattingLocales } from '../globalization/locales.ts';
import { languages } from '../globalization/globalization.ts';
import { completePrerequisite, type PreferenceItem, setPreferences } from '../participants/participants.ts';
import type { Services } from '../services.ts';
import { currency, currencyCodes } from '../values.ts';

export function register(services: Services): void {
  services.get('preferences', 'list', ({ participant }) => ({
    availableCurrencies: currencyCodes.map((code) => ({ ...currency(code), preferred: code !== 'GBP' })),
    availableFormats: formattingLocales.map(format),
    availableLanguages: languages,
    userPreferences: participant.preferences,
  }));
  services.post<{ userPreferences: PreferenceItem[] }>('preferences', 'save', ({ participant, body }) => {
    setPreferences(
      participant,
      body.userPreferences.map(({ type, value, qualifier }) => ({ type, value, qualifier })),
    );
    // The last of the preferences that a first visit asks for.
    if (body.userPreferences.some(({ type }) => type === 'FORMATTING')) {
      completePrerequisite(participant, 'PREFERENCES');
    }
  });
}

function format(code: string) {
  const [language, region] = code.split('-');
  const countryName = new Intl.DisplayNames('en', { type: 'region' }).of(region);
  return {
    code,
    name: `${new Intl.DisplayNames('en', { type: 'language' }).of(language)} (${countryName})`,
    countryName,
    amountExample: new Intl.NumberFormat(code, { minimumFractionDigits: 2 }).format(1234567.89),
    dateExample: new Intl.DateTimeFormat(code, { dateStyle: 'long' }).format(new Date(2024, 2, 5)),
    preferred: code !== 'fr-FR',
  };
}
