import { ServerException } from '../web-api/server-exception';
import { ExceptionServerException } from './exception.actions';
import { tellOwnError } from './tell-own-error';

describe('tellOwnError', () => {
  const general = 'global.error.ApplicationError';
  const refusal = (text?: string) => {
    const messages = text ? [{ type: 'ERROR', text, field: null }] : [];
    return new ServerException(JSON.stringify({ errorCode: 'INVALID_REQUEST', messages }), 400, 'Bad Request');
  };

  it.each<[string, unknown, told: string[]]>([
    ['an answer that could not be read', new TypeError('x of null'), [general]],
    ['a refusal without a reason', refusal(), [general]],
    ['a refusal that its page explains', refusal('Closed'), []],
    ['another failure, which has its alert', new ServerException('{}', 500, 'Failed'), []],
  ])('tells what nobody has told: %s', (_case, error, told) => {
    const texts: string[] = [];
    const dispatch = ({ payload }: ExceptionServerException) => texts.push(payload[0].Message) && undefined;
    tellOwnError({ dispatch: dispatch as never }, error);
    expect(texts).toEqual(told);
  });
});
