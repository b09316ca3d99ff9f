import { map, type MonoTypeOperatorFunction } from 'rxjs';
import { HttpStatusCode } from '../web-api/http-status-code';
import { ServerException } from '../web-api/server-exception';

/**
 * An answer without data, or without the member named, counts as a failed call, so that nobody waits for it or takes it
 * for data that are empty. Before `handleRequestErrors` it ends a session that can't go on, behind it only the caller
 * learns of it.
 */
export function expectData<T>(member?: keyof T): MonoTypeOperatorFunction<T> {
  return map((answer) => {
    if (typeof answer !== 'object' || answer === null || Array.isArray(answer) || (member && !answer[member])) {
      throw new ServerException(null, HttpStatusCode.UNSUPPORTED_MEDIA_TYPE, 'The answer holds no data.');
    }
    return answer;
  });
}
