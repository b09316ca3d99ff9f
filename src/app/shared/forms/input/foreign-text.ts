/** Marks for the direction of a text, for breaking a line and the like, but not the joiners that some scripts need. */
const INVISIBLE = /[\u00ad\u061c\u200b\u200e\u200f\u202a-\u202e\u2060\u2066-\u2069\ufeff]/g;

/** An account number, a code of a bank and the like, in groups. */
const GROUPED_CODE = /^[\p{Lu}\d]+(?:[ .-]+[\p{Lu}\d]+)+$/u;

/**
 * A copied text as it is seen: nobody could tell why a number with a mark in it is refused. Where a code does not fit in, it
 * loses what separates its groups rather than its end.
 */
export function tidyText(text: string, maxLength = Infinity): string {
  const seen = text
    .replace(INVISIBLE, '')
    .replace(/\r\n|\s/g, ' ')
    .trim();
  const code = GROUPED_CODE.test(seen) ? seen.replace(/[ .-]+/g, '') : seen;
  return seen.length > maxLength && code.length <= maxLength ? code : seen;
}

/** Leaves no half of a character at the end. */
export function cutText(text: string, maxLength = Infinity): string {
  return text.slice(0, maxLength).replace(/[\ud800-\udbff]$/, '');
}
