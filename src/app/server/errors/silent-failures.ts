import { createServerError } from '../web-api/server-exception';

/** Ends a call without success where nothing has gone wrong, so nobody is told of it and nothing is logged. */
const silentFailure = () => ({ ...createServerError({ Message: '', IsAbort: true }), enableFileLogging: false });

/** The participant closed the verification knowingly. */
export const challengeAbandoned = silentFailure();

/** A newer request has taken this one's place, so nobody may go on as if this one had succeeded. */
export const requestOvertaken = silentFailure();

/** The same was asked for again while it ran. */
export const alreadyRunning = silentFailure();

/** The session had run out, so the call was not sent. */
export const sessionExpired = silentFailure();
