import { map, type MonoTypeOperatorFunction } from 'rxjs';
import { HttpStatusCode } from '../web-api/http-status-code';
import { ServerException } from '../web-api/server-exception';

/**
 * Stands before `handleRequestErrors` where the app can't go on without data: an answer without any, or without the
 * member named, counts as one that can't be read and must not leave the participant waiting.
 */
export function expectData<T>(member?: keyof T): MonoTypeOperatorFunction<T> {
  return map((answer) => {
    if (typeof answer !== 'object' || answer === null || (member && !answer[member])) {
      throw new ServerException(null, HttpStatusCode.UNSUPPORTED_MEDIA_TYPE, 'The answer holds no data.');
    }
    return answer;
  });
}
