import { createServerError } from '../web-api/server-exception';

/** The participant closed the verification knowingly. Like its neighbours it is neither told nor logged. */
export const challengeAbandoned = createServerError({ Message: '', IsAbort: true });

/** A newer request has taken this one's place, so nobody may go on as if this one had succeeded. */
export const requestOvertaken = createServerError({ Message: '', IsAbort: true });

/** The same was asked for again while it ran. */
export const alreadyRunning = createServerError({ Message: '', IsAbort: true });

/** The answer itself says no; its messages have been shown. */
export const refusedByAnswer = createServerError({ Message: '', IsAbort: true });
