import type { Params } from '@angular/router';

/** What a page is opened with: texts, numbers, flags and whole objects. */
export type LinkArguments = Record<string, unknown>;

/** An address holds nothing but texts, so whatever else there is travels as JSON behind this sign. */
const jsonSign = '!';

/** Fields without a value are left out; null is a value. */
export function writeLinkArguments(values: LinkArguments): Params {
  return Object.fromEntries(
    Object.entries(values)
      .filter(([, value]) => value !== undefined)
      .map(([name, value]) => {
        const isPlain = typeof value === 'string' && !value.startsWith(jsonSign);
        return [name, isPlain ? value : jsonSign + JSON.stringify(value)];
      }),
  );
}

/** Gives what `writeLinkArguments` was given. A value that somebody spoilt by hand stays a text. */
export function readLinkArguments(params: Params): LinkArguments {
  return Object.fromEntries(Object.entries(params).map(([name, value]) => [name, read(value)]));
}

function read(value: unknown): unknown {
  if (typeof value !== 'string' || !value.startsWith(jsonSign)) {
    return value;
  }
  try {
    return JSON.parse(value.slice(jsonSign.length));
  } catch {
    return value;
  }
}
