/** Name of the cookie that brings the token and of the request header that returns it. */
export const csrfTokenName = 'TALVOR-CSRF2-TOKEN-PARTICIPANT2';

/** The token as "name=value" for a web view that keeps no cookies. */
let keptToken: string | undefined;

const isTokenEntry = (entry?: string): entry is string =>
  !!entry && entry.indexOf('=') > 0 && entry.trim().startsWith(csrfTokenName);

export function readCsrfToken(): string | undefined {
  const entry = [...cookieEntries(), keptToken].find(isTokenEntry);
  return entry?.slice(entry.indexOf('=') + 1).trim();
}

/** Takes a bare token or "name=value", as the server sends either. */
export function storeCsrfToken(token: string): void {
  const value = token.indexOf('=') > 0 ? token.slice(token.indexOf('=') + 1) : token;
  writeCookie(csrfTokenName, value);
  keepCsrfTokenWithoutCookies(value);
}

/** A cookie store takes one cookie at a time; the path makes it readable from every page of the app. */
export function writeCookie(name: string, value: string): void {
  document.cookie = `${name}=${value};path=/`;
}

export function keepCsrfTokenWithoutCookies(value: string): void {
  if (!cookieEntries().some(isTokenEntry)) {
    keptToken = `${csrfTokenName}=${value}`;
  }
}

/** Only web views that offer no cookie text at all need the token from the answer's header. */
export function lacksCookiesAndToken(): boolean {
  return !document.cookie && !keptToken;
}

function cookieEntries(): string[] {
  return (document.cookie ?? '').split(';');
}
