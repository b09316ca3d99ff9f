import { readdirSync, readFileSync } from 'node:fs';

type Text = { en: string; de: string };

const folder = new URL('../texts/', import.meta.url);
const texts: [string, Text][] = readdirSync(folder)
  .filter((name) => name.endsWith('.json'))
  .flatMap((name) => Object.entries(JSON.parse(readFileSync(new URL(name, folder), 'utf8')) as Record<string, Text>));

/** On the wire every key has one more segment in front than in the client. */
export function serverTexts(language: string): Record<string, string> {
  return Object.fromEntries(texts.map(([key, text]) => [`tlp.${key}`, language === 'de' ? text.de : text.en]));
}
