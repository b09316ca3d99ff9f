import { StaticTranslations } from '@app/base/translations';
import type { Culture } from './translate.actions';

export interface AppLanguage extends Culture {
  IsRtl: boolean;
  /** How the server calls the language. */
  backEndCode: string;
}

/** The languages the app speaks. */
export const SupportedCulture: readonly AppLanguage[] = [
  { code: 'en-GB', name: 'English (United Kingdom)', IsRtl: false, backEndCode: 'en' },
  { code: 'de-CH', name: 'Deutsch (Schweiz)', IsRtl: false, backEndCode: 'de' },
  { code: 'fr-FR', name: 'Français (France)', IsRtl: false, backEndCode: 'fr' },
  { code: 'es-ES', name: 'Español (España)', IsRtl: false, backEndCode: 'es' },
  { code: 'it-IT', name: 'Italiano (Italia)', IsRtl: false, backEndCode: 'it' },
  { code: 'pt-BR', name: 'Português (Brasil)', IsRtl: false, backEndCode: 'pt' },
  { code: 'nl-NL', name: 'Nederlands (Nederland)', IsRtl: false, backEndCode: 'nl' },
  { code: 'zh-CN', name: '中文(简体)', IsRtl: false, backEndCode: 'zh-cn' },
];

const [defaultCulture] = SupportedCulture;

const deviceLanguage = (typeof navigator === 'undefined' ? undefined : navigator.language) || defaultCulture.code;

const sameText = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();
const languagePart = (code: string) => code.split('-')[0];

export function resolveDeviceCulture(tag: string | null = deviceLanguage): {
  culture: Culture;
  isSystemLanguageSupported: boolean;
} {
  const language = /^\w*/.exec(tag ?? '')?.[0].toLowerCase();
  const supported = SupportedCulture.find(({ code }) => languagePart(code) === language);
  const { code, name } = supported ?? defaultCulture;
  return { culture: { code, name }, isSystemLanguageSupported: !!supported };
}

export function toBackEndLanguageCode(code: string): string {
  if (code.length === 2) {
    return code;
  }
  if (sameText(code, 'zh-CHS')) {
    return 'zh-cn';
  }
  return SupportedCulture.find((culture) => sameText(culture.code, code))?.backEndCode ?? defaultCulture.backEndCode;
}

export function isReadFromRight(code: string): boolean {
  const backEndCode = toBackEndLanguageCode(code);
  return SupportedCulture.some((culture) => culture.IsRtl && sameText(culture.backEndCode, backEndCode));
}

export function filterSupportedLanguages<T extends { code: string }>(languages?: readonly T[] | null): T[] {
  return (languages ?? []).filter(
    ({ code }) => code && SupportedCulture.some(({ backEndCode }) => sameText(backEndCode, code)),
  );
}

export function isDeviceCultureSupportedBy(languages: readonly { code: string }[], tag?: string | null): boolean {
  const deviceCode = toBackEndLanguageCode(resolveDeviceCulture(tag).culture.code);
  return languages.some(({ code }) => sameText(code, deviceCode));
}

/** The culture whose built-in texts serve a language. */
export function toStaticCultureCode(code?: string | null): string {
  const wanted = code ?? '';
  const cultures = StaticTranslations.Cultures;
  const culture =
    cultures.find(({ Code }) => sameText(Code, wanted)) ??
    cultures.find(({ Code }) => languagePart(Code) === languagePart(wanted));
  return culture?.Code ?? defaultCulture.code;
}
