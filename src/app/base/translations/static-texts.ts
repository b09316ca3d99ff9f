import { tableOf } from '../types';
import englishTexts from '../../../assets/i18n/en-GB.json' with { type: 'json' };

export type StaticTexts = Readonly<Record<string, string>>;

interface TextFile {
  default: StaticTexts;
}

const english = 'en-GB';

/**
 * One file a culture, each fetched on its own but for the English texts: they stand in for all others, so every start
 * has them. The order is that of the culture list. Without the import attribute the bundler would export each text by
 * name as well and make the files half as large again.
 */
const files: Record<string, () => Promise<TextFile>> = tableOf({
  [english]: () => Promise.resolve({ default: englishTexts }),
  'de-CH': () => import('../../../assets/i18n/de-CH.json', { with: { type: 'json' } }),
  'es-ES': () => import('../../../assets/i18n/es-ES.json', { with: { type: 'json' } }),
  'pt-BR': () => import('../../../assets/i18n/pt-BR.json', { with: { type: 'json' } }),
  'fr-FR': () => import('../../../assets/i18n/fr-FR.json', { with: { type: 'json' } }),
  'nl-NL': () => import('../../../assets/i18n/nl-NL.json', { with: { type: 'json' } }),
  'it-IT': () => import('../../../assets/i18n/it-IT.json', { with: { type: 'json' } }),
  'zh-CHS': () => import('../../../assets/i18n/zh-CHS.json', { with: { type: 'json' } }),
});

const loaded = new Map<string, StaticTexts>([[english, englishTexts]]);
const loading = new Map<string, Promise<void>>();

export const culturesWithTexts: readonly string[] = Object.keys(files);

export function textsOf(culture: string): StaticTexts | undefined {
  return loaded.get(culture);
}

/**
 * Fetches the texts of a language. Wait for it before the first page. A file that cannot be fetched leaves its texts to
 * the English ones and is asked for again by the next call.
 */
export async function loadStaticTranslations(culture?: string | null): Promise<void> {
  const language = languageOf(culture);
  const own = culturesWithTexts.find((code) => languageOf(code) === language) ?? english;
  await load(own);
}

/** Fetches the texts of every other language, so that a change of language finds them. */
export async function loadRemainingStaticTranslations(): Promise<void> {
  await Promise.all(culturesWithTexts.map(load));
}

export function languageOf(culture: string | null | undefined): string {
  return (culture ?? '').split('-')[0].toLowerCase();
}

function load(culture: string): Promise<void> {
  let running = loading.get(culture);
  if (!running) {
    running = files[culture]().then(
      (file) => void loaded.set(culture, file.default),
      () => void loading.delete(culture),
    );
    loading.set(culture, running);
  }
  return running;
}
