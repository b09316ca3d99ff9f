import type { ConnectionAnswer, ConnectionFailure, ConnectionPlugin } from './connection.plugin';
import type { ServiceRequest } from './service-request';

/**
 * The connection of a browser run, on the page's own origin. A script can't see a redirect, so the server tells of one
 * in two headers of an ordinary answer.
 */
export class BrowserConnection implements ConnectionPlugin {
  async init(): Promise<void> {
    // The browser checks certificates itself.
  }

  async call(request: ServiceRequest): Promise<ConnectionAnswer> {
    const { response, data } = await send(request);
    const headers = Object.fromEntries(response.headers);
    const redirected = headers['x-connection-status'] === '302';
    if (redirected && headers['x-connection-location']) {
      headers['location'] = headers['x-connection-location'];
    }
    const statusCode = redirected ? 302 : response.status;
    if (response.ok || statusCode === 302) {
      return { statusCode, data, headers, statusText: response.statusText, cookies: {} };
    }
    throw { data, httpStatusCode: statusCode, message: response.statusText, headers } satisfies ConnectionFailure;
  }
}

async function send(request: ServiceRequest): Promise<{ response: Response; data: string }> {
  const timeout = new AbortController();
  const timer = setTimeout(() => timeout.abort(), request.timeout);
  try {
    const response = await fetch(request.url, {
      method: request.data === undefined ? 'GET' : 'POST',
      headers: request.headers,
      body: request.data,
      cache: request.cache ? 'default' : 'no-store',
      signal: timeout.signal,
    });
    return { response, data: await response.text() };
  } catch {
    const reason = timeout.signal.aborted ? 'timeout' : navigator.onLine ? 'error' : 'offline';
    throw { httpStatusCode: 0, message: reason } satisfies ConnectionFailure;
  } finally {
    clearTimeout(timer);
  }
}
