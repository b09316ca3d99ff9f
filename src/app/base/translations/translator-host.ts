import type { GlobalizationInfo } from '../formatting';
import type { Texts, TranslationAnswer } from './translator';

/** What a page around this one shares with it. */
export interface TranslatorHost {
  Translator: { Dictionary: Texts; TranslationAreas?: string[]; Clear?: () => void };
  Globalization?: { GlobalizationInfo: GlobalizationInfo };
}

/** The page around this one, when it has a translator of its own. */
export function hostOfFrame(): TranslatorHost | null {
  try {
    if (typeof window === 'undefined' || window.parent === window) {
      return null;
    }
    const parent = window.parent as unknown as { Translator?: { Translate?: unknown } };
    return typeof parent.Translator?.Translate === 'function' ? (parent as TranslatorHost) : null;
  } catch {
    // A page of another origin shares nothing.
    return null;
  }
}

export function shareAnswer(
  host: TranslatorHost,
  answer: TranslationAnswer,
  withoutPrefix: (text: string) => string,
): void {
  if (!host.Globalization) {
    return;
  }
  for (const [key, text] of Object.entries(answer.entries)) {
    host.Translator.Dictionary[key] = withoutPrefix(text);
  }
  const info = answer.globalizationInfo;
  if (!info) {
    return;
  }
  info.shortDatePattern = info.shortDatePattern?.replaceAll("'", '');
  Object.assign(host.Globalization.GlobalizationInfo, info);
}
