import { GetType } from '@app/base/types';
import { lacksCookiesAndToken, keepCsrfTokenWithoutCookies, csrfTokenName } from './csrf-token';
import { HttpStatusCode } from './http-status-code';
import { toJsonText } from './json-text';
import { IsCrossDomainRedirect } from './request-address';
import type { HeaderReader } from './server-exception';

/** Called once with the outcome of a request; for a redirect to another origin the status text is its address. */
export type TransportReport = (
  body: string | null | undefined,
  status: number | null | undefined,
  statusText: string | null | undefined,
  readHeader: HeaderReader | undefined,
  failed: boolean,
) => void;

export type Headers = Record<string, string>;

interface WebViewRequest {
  method: 'GET' | 'POST';
  address: string;
  body?: string;
  headers: Headers;
  timeout: number;
}

/** Sends over the web view's own request object, for which only status 200 is a success. */
export function sendOverWebView(call: WebViewRequest, report: TransportReport): () => void {
  const request = new XMLHttpRequest();
  const readHeader: HeaderReader = (name) => request.getResponseHeader(name);
  let reported = false;
  const reportOnce: TransportReport = (...outcome) => {
    if (!reported) {
      reported = true;
      report(...outcome);
    }
  };
  for (const failure of ['abort', 'timeout', 'error'] as const) {
    request.addEventListener(failure, () => reportOnce(failure, request.status, failure, readHeader, true));
  }
  request.addEventListener('load', () => {
    ApplyIosCookieWorkaround(request);
    if (IsCrossDomainRedirect(call.address, request)) {
      const status = call.method === 'GET' ? HttpStatusCode.SEE_OTHER : HttpStatusCode.PERMANENT_REDIRECT;
      reportOnce(request.responseText, status, request.responseURL, readHeader, false);
    } else {
      const { responseText, status, statusText } = request;
      reportOnce(responseText, status, statusText, readHeader, status !== 200);
    }
  });
  try {
    request.open(call.method, call.address, true);
    request.timeout = call.timeout;
    Object.entries(call.headers).forEach(([name, value]) => request.setRequestHeader(name, value));
    request.send(call.body);
  } catch (error) {
    if (call.method === 'POST') {
      throw error;
    }
    reportOnce('error', request.status, 'error', readHeader, true);
  }
  return () => {
    if (!reported) {
      request.abort();
    }
  };
}

let workaroundFailed = false;

/** Some iOS web views keep no cookies; there the token is taken from the answer's header. */
export function ApplyIosCookieWorkaround(request: Pick<XMLHttpRequest, 'getResponseHeader'>): void {
  if (workaroundFailed || !lacksCookiesAndToken()) {
    return;
  }
  try {
    const entry = (request.getResponseHeader('set-cookie') ?? '')
      .split(';')
      .find((part) => part.indexOf('=') > 0 && part.trim().startsWith(csrfTokenName));
    if (entry) {
      keepCsrfTokenWithoutCookies(entry.slice(entry.indexOf('=') + 1).trim());
    }
  } catch {
    workaroundFailed = true;
  }
}

export function toRequestBody(payload: unknown, headers: Headers): string | undefined {
  if (payload === undefined || payload === null) {
    return undefined;
  }
  const isForm = Object.entries(headers).some(
    ([name, value]) =>
      name.toLowerCase() === 'content-type' && value.toLowerCase() === 'application/x-www-form-urlencoded',
  );
  if (!isForm) {
    return toJsonText(payload);
  }
  return GetType(payload) === 'String'
    ? (payload as string)
    : Object.entries(payload)
        .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
        .join('&');
}
