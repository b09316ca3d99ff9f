import { CrossDomainRedirectException } from './cross-domain-redirect-exception';
import { csrfTokenName, readCsrfToken } from './csrf-token';
import { HttpStatusCode } from './http-status-code';
import { InjectType } from './inject-type';
import { looksLikePageOrSentence, parseAnswer } from './parse-answer';
import { GetBaseUrl, TagUrl } from './request-address';
import { ServerException, type HeaderReader, type ServerError } from './server-exception';
import { sendOverWebView, toRequestBody, type Headers, type TransportReport } from './web-view-transport';

export const defaultTimeout = 59000;
/** For what a login asks besides and can do without. */
export const lookupTimeout = 9000;

/** Receives exactly one of answer and error; the answer may be none. */
export type ClientCallback = (answer: unknown, error?: ServerError, readHeader?: HeaderReader) => void;

export interface ClientCall {
  Cancel: () => void;
  OnComplete: () => void;
}

type Canceller = (() => void) | undefined;

/** All that every server request has in common; `GetData` and `PostData` carry it over the web view's own transport. */
export class WebApiClient {
  constructor(
    protected readonly timeout: number = defaultTimeout,
    protected readonly injectTypes = true,
    protected readonly throwExceptionOnCrossDomainRedirect = false,
  ) {}

  getHeaders(address: string): Headers {
    const token = readCsrfToken();
    return {
      'UTC-timezone-offset': new Date().getTimezoneOffset().toString(),
      charset: 'utf-8',
      'Content-Type': 'application/json;charset=UTF-8',
      TALVOR_SERVICE_BASE_URL: GetBaseUrl(address),
      ...(token ? { [csrfTokenName]: token } : {}),
    };
  }

  Get(address: string, callback?: ClientCallback, cache = false): ClientCall {
    const headers = this.getHeaders(address);
    return this.start(
      (report) => this.GetData(TagUrl(address, cache), cache, headers, this.timeout, report),
      callback && this.deliverTo(callback, address, false),
    );
  }

  Post(address: string, payload: unknown, callback?: ClientCallback): ClientCall {
    const tagged = this.injectTypes ? this.tagged(payload) : payload;
    const headers = this.getHeaders(address);
    return this.start(
      (report) => this.PostData(TagUrl(address), tagged, headers, this.timeout, report),
      callback && this.deliverTo(callback, address, true),
    );
  }

  PostContent(
    address: string,
    data: unknown,
    contentType = 'application/x-www-form-urlencoded',
    callback?: ClientCallback,
  ): ClientCall {
    const headers = { ...this.getHeaders(address), 'Content-Type': contentType };
    return this.start(
      (report) => this.PostData(TagUrl(address), data, headers, this.timeout, report),
      callback &&
        ((body, status, statusText, readHeader, failed) => {
          if (failed) {
            callback(undefined, new ServerException(body, status, statusText, readHeader), readHeader);
          } else {
            const parsed = parseAnswer(body);
            callback('text' in parsed ? parsed.text : parsed.answer);
          }
        }),
    );
  }

  GetData(address: string, _cache: boolean, headers: Headers, timeout: number, report: TransportReport): Canceller {
    return sendOverWebView({ method: 'GET', address, headers, timeout }, report);
  }

  PostData(address: string, payload: unknown, headers: Headers, timeout: number, report: TransportReport): Canceller {
    let body: string | undefined;
    try {
      body = toRequestBody(payload, headers);
    } catch (error) {
      console.error(error);
      setTimeout(() => report(`${(error as Error).message}\n${error}`, 0, '', undefined, true));
      return undefined;
    }
    return sendOverWebView({ method: 'POST', address, body, headers, timeout }, report);
  }

  private tagged(payload: unknown): unknown {
    try {
      return InjectType(payload);
    } catch {
      return payload;
    }
  }

  private start(send: (report: TransportReport) => Canceller, deliver?: TransportReport): ClientCall {
    const nothing = () => undefined;
    const call: ClientCall = { Cancel: nothing, OnComplete: nothing };
    let finished = false;
    const cancel = send((...outcome) => {
      finished = true;
      call.Cancel = nothing;
      try {
        deliver?.(...outcome);
      } finally {
        call.OnComplete();
      }
    });
    if (cancel && !finished) {
      call.Cancel = cancel;
    }
    return call;
  }

  private deliverTo(callback: ClientCallback, address: string, isPost: boolean): TransportReport {
    return (body, status, statusText, readHeader, failed) => {
      const fail = (error: ServerError) => callback(undefined, error, readHeader);
      if (failed) {
        return fail(new ServerException(body, status, statusText, readHeader));
      }
      if (this.throwExceptionOnCrossDomainRedirect && isRedirect(status)) {
        return fail(new CrossDomainRedirectException(address, statusText ?? '', isPost));
      }
      const parsed = parseAnswer(body);
      if (!('text' in parsed)) {
        return callback(parsed.answer, undefined, readHeader);
      }
      if (looksLikePageOrSentence(parsed.text)) {
        const status = HttpStatusCode.UNSUPPORTED_MEDIA_TYPE;
        return fail(new ServerException(parsed.text, status, 'Could not deserialise response.'));
      }
      callback(parsed.text, undefined, readHeader);
    };
  }
}

function isRedirect(status?: number | null): boolean {
  return status === HttpStatusCode.SEE_OTHER || status === HttpStatusCode.PERMANENT_REDIRECT;
}
