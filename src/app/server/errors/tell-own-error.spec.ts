import { ServerException } from '../web-api/server-exception';
import { ExceptionServerException } from './exception.actions';
import { tellOwnError } from './tell-own-error';

describe('tellOwnError', () => {
  const general = 'global.error.ApplicationError';
  const refusal = (...texts: string[]) => {
    const messages = texts.map((text) => ({ type: 'ERROR', text, field: null }));
    return new ServerException(JSON.stringify({ errorCode: 'INVALID_REQUEST', messages }), 400, 'Bad Request');
  };

  it.each<[string, unknown, isPageGone: boolean, told: string[]]>([
    ['an answer that could not be read', new TypeError('x of null'), false, [general]],
    ['a refusal without a reason', refusal(), false, [general]],
    ['a refusal that its page explains', refusal('Closed'), false, []],
    ['a refusal whose page is gone', refusal('Closed', 'Too late'), true, ['Closed<br>Too late']],
    ['another failure, which has its alert', new ServerException('{}', 500, 'Failed'), true, []],
  ])('tells what nobody has told: %s', (_case, error, isPageGone, told) => {
    const texts: string[] = [];
    const dispatch = ({ payload }: ExceptionServerException) => texts.push(payload[0].Message) && undefined;
    tellOwnError({ dispatch: dispatch as never }, error, isPageGone);
    expect(texts).toEqual(told);
  });
});
