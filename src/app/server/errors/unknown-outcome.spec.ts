import { of, throwError } from 'rxjs';
import { ServerException, type ServerError } from '../web-api/server-exception';
import { challengeAbandoned, requestOvertaken } from './silent-failures';
import { leavesOutcomeOpen, recogniseUnknownOutcome } from './unknown-outcome';

const html = () => 'text/html';
const json = '{"message":"Closed","errorCode":"INVALID_REQUEST"}';

describe('the outcome of a change', () => {
  it.each<[string, Partial<ServerError>, boolean]>([
    ['a broken connection', new ServerException(null, 0, 'error'), true],
    ['a time-out', new ServerException(null, 0, 'timeout'), true],
    ['a server that fails, with an answer that looks like a refusal', new ServerException(json, 500, 'Failed'), true],
    ['a proxy that gave up', new ServerException('', 504, 'Gateway Timeout'), true],
    ['a page in place of an answer', new ServerException('<p>Hello</p>', 415, 'Could not deserialise response.'), true],
    ['a page that refuses', new ServerException('<p>Blocked</p>', 403, 'Forbidden', html), true],
    ['words without a reason', new ServerException('no', 400, 'Bad Request'), true],
    ['a refusal', new ServerException(json, 400, 'Bad Request'), false],
    ['a call that nobody may make', new ServerException('', 403, 'Forbidden'), false],
    ['a challenge that was given up', challengeAbandoned, false],
    ['a call that another has overtaken', requestOvertaken, false],
  ])('after %s', (_what, error, isOpen) => {
    const seen: unknown[] = [];
    throwError(() => error)
      .pipe(recogniseUnknownOutcome())
      .subscribe({ error: (failure) => seen.push(failure) });
    expect(seen.map(leavesOutcomeOpen)).toEqual([isOpen]);
    expect(seen[0] === error).toBe(!isOpen);
  });

  it.each([
    [{ id: 1 }, false],
    [undefined, false],
    ['DONE', false],
    ['{"summary":{"orderRef', true],
  ])('after the answer %j', (answer, isOpen) => {
    const seen: unknown[] = [];
    of(answer)
      .pipe(recogniseUnknownOutcome())
      .subscribe({ next: (value) => seen.push(value), error: (failure) => seen.push(leavesOutcomeOpen(failure)) });
    expect(seen).toEqual([isOpen || answer]);
  });
});
