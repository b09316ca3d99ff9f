import { formattingLocales } from '../globalization/locales.ts';
import { languages } from '../globalization/globalization.ts';
import { completePrerequisite, type PreferenceItem, preference, setPreferences } from '../participants/participants.ts';
import type { Services } from '../services.ts';
import { currency, currencyCodes } from '../values.ts';

export function register(services: Services): void {
  services.get('preferences', 'list', ({ participant }) => {
    const language = preference(participant, 'LANGUAGE');
    const names = new Intl.DisplayNames(language, { type: 'currency' });
    return {
      availableCurrencies: ownFirst(
        currencyCodes.map((code) => ({ ...currency(code), name: names.of(code), preferred: code !== 'GBP' })),
        preference(participant, 'REPORTING_CURRENCY'),
      ),
      availableFormats: ownFirst(
        formattingLocales.map((code) => format(code, language)),
        preference(participant, 'FORMATTING'),
      ),
      availableLanguages: languages,
      userPreferences: participant.preferences,
    };
  });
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

/** A first visit proposes the first preferred one, which must not undo what was chosen before. */
function ownFirst<T extends { code: string; preferred: boolean }>(choices: T[], ownCode: string): T[] {
  const own = choices.filter(({ code }) => code === ownCode).map((choice) => ({ ...choice, preferred: true }));
  return [...own, ...choices.filter(({ code }) => code !== ownCode)];
}

/** Named in the participant's language. */
function format(code: string, ownLanguage: string) {
  const [language, region] = code.split('-');
  const countryName = new Intl.DisplayNames(ownLanguage, { type: 'region' }).of(region);
  return {
    code,
    name: `${new Intl.DisplayNames(ownLanguage, { type: 'language' }).of(language)} (${countryName})`,
    countryName,
    amountExample: new Intl.NumberFormat(code, { minimumFractionDigits: 2 }).format(1234567.89),
    dateExample: new Intl.DateTimeFormat(code, { dateStyle: 'long' }).format(new Date(2024, 2, 5)),
    preferred: code !== 'fr-FR',
  };
}
