import { invalidRequest, message } from '../answers.ts';
import { type Participant, preference, setPreferences } from '../participants/participants.ts';
import type { Services } from '../services.ts';
import { countries } from './countries.ts';
import { globalizationInfo } from './locales.ts';
import { serverTexts } from './texts.ts';

export const languages = [
  { code: 'en', name: 'English' },
  { code: 'de', name: 'Deutsch' },
];

export function register(services: Services): void {
  services.get('globalization', 'translations', ({ participant }) => translationsFor(participant));
  services.get('globalization', 'countries', ({ queryText }) => ({
    entries: countries(queryText || 'en'),
    messages: { entries: [] },
  }));
  services.post<{ id: string }>(
    'globalization',
    'switchLanguage',
    ({ participant, body }) => {
      if (!languages.some(({ code }) => code === body.id)) {
        throw invalidRequest(message('Your company does not offer this language.'));
      }
      setPreferences(participant, [{ type: 'LANGUAGE', value: body.id }]);
    },
    { types: ['EntityIdentifier'] },
  );
}

export function translationsFor(participant: Participant) {
  const language = preference(participant, 'LANGUAGE');
  return {
    entries: serverTexts(language),
    globalizationInfo: {
      ...globalizationInfo(preference(participant, 'FORMATTING'), language),
      rightToLeft: !!participant.currencyBehindAmount,
    },
  };
}
