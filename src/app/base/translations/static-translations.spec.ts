import { TranslationParser } from './translation-parser';
import { loadRemainingStaticTranslations, loadStaticTranslations, StaticTexts, textsOf } from './static-texts';
import { StaticTranslations } from './static-translations';

const { GetTranslation } = StaticTranslations;
const close = 'global.button.Close';

describe('before all files have arrived', () => {
  it('has the awaited language and English, which stands in for the others', async () => {
    await loadStaticTranslations('de');
    expect(['de-CH', 'en-GB', 'fr-FR'].map((code) => GetTranslation(close, code))).toEqual([
      'Schliessen',
      'Close',
      'Close',
    ]);
  });
});

describe('the built-in texts', () => {
  beforeAll(loadRemainingStaticTranslations);

  it.each([
    ['EN-gb', 'Close'],
    ['de-DE', 'Schliessen'],
    ['fr-CA', 'Fermer'],
    ['pt-PT', 'Fechar'],
    ['zh-cn', '关闭'],
    ['zh-tw', '关闭'],
    ['ZH-CN', '关闭'],
    ['zh-HK', '关闭'],
    ['he-IL', 'Close'],
    ['Lt-sr-SP', 'Close'],
    ['xx', 'Close'],
    ['', 'Close'],
    [null, 'Close'],
  ])('are found for %s', (culture, text) => {
    expect(GetTranslation(close, culture)).toBe(text);
  });

  it('tell unknown keys from topics without a text', () => {
    expect([GetTranslation('a.b.c', 'de-CH'), GetTranslation('constructor', 'de-CH')]).toEqual([null, null]);
    const silent = StaticTranslations.Keys.filter((key) => GetTranslation(key, 'en-GB') === undefined);
    expect([StaticTranslations.Keys.length, silent.length]).toEqual([472, 37]);
    expect(GetTranslation(silent[0], 'fr-FR')).toBeUndefined();
  });

  it.each(['de-CH', 'es-ES', 'pt-BR', 'fr-FR', 'nl-NL', 'it-IT', 'zh-CHS'])(
    'say in %s what the English ones say: same keys, placeholders, elements and links',
    (culture) => {
      const english = textsOf('en-GB') as StaticTexts;
      const texts = textsOf(culture) as StaticTexts;
      expect(Object.keys(english)).toHaveLength(435);
      expect(Object.keys(texts).sort()).toEqual(Object.keys(english).sort());
      const skeletons = (all: StaticTexts) =>
        Object.fromEntries(Object.keys(english).map((key) => [key, skeletonOf(all[key])]));
      expect(skeletons(texts)).toEqual(skeletons(english));
      expect(Object.keys(texts).filter((key) => !texts[key].trim())).toEqual([]);
    },
  );
});

/** What a translation may not change: placeholders, elements and the links' targets, but for translated web pages. */
function skeletonOf(text: string): string[] {
  return [
    ...(text.match(/\{[0-9]+\}/g) ?? []),
    ...(text.match(/<\/?[a-z0-9]+/g) ?? []),
    ...Array.from(text.matchAll(/navigateto="([^"]*)"/g), ([, target]) => (/^https?:/.test(target) ? 'web' : target)),
    ...(text.match(/navigationtype="[^"]*"/g) ?? []),
  ].sort();
}

describe('TranslationParser', () => {
  const parser = new TranslationParser();

  it.each<[text: string, args: unknown, shown: string]>([
    ['Log in to account {0}', ['U1'], 'Log in to account U1'],
    ['Log in to account {0}', undefined, 'Log in to account {0}'],
    ['{0} and {1}', [null, { $type: 'Quantity', amount: 5 }], '{0} and 5'],
    ['{{name}} {0}', ['$&'], '{{name}} $&'],
    ['Label <info>why', undefined, 'Label'],
    ['Label <info>why<help>more', undefined, 'Label <info>why'],
  ])('shows %s', (text, args, shown) => {
    expect(parser.interpolate(text, { args })).toBe(shown);
    expect(parser.interpolate(() => text, { args })).toBe(shown);
  });
});
