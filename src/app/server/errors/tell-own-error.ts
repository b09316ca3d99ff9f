import { ErrorCode } from '@app/base/enums';
import { ExceptionMessages } from '@app/base/messages';
import { createServerError, type ServerError } from '../web-api/server-exception';
import { ExceptionServerException } from './exception.actions';
import type { Dispatcher } from './handle-request-errors';

/**
 * Most failed calls have been told of already. Nobody has told of an answer that could not be read, or of a refusal
 * without a reason.
 */
export function tellOwnError(store: Dispatcher, error: unknown): void {
  if (error instanceof TypeError || error instanceof SyntaxError || isRefusedWithoutReason(error as ServerError)) {
    store.dispatch(new ExceptionServerException([createServerError({ Message: 'global.error.ApplicationError' })]));
  }
}

function isRefusedWithoutReason(error: Partial<ServerError> | null | undefined): boolean {
  if (error?.InnerException?.errorCode !== ErrorCode.INVALID_REQUEST) {
    return false;
  }
  const { field, nonField } = ExceptionMessages.ExtractMessages(error.InnerException as object);
  return !field.length && !nonField.length;
}
