import { StaticTranslations } from '@app/base/translations';
import { toStaticCultureCode } from './cultures';

export type Texts = Record<string, string>;

/** The built-in texts of a language as one table; a key without a text is left out. */
export function builtInTexts(languageCode: string): Texts {
  const culture = toStaticCultureCode(languageCode);
  const texts: Texts = {};
  for (const key of StaticTranslations.Keys) {
    const text = StaticTranslations.GetTranslation(key, culture);
    if (text) {
      texts[key] = text;
    }
  }
  // Only the server has a name of its own for this button, which the fields of the login have too.
  if (texts['global.button.Clear']) {
    texts['global.aria.ClearInput'] = texts['global.button.Clear'];
  }
  return texts;
}
