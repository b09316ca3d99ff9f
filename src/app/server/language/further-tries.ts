import { throwError, timer, type RetryConfig } from 'rxjs';
import type { ServerError } from '../web-api/server-exception';

/** For what would be missing until the next start: the texts of a language, the countries to live in. */
export const furtherTries: RetryConfig = {
  count: 2,
  delay: (error: ServerError) => (error.IsTimeout ? throwError(() => error) : timer(1000)),
};
