import type { ServerError } from '../web-api/server-exception';

/** What a page holds of a running operation. A handler that is registered late hears of nothing that is over. */
export interface AuthAppRequestHandle<T> {
  cancel: () => void;
  Cancel: () => void;
  then: (handler: (result: T) => void) => AuthAppRequestHandle<T>;
  catch: (handler: (error: ServerError) => void) => AuthAppRequestHandle<T>;
  /** Set by the caller. */
  OnComplete?: () => void;
}

/** The operation's own side of a handle. */
export class AuthAppRequest<T> implements AuthAppRequestHandle<T> {
  OnComplete?: () => void;
  readonly cancel = () => this.stop();
  readonly Cancel = this.cancel;
  /** What a cancel stops; the operation sets it with every request. */
  stop: () => void = () => undefined;

  private resultHandler?: (result: T) => void;
  private errorHandler?: (error: ServerError) => void;

  then(handler: (result: T) => void): this {
    this.resultHandler = handler;
    return this;
  }

  catch(handler: (error: ServerError) => void): this {
    this.errorHandler = handler;
    return this;
  }

  succeed(result: T): void {
    this.resultHandler?.(result);
  }

  fail(error: ServerError): void {
    this.errorHandler?.(error);
  }

  complete(): void {
    this.OnComplete?.();
  }
}
