import type { Subscriber } from 'rxjs';
import { createServerError } from '../web-api/server-exception';

/** A server call that waits for the participant's second factor. It takes one answer or its end; later ones are lost. */
export interface WaitingCaller {
  /** The caller was answered or abandoned, or has stopped listening. */
  readonly closed: boolean;
  /** Delivers the verification's answer as the answer of the waiting call. */
  answer(value: unknown): void;
  /** Ends the call without an answer: the participant did not verify, or another challenge took its place. */
  abandon(failure?: unknown): void;
}

/** Says nothing to the participant, who has closed the verification knowingly, and is not logged. */
export const challengeAbandoned = createServerError({ Message: '', IsAbort: true });

/** A completion reads as success, so only callers that don't want to hear of failures are ended by one. */
export function toWaitingCaller<T>(caller: Subscriber<T>, rethrow: boolean): WaitingCaller {
  return {
    get closed() {
      return caller.closed;
    },
    answer(value) {
      caller.next(value as T);
      caller.complete();
    },
    abandon(failure = challengeAbandoned) {
      if (rethrow) {
        caller.error(failure);
      } else {
        caller.complete();
      }
    },
  };
}
