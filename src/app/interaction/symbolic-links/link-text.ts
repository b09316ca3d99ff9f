import { SymbolicLinkType, type TriggerLinkRequest } from './symbolic-links.actions';

const beginnings: [beginning: RegExp, kind: SymbolicLinkType][] = [
  [/^\/?services\//, SymbolicLinkType.DOCUMENT],
  [/^https?:\/\//, SymbolicLinkType.EXTERNAL],
  [/^mailto:/, SymbolicLinkType.EMAIL],
  [/^tel:/, SymbolicLinkType.PHONE],
];

/** The address wins over the kind that the text gives it. */
export function kindOfLink(url: string, givenKind?: SymbolicLinkType | null): SymbolicLinkType {
  const found = beginnings.find(([beginning]) => beginning.test(url));
  return found?.[1] ?? givenKind ?? SymbolicLinkType.INTERNAL;
}

/** Reads a link such as "flexForms?id=42&src=OVERVIEW"; one without values starts nothing. */
export function parseTriggerLink(url: string, startLoading = false): TriggerLinkRequest | null {
  const [type, ...rest] = url.split('?');
  const query = rest.join('?');
  const pairs = query.includes('=') ? [...new URLSearchParams(query)] : [];
  if (!pairs.length) {
    return null;
  }
  const args = Object.fromEntries(pairs.map(([name, value]) => [name, decodeAgain(value)]));
  const { id = null, src = null, exitTo = null } = args;
  return { type, id, source: src, exitTo, args, startLoading };
}

/** The server writes values with two layers of escapes; a plain percent sign has but one. */
function decodeAgain(value: string): string | null {
  let text = value;
  try {
    text = decodeURIComponent(value);
  } catch {
    // What is no escape stands for itself.
  }
  return text === 'null' ? null : text;
}

/** The arguments of an internal link, as they are written. */
export function parseLinkQuery(url: string): Record<string, string | undefined> | undefined {
  if (url.indexOf('?') < 1) {
    return undefined;
  }
  const pairs = url.split('?')[1].split('&');
  return Object.fromEntries(pairs.map((pair) => pair.split('=').slice(0, 2) as [string, string | undefined]));
}
