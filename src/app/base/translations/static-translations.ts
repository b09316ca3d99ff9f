import keysWithoutText from '../../../assets/i18n/empty-keys.json';
import { Cultures } from './cultures';
import { culturesWithTexts, textsOf } from './static-texts';

const aliases: Record<string, string> = { 'Lt-sr-SP': 'sr', 'zh-cn': 'zh-CHS', 'zh-tw': 'zh-CHT', iw: 'he-IL' };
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
    const code = culture && Object.hasOwn(aliases, culture) ? aliases[culture] : culture;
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
  const language = languagePart(code);
  const culture = language && culturesWithTexts.find((other) => languagePart(other) === language && textIn(other, key));
  return culture ? textIn(culture, key) : undefined;
}

function languagePart(code: string | null | undefined): string {
  return (code ?? '').split('-')[0].toLowerCase();
}
