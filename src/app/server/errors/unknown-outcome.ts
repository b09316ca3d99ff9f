import { catchError, pipe, tap, throwError, type MonoTypeOperatorFunction } from 'rxjs';
import { createServerError, type ServerError } from '../web-api/server-exception';

/** The failure of a change that may have been made all the same. */
export interface UnknownOutcome extends ServerError {
  readonly leavesOutcomeOpen: true;
  /** What the server said itself, if anything. */
  readonly reason?: string;
}

export const UNKNOWN_OUTCOME_TEXT = 'global.error.Timeout';

/**
 * Only an answer of the server that says no means that nothing was done. A lost answer, a server that failed underway or a
 * page in place of an answer leave it open.
 */
function isOutcomeUnknown(error: Partial<ServerError> | null | undefined): boolean {
  if (!error || isSilentFailure(error)) {
    return false;
  }
  const { StatusCode = 0, IsTimeout, IsBadFormat, IsAuthentication, InnerException } = error;
  const isRefusedStatus = StatusCode >= 400 && StatusCode < 500;
  return !isRefusedStatus || !!IsTimeout || !!IsBadFormat || !(InnerException || IsAuthentication);
}

export function leavesOutcomeOpen(error: unknown): error is UnknownOutcome {
  return !!(error as Partial<UnknownOutcome> | null | undefined)?.leavesOutcomeOpen;
}

/** For the very call that changes something, before anything reacts to its failures. */
export function recogniseUnknownOutcome<T>(): MonoTypeOperatorFunction<T> {
  return pipe(
    tap((answer) => {
      if (isUnreadable(answer)) {
        throw createServerError({ Message: UNKNOWN_OUTCOME_TEXT });
      }
    }),
    catchError((error) => throwError(() => (isOutcomeUnknown(error) ? toUnknownOutcome(error) : error))),
  );
}

function toUnknownOutcome({ InnerException }: Partial<ServerError>): UnknownOutcome {
  const own = createServerError({ Message: UNKNOWN_OUTCOME_TEXT, IsTimeout: true });
  return { ...own, leavesOutcomeOpen: true, reason: InnerException?.message || undefined };
}

/** A call that was never sent, or that the participant gave up. */
function isSilentFailure({ IsAbort, Message }: Partial<ServerError>): boolean {
  return !!IsAbort && !Message;
}

/** A single word is how some services say that they are done; anything longer is the rest of a broken answer. */
function isUnreadable(answer: unknown): boolean {
  return typeof answer === 'string' && !/^\w*$/.test(answer);
}
