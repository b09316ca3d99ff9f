/** Beyond the removals that a text of its length can need. */
const FURTHER_REPLACEMENTS = 10_000;

/** Replaces a text wherever it stands, also where an earlier replacement has made it anew. */
export function Replace(text: string, search: string | null | undefined, replacement: string): string;
export function Replace(
  text: string | null | undefined,
  search: string | null | undefined,
  replacement: string,
): string | null;
export function Replace(
  text: string | null | undefined,
  search: string | null | undefined,
  replacement: string,
): string | null {
  if (text === null || text === undefined) {
    return null;
  }
  if (!search || search === replacement) {
    return text;
  }
  if (replacement.includes(search)) {
    return text.split(search).join(replacement);
  }

  let result = text;
  let position = result.indexOf(search);
  // Some pairs, "ab" by "bbaa" for one, make their search text for ever.
  for (let left = text.length + FURTHER_REPLACEMENTS; position >= 0 && left > 0; left--) {
    result = result.slice(0, position) + replacement + result.slice(position + search.length);
    position = result.indexOf(search, Math.max(0, position - search.length + 1));
  }
  return result;
}
