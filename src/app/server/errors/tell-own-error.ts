import { ErrorCode } from '@app/base/enums';
import { ExceptionMessages } from '@app/base/messages';
import { createServerError, type ServerError } from '../web-api/server-exception';
import { ExceptionServerException } from './exception.actions';
import type { Dispatcher } from './handle-request-errors';

/**
 * Most failed calls have been told of already. Nobody has told of an answer that could not be read, of a refusal without
 * a reason, or of a refusal whose page, which would show the reason, is gone.
 */
export function tellOwnError(store: Dispatcher, error: unknown, isPageGone = false): void {
  const reasons = reasonsOfRefusal(error as Partial<ServerError> | null | undefined);
  if (error instanceof TypeError || error instanceof SyntaxError || (reasons && (isPageGone || !reasons.length))) {
    const Message = reasons?.join('<br>') || 'global.error.ApplicationError';
    store.dispatch(new ExceptionServerException([createServerError({ Message })]));
  }
}

/** Null for any other failure. */
function reasonsOfRefusal(error: Partial<ServerError> | null | undefined): string[] | null {
  if (error?.InnerException?.errorCode !== ErrorCode.INVALID_REQUEST) {
    return null;
  }
  const { field, nonField } = ExceptionMessages.ExtractMessages(error.InnerException as object);
  return [...nonField, ...field].map(({ text }) => text ?? '');
}
