import { createServerError } from '../web-api/server-exception';
import { ExceptionServerException } from './exception.actions';
import type { Dispatcher } from './handle-request-errors';

/** A failed call has been told of already; an answer that could not be read ends in an error that nobody has. */
export function tellOwnError(store: Dispatcher, error: unknown): void {
  if (error instanceof TypeError || error instanceof SyntaxError) {
    store.dispatch(new ExceptionServerException([createServerError({ Message: 'global.error.ApplicationError' })]));
  }
}
