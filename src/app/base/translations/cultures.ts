import { tableOf } from '../types';

export interface TextCulture {
  Code: string;
  Name: string;
  IsRtl: boolean;
}

const culture = (Code: string, Name: string, IsRtl = false): TextCulture => ({ Code, Name, IsRtl });

/** Other names under which devices and servers know a culture. */
export const cultureAliases: Readonly<Record<string, string>> = tableOf({
  'Lt-sr-SP': 'sr',
  'zh-cn': 'zh-CHS',
  'zh-tw': 'zh-CHT',
  iw: 'he-IL',
});

/** Every culture the texts may be asked in; the first is the last resort of every look-up. */
export const Cultures: readonly TextCulture[] = [
  culture('en-GB', 'English (United Kingdom)'),
  culture('en-US', 'English (United States)'),
  culture('de-CH', 'Deutsch (Schweiz)'),
  culture('de-DE', 'Deutsch (Deutschland)'),
  culture('es-ES', 'español (España)'),
  culture('pt-BR', 'português (Brasil)'),
  culture('fr-FR', 'français (France)'),
  culture('fr-CA', 'français (Canada)'),
  culture('nl-NL', 'Nederlands (Nederland)'),
  culture('it-IT', 'italiano (Italia)'),
  culture('tr-TR', 'Türkçe (Türkiye)'),
  culture('el-GR', 'Ελληνικά (Ελλάδα)'),
  culture('da-DK', 'dansk (Danmark)'),
  culture('sv-SE', 'svenska (Sverige)'),
  culture('pl-PL', 'polski (Polska)'),
  culture('cs-CZ', 'čeština (Česko)'),
  culture('hu-HU', 'magyar (Magyarország)'),
  culture('hr-HR', 'hrvatski (Hrvatska)'),
  culture('sr-Latn', 'srpski'),
  culture('ro-RO', 'română (România)'),
  culture('ru-RU', 'русский (Россия)'),
  culture('he-IL', 'עברית (ישראל)', true),
  culture('ar-SA', 'العربية (المملكة العربية السعودية)', true),
  culture('hi-IN', 'हिन्दी (भारत)'),
  culture('id-ID', 'Indonesia (Indonesia)'),
  culture('ja-JP', '日本語 (日本)'),
  culture('ko-KR', '한국어(대한민국)'),
  culture('zh-CHS', '中文(简体)'),
  culture('zh-CHT', '中文(繁體)'),
];
