/*
 * Checks a request against the protocol and returns its mistakes as sentences; an empty list means
 * none was found. Headers, address tags and body are checked independently, so one request can
 * report several mistakes at once. The body is walked recursively, with a path such as
 * "body.entries[0].date" carried along to name the spot.
 */
import type { IncomingHttpHeaders } from 'node:http';

export interface Expectations {
  /** Type tags the posted object may carry. */
  types: string[];
  /** Members that hold a date as plain text instead of a date of the protocol. */
  dateTexts: string[];
  /**
   * Null skips the check of the token header.
   */
  csrfToken: string | null;
}

export const csrfHeader = 'talvor-csrf2-token-participant2';

const looksLikeDate = /^\d{4,}-\d\d-\d\dT\d\d:\d\d/;
/**
 * A text ending in "T09:30:00.000+02:00" passes, while "T07:30:00.000Z" looks like a date but
 * lacks the numeric offset and is reported.
 */
const localDateWithOffset = /^\d{4,}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}[+-]\d\d:\d\d$/;
const shortTypesOfTheProtocol = ['id'];

/** Lists what a request gets wrong in the protocol, so that a mistake of the client shows at once. */
export function findMistakes(
  headers: IncomingHttpHeaders,
  query: URLSearchParams,
  body: unknown,
  expected: Expectations,
): string[] {
  return [...headerMistakes(headers, expected.csrfToken), ...tagMistakes(query), ...bodyMistakes(body, expected)];
}

function headerMistakes(headers: IncomingHttpHeaders, csrfToken: string | null): string[] {
  const mistakes: string[] = [];
  // A missing header turns into the text "undefined" and fails here too; "-120" passes, "1.5" does
  // not.
  if (!/^-?\d+$/.test(String(headers['utc-timezone-offset']))) {
    mistakes.push('The header UTC-timezone-offset must hold whole minutes.');
  }
  if (headers['charset'] !== 'utf-8') {
    mistakes.push('The header charset must be utf-8.');
  }
  // Only case is forgiven: a space after the semicolon counts as a mistake.
  if (headers['content-type']?.toLowerCase() !== 'application/json;charset=utf-8') {
    mistakes.push('The header Content-Type must be application/json;charset=UTF-8.');
  }
  if (headers['talvor_service_base_url'] === undefined) {
    mistakes.push('The header TALVOR_SERVICE_BASE_URL is missing.');
  }
  if (csrfToken !== null && headers[csrfHeader] !== csrfToken) {
    mistakes.push(`The header ${csrfHeader.toUpperCase()} must hold the token of the boot answer.`);
  }
  return mistakes;
}

function tagMistakes(query: URLSearchParams): string[] {
  return ['_cId', '_rId']
    .filter((tag) => !/^\d+$/.test(query.get(tag) ?? ''))
    .map((tag) => `The address lacks its tag ${tag}.`);
}

function bodyMistakes(body: unknown, expected: Expectations): string[] {
  // Without a body, or with text that could not be parsed as JSON, there are no tags to check.
  if (body === undefined || typeof body === 'string') {
    return [];
  }
  const mistakes: string[] = [];
  const rootType = (body as { $type?: unknown } | null)?.$type;
  if (typeof rootType === 'string' && !expected.types.includes(rootType)) {
    mistakes.push(`The body is a "${rootType}" instead of a "${expected.types.join('" or "')}".`);
  }
  examine(body, 'body', expected.dateTexts, mistakes);
  return mistakes;
}

function examine(value: unknown, path: string, dateTexts: string[], mistakes: string[]): void {
  if (typeof value === 'string') {
    // The last part of the path is the member's name. A text directly in an array ends in its
    // index, as in "days[0]", so listing "days" does not exempt it.
    const isPlainText = dateTexts.includes(path.slice(path.lastIndexOf('.') + 1));
    if (looksLikeDate.test(value) && !localDateWithOffset.test(value) && !isPlainText) {
      mistakes.push(`${path} must be local time with its offset, not ${value}.`);
    }
  } else if (Array.isArray(value)) {
    value.forEach((element, index) => examine(element, `${path}[${index}]`, dateTexts, mistakes));
  } else if (typeof value === 'object' && value !== null) {
    const type = (value as { $type?: unknown }).$type;
    // Nested objects need a tag as well, but only the root's is compared with the expected types.
    // Tags under four letters are reported, except "id".
    if (type === undefined) {
      mistakes.push(`${path} carries no "$type".`);
    } else if (typeof type === 'string' && type.length < 4 && !shortTypesOfTheProtocol.includes(type)) {
      mistakes.push(`${path} is tagged "${type}", which looks like the shortened name of a class.`);
    }
    for (const [name, member] of Object.entries(value)) {
      if (name !== '$type') {
        examine(member, `${path}.${name}`, dateTexts, mistakes);
      }
    }
  }
}
