import { HttpStatusCode } from './http-status-code';
import type { ServerError } from './server-exception';

/** The failure of a call that the server redirected to another origin, for callers that must not follow it. */
export class CrossDomainRedirectException implements ServerError {
  readonly $type = 'CrossDomainRedirectException';
  readonly StatusCode: number;
  readonly Message = 'Cross-domain redirect';
  readonly message = this.Message;
  readonly InnerException = undefined;
  readonly IsNetwork = true;
  readonly IsAbort = false;
  readonly IsTimeout = false;
  readonly IsBadFormat = false;
  readonly IsAuthentication = false;
  IsBackground = false;

  constructor(
    readonly originalUrl: string,
    readonly redirectedUrl: string,
    readonly isPost: boolean,
  ) {
    this.StatusCode = isPost ? HttpStatusCode.PERMANENT_REDIRECT : HttpStatusCode.SEE_OTHER;
  }

  get OriginalUrl(): string {
    return this.originalUrl;
  }

  get RedirectedUrl(): string {
    return this.redirectedUrl;
  }

  ToString(): string {
    return this.Message;
  }
}
