import { Replace } from './replace';

type MaybeText = string | null | undefined;

export function IsNullOrWhiteSpace(text: MaybeText): text is null | undefined | '' {
  return !text?.trim();
}

/** An empty suffix ends no text. */
export function EndsWith(text: MaybeText, suffix: MaybeText): boolean {
  return !!text && !!suffix && text.endsWith(suffix);
}

/** Fills "{0}", "{1}" and so on with the arguments, given one by one or as a list; a missing argument leaves nothing. */
export function Format(text: string, ...values: unknown[]): string;
export function Format(text: MaybeText, ...values: unknown[]): string | null;
export function Format(text: MaybeText, ...values: unknown[]): string | null {
  if (text === null || text === undefined) {
    return null;
  }
  const [first] = values;
  if (values.length === 1 && (first === null || first === undefined)) {
    return text;
  }
  const fillers = values.length === 1 && Array.isArray(first) ? first : values;
  return fillers.reduce<string>((filled, value, index) => Replace(filled, `{${index}}`, String(value ?? '')), text);
}

/** The character of a written code such as "U+00E9" or "u00e9", or a text with its "\\u00e9" escapes replaced. */
export function FromUnicode(text: string): string {
  const marker = ['U+', '/u'].find((mark) => text.includes(mark));
  if (marker) {
    return characterOf(text.replaceAll(marker, ''));
  }
  if (text.startsWith('u')) {
    return characterOf(text.slice(1));
  }
  return text.replace(/\\u([0-9a-f]{4})/gi, (_, code: string) => characterOf(code));
}

function characterOf(code: string): string {
  return String.fromCharCode(Number(`0x${code}`));
}

/** The code point at a position in hexadecimal. */
export function ToUnicodeAt(text: string, position = 0): string | null {
  return text.codePointAt(position)?.toString(16) ?? null;
}
