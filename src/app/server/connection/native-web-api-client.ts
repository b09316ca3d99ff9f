/*
 * Carries GET and POST calls over the connection plugin and hands their outcome to the base class
 * through a `report` callback. `GetData` and `PostData` build a request, `call` initialises the
 * plugin first if the shared pinning mode asks for it, `send` turns the plugin's callbacks into a
 * promise, and `reportOutcome` translates the result. The mode is static, so one successful
 * initialisation serves all instances until someone sets it back to VERIFY or SKIP.
 */
import { BuildConfig } from '@app/base/settings/build-config';
import type { LogService } from '../logging/log.service';
import { HttpStatusCode } from '../web-api/http-status-code';
import { toJsonText } from '../web-api/json-text';
import { defaultTimeout, WebApiClient } from '../web-api/web-api-client';
import type { Headers, TransportReport } from '../web-api/web-view-transport';
import { Connection, type ConnectionFailure } from './connection.plugin';
import { ServiceCallResult } from './service-call-result';
import { ServiceRequest } from './service-request';
import { ServiceResponse } from './service-response';

/**
 * Tells whether the plugin still has to be initialised; `call` moves either of the first two modes
 * to VERIFIED once that has worked.
 */
export enum CertificatePinningMode {
  /** The next call first initialises the plugin for its origin. */
  VERIFY = 'VERIFY',
  /** The same, and the plugin does not follow redirects. */
  SKIP = 'SKIP',
  /**
   * Calls go straight to the plugin.
   */
  VERIFIED = 'VERIFIED',
}

/**
 * The headers that may appear in the log. Keys must be in upper case, as they are compared with
 * the upper-cased header name.
 */
export enum LoggedResponseHeader {
  TLP_DATACENTER = 'TLP_DATACENTER',
  TLP_HOSTING = 'TLP_HOSTING',
  LOCATION = 'LOCATION',
}

type HeaderMap = Record<string, string> | null | undefined;

/** The client of every service call: it sends through the app's connection plugin instead of the web view. */
export class NativeWebApiClient extends WebApiClient {
  /**
   * Stays unchanged when an initialisation fails, so the next call tries again.
   */
  static certificatePinningMode = CertificatePinningMode.VERIFY;

  constructor(
    private readonly log?: LogService,
    private readonly throwOnCrossDomainRedirect = false,
    requestTimeout = defaultTimeout,
  ) {
    super(requestTimeout, true, throwOnCrossDomainRedirect);
  }

  /**
   * Ignores case and outer blanks in the wanted name: ' location ' finds 'Location'. The first
   * match wins; a blank name or missing headers give undefined.
   */
  static readHeaderValue(headers: HeaderMap, name: string): string | undefined {
    const wanted = name?.trim().toLowerCase();
    return wanted ? Object.entries(headers ?? {}).find(([header]) => header.toLowerCase() === wanted)?.[1] : undefined;
  }

  init(origin: string): Promise<void> {
    this.log?.Debug('Init call baseurl: ', origin);
    const skipRedirection = NativeWebApiClient.certificatePinningMode === CertificatePinningMode.SKIP;
    return new Promise((resolve, reject) =>
      Connection.init(resolve, reject, { url: origin, mode: BuildConfig.connectionMode, skipRedirection }),
    );
  }

  /**
   * Without VERIFIED, the request waits for `init` and is sent only if that succeeds. The
   * callbacks may use `pending` because they run in a later microtask, after it has been assigned.
   */
  call(request: ServiceRequest): ServiceCallResult {
    if (NativeWebApiClient.certificatePinningMode === CertificatePinningMode.VERIFIED) {
      return this.send(request);
    }
    const pending: ServiceCallResult = new ServiceCallResult(
      this.init(originOf(request.url)).then(
        () => {
          NativeWebApiClient.certificatePinningMode = CertificatePinningMode.VERIFIED;
          const sent = this.send(request);
          pending.cancel = sent.cancel;
          return sent.result;
        },
        (failure: ConnectionFailure) => {
          this.log?.Error('Init call error message: ', failure.message);
          this.log?.Error('Init call error data: ', failure.data);
          // Thrown again so that the caller gets the plugin's record with its status; swallowing
          // it would turn the refusal into a success without a response.
          throw failure;
        },
      ),
    );
    return pending;
  }

  /**
   * The request has no data, which makes it a GET. A blank or relative address throws right here,
   * before anything is reported.
   */
  override GetData(address: string, cache: boolean, headers: Headers, timeout: number, report: TransportReport) {
    const request = new ServiceRequest(address, undefined, headers, cache, timeout);
    return this.reportOutcome(request, HttpStatusCode.SEE_OTHER, report);
  }

  /**
   * A string is sent as it stands, so ready-made JSON is not encoded twice; null is treated like a
   * missing payload.
   */
  override PostData(address: string, payload: unknown, headers: Headers, timeout: number, report: TransportReport) {
    const body = typeof payload === 'string' ? payload : toJsonText(payload ?? undefined);
    const request = new ServiceRequest(address, body, headers, false, timeout);
    return this.reportOutcome(request, HttpStatusCode.PERMANENT_REDIRECT, report);
  }

  /**
   * Knows just these two spellings; `BrowserConnection` supplies the lower-case one.
   */
  getRedirectionLocationFromHeader(headers: HeaderMap): string | undefined {
    return headers?.['Location'] ?? headers?.['location'];
  }

  /**
   * Names outside `LoggedResponseHeader` are dropped: 'Location' is logged, 'Set-Cookie' is not.
   */
  logHTTPResponseHeaders(headers: HeaderMap): void {
    if (headers) {
      const logged = Object.entries(headers).filter(([name]) => name.toUpperCase() in LoggedResponseHeader);
      this.log?.Debug(
        'HTTP response headers:',
        logged.map(([name, value]) => ({ [name]: value })),
      );
    } else {
      this.log?.Error('No headers were present in the HTTP response');
    }
  }

  private send(request: ServiceRequest): ServiceCallResult {
    this.log?.Debug('Service call url: ', request.url);
    if (request.data) {
      this.log?.Debug('Service call payload: ', request.data);
    }
    // Filled while the promise is being constructed, since an executor runs synchronously, so it
    // is there when the result is built below.
    let cancel: (() => void) | undefined;
    const result = new Promise<ServiceResponse>((resolve, reject) => {
      cancel = Connection.call(
        ({ data, headers, statusCode, httpStatusCode, statusText, cookies }) => {
          this.logHTTPResponseHeaders(headers);
          // Plugins may name the status either way. Creating the response also copies its cookies
          // to the web view, so this must happen before the caller goes on.
          resolve(new ServiceResponse(data, headers, statusCode ?? httpStatusCode, statusText, cookies));
        },
        (failure) => {
          this.log?.Error('Service call error message: ', failure.message);
          this.log?.Error('Service call error data: ', failure.data);
          this.logHTTPResponseHeaders(failure.headers);
          reject(failure);
        },
        request,
      );
    });
    return new ServiceCallResult(result, cancel);
  }

  /**
   * The last argument of `report` tells whether the call failed. With
   * `throwOnCrossDomainRedirect`, a 302 that names a location is reported without data, under
   * `redirectStatus` and with the location in place of the status text; otherwise it passes like
   * an ordinary answer.
   */
  private reportOutcome(request: ServiceRequest, redirectStatus: HttpStatusCode, report: TransportReport): () => void {
    const readerOf = (headers: HeaderMap) => (name: string) => NativeWebApiClient.readHeaderValue(headers, name);
    const { result, cancel } = this.call(request);
    // The failure handler covers only a rejected call. An error thrown while an outcome is being
    // reported falls through to the `catch`, which reports it without a status.
    result
      .then(
        ({ data, headers, statusCode, statusText }) => {
          const location = this.getRedirectionLocationFromHeader(headers);
          if (statusCode === HttpStatusCode.FOUND && location && this.throwOnCrossDomainRedirect) {
            report(undefined, redirectStatus, location, readerOf(headers), false);
          } else {
            report(data, statusCode, statusText, readerOf(headers), false);
          }
        },
        ({ data, httpStatusCode, message, headers }: ConnectionFailure) =>
          report(data, httpStatusCode, message, readerOf(headers), true),
      )
      .catch((error: Error) => report(undefined, undefined, error.message, undefined, true));
    return cancel;
  }
}

/** The scheme and host: all before the first slash that follows them. */
function originOf(address: string): string {
  const end = address.indexOf('/', 8);
  return end < 0 ? address : address.slice(0, end);
}
