import keysWithoutText from '../../../assets/i18n/empty-keys.json';
import { cultureAliases, Cultures } from './cultures';
import { culturesWithTexts, languageOf, textsOf } from './static-texts';

const english = Cultures[0].Code;

/**
 * The texts that the app carries itself, for the pages before the login. A look-up answers at once, from the files
 * that have arrived; English stands in for a language that has not.
 */
export const StaticTranslations = {
  Cultures,

  get Keys(): string[] {
    const texts = culturesWithTexts.map(textsOf).find((arrived) => arrived);
    return [...Object.keys(texts ?? {}), ...keysWithoutText];
  },

  /** Null for a key that the app does not know, undefined for one of the topics that have no text. */
  GetTranslation(key: string, culture?: string | null): string | null | undefined {
    const code = cultureAliases[culture ?? ''] ?? culture;
    const text = (code && textIn(code, key)) || textOfSameLanguage(key, code) || textIn(english, key);
    return text ?? (keysWithoutText.includes(key) ? undefined : null);
  },
};

function textIn(culture: string, key: string): string | undefined {
  const texts = textsOf(culture);
  const text = texts && Object.hasOwn(texts, key) ? texts[key] : undefined;
  return text?.trim() ? text : undefined;
}

function textOfSameLanguage(key: string, code: string | null | undefined): string | undefined {
  const language = languageOf(code);
  const culture = language && culturesWithTexts.find((other) => languageOf(other) === language && textIn(other, key));
  return culture ? textIn(culture, key) : undefined;
}
