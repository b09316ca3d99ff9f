import { csrfTokenName, keepCsrfTokenWithoutCookies, writeCookie } from '../web-api/csrf-token';

/** An answer of the connection plugin; the plugin keeps its own cookies, so the web view is given a copy of them. */
export class ServiceResponse {
  constructor(
    readonly data: string | null | undefined,
    readonly headers: Record<string, string> | null | undefined,
    readonly statusCode: number | undefined,
    readonly statusText: string | undefined,
    readonly cookies: Record<string, string> | null | undefined,
  ) {
    Object.entries(cookies ?? {}).forEach(([name, value]) => writeCookie(name, value));
    const token = cookies?.[csrfTokenName];
    if (token) {
      keepCsrfTokenWithoutCookies(token);
    }
  }
}
