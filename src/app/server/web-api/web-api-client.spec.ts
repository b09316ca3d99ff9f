import { toJsonText } from './json-text';
import type { ServerError } from './server-exception';
import { WebApiClient } from './web-api-client';
import type { Headers, TransportReport } from './web-view-transport';

type Outcome = Parameters<TransportReport>;

/** Answers each request at once with the outcome it was given. */
class AnsweringClient extends WebApiClient {
  readonly sent: { address: string; payload?: unknown; headers: Headers }[] = [];
  outcome: Outcome = ['', 200, 'OK', undefined, false];

  override GetData(address: string, _cache: boolean, headers: Headers, _timeout: number, report: TransportReport) {
    this.sent.push({ address, headers });
    report(...this.outcome);
    return undefined;
  }

  override PostData(address: string, payload: unknown, headers: Headers, _timeout: number, report: TransportReport) {
    this.sent.push({ address, payload, headers });
    report(...this.outcome);
    return undefined;
  }

  answerTo(...outcome: Outcome): { answer: unknown; error?: ServerError } {
    this.outcome = outcome;
    let received!: { answer: unknown; error?: ServerError };
    this.Get('https://host/x', (answer, error) => (received = { answer, error }));
    return received;
  }
}

function deepFreeze<T extends object>(value: T): T {
  Object.values(value).forEach((member) => typeof member === 'object' && member !== null && deepFreeze(member));
  return Object.freeze(value);
}

describe('WebApiClient', () => {
  const address = 'https://host/TalvorPlusParticipant2/services/orderEntry/submit';

  it('tags a copy of what the store holds, dates in local time with their offset', () => {
    class Order {
      static readonly $type = 'OrderEntryRequest';
      amount = { amount: 12, unit: { symbol: 'CHF' } };
      named = { id: 7, $type: 'id' };
      lines = [{ day: new Date(2024, 2, 5, 10, 20, 30, 45) }, 'text', null];
    }
    const order = deepFreeze(new Order());
    const client = new AnsweringClient();
    client.Post(address, order);

    const offset = -new Date(2024, 2, 5).getTimezoneOffset();
    const [hours, minutes] = [Math.floor(Math.abs(offset) / 60), Math.abs(offset) % 60];
    const zone = `${offset < 0 ? '-' : '+'}${String(hours).padStart(2, '0')}:${String(minutes).padStart(2, '0')}`;
    expect(toJsonText(client.sent[0].payload)).toBe(
      '{"$type":"OrderEntryRequest",' +
        '"amount":{"$type":"Value","amount":12,"unit":{"$type":"Object","symbol":"CHF"}},' +
        '"named":{"id":7,"$type":"id"},' +
        `"lines":[{"$type":"Object","day":"2024-03-05T10:20:30.045${zone}"},"text",null]}`,
    );
    expect(Object.keys(order)).toEqual(['amount', 'named', 'lines']);
  });

  it('marks every request of a run with one client tag and a tag of its own', () => {
    const client = new AnsweringClient();
    client.Get('https://host/a');
    client.Get('https://host/b?c=1');
    const [first, second] = client.sent.map((request) => new URL(request.address).searchParams);
    expect(first.get('_cId')).toMatch(/^\d+$/);
    expect(second.get('_cId')).toBe(first.get('_cId'));
    expect(second.get('c')).toBe('1');
    expect(second.get('_rId')).not.toBe(first.get('_rId'));
  });

  it.each([
    ['', undefined],
    ['OK', undefined],
    ['null', 'null'],
    ['accepted', 'accepted'],
    ['{"id":1,"day":"2024-03-05"}', { id: 1, day: '2024-03-05' }],
    ['{"at":"2024-03-05T10:20:30"}', { at: new Date(2024, 2, 5, 10, 20, 30) }],
    ['{"at":"2024-03-05T10:20:30+01:00"}', { at: new Date(Date.UTC(2024, 2, 5, 9, 20, 30)) }],
  ])('reads the body "%s"', (body, expected) => {
    expect(new AnsweringClient().answerTo(body, 200, 'OK', undefined, false)).toEqual({ answer: expected });
  });

  it.each(['<html></html>', 'Please log in'])('refuses "%s" in place of data', (body) => {
    const { answer, error } = new AnsweringClient().answerTo(body, 200, 'OK', undefined, false);
    expect(answer).toBeUndefined();
    expect(error).toMatchObject({ StatusCode: 415, IsBadFormat: true, Message: body });
  });

  it('fails on a redirect to another origin only when asked to', () => {
    const redirect: Outcome = ['{"id":1}', 303, 'https://other/app/', undefined, false];
    expect(new AnsweringClient().answerTo(...redirect).answer).toEqual({ id: 1 });
    expect(new AnsweringClient(undefined, true, true).answerTo(...redirect).error).toMatchObject({
      StatusCode: 303,
      originalUrl: 'https://host/x',
      redirectedUrl: 'https://other/app/',
    });
  });
});
