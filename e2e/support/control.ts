import { type APIRequestContext, expect } from '@playwright/test';
import { randomUUID } from 'node:crypto';
import type { Participant } from '../../participant-server/participants/participants';
import type { Order, ReceivedCall } from '../../participant-server/visitors';

type Trouble = Omit<Order, 'controller' | 'action' | 'times'>;

/** Tells the server what shall happen to this test's next calls, and reads which ones it received. */
export class Control {
  constructor(private readonly request: APIRequestContext) {}

  /**
   * The next call waits, not yet carried out, until the function that this gives is called: on a busy machine no time is long
   * enough. `holdNextAnswer` holds what the server has done already.
   */
  async hold(service: string, trouble: Trouble = {}): Promise<() => Promise<void>> {
    const gate = randomUUID();
    await this.order(service, { ...trouble, gate });
    return () => this.post('open', { gate });
  }

  /** Refuses the input: a message with a field shows beside it, one without above the form. */
  refuse(service: string, ...messages: NonNullable<Order['refuse']>): Promise<void> {
    return this.order(service, { refuse: messages });
  }

  fail(service: string, how: Order['fail'] = 'server', times = 1): Promise<void> {
    return this.order(service, { fail: how }, times);
  }

  /** Refuses for another reason than the input, such as "ACTION_BLOCKED". */
  block(service: string, errorCode: string, text: string): Promise<void> {
    return this.order(service, { refuse: [{ text }], errorCode });
  }

  /** Demands a second factor before the call takes effect. */
  challenge(service: string, how: Order['challenge'] = true): Promise<void> {
    return this.order(service, { challenge: how });
  }

  /** Gives the result codes by which the login server says how a login stands. */
  answerLogin(service: string, ...codes: string[]): Promise<void> {
    return this.answer(service, { auth: codes.map((value) => ({ name: 'result', value })) });
  }

  answer(service: string, body: unknown, status = 200): Promise<void> {
    return this.order(service, { answer: { body, status } });
  }

  /** Changes what the platform knows about a participant, best before the login. */
  change(userId: string, changes: Partial<Participant>): Promise<void> {
    return this.post('participant', { userId, ...changes });
  }

  /** What the platform knows about a participant, in full. */
  async participant(userId: string): Promise<Participant> {
    return (await (await this.request.post('/control/participant', { data: { userId } })).json()) as Participant;
  }

  /** Takes the place of the file of messages that the client reads before the login. */
  loginMessages(file: unknown): Promise<void> {
    return this.post('login-messages', file);
  }

  /** Received calls, oldest first; of one service, or of a whole controller when no action is named. */
  async calls(service?: string): Promise<ReceivedCall[]> {
    const calls = (await (await this.request.get('/control/calls')).json()) as ReceivedCall[];
    const [controller, action] = split(service ?? '');
    return calls.filter(
      (call) => !service || (call.controller === controller && (action === undefined || call.action === action)),
    );
  }

  private order(service: string, trouble: Trouble, times = 1): Promise<void> {
    const [controller, action] = split(service);
    return this.post('next', { controller, action, times, ...trouble });
  }

  private async post(path: string, data: unknown): Promise<void> {
    const answer = await this.request.post(`/control/${path}`, { data });
    expect(answer.ok(), `control ${path}`).toBe(true);
  }
}

/** "orderEntry/submit" names one service, "orderEntry" all of its controller. */
function split(service: string): [string, string | undefined] {
  const slash = service.indexOf('/');
  return slash < 0 ? [service, undefined] : [service.slice(0, slash), service.slice(slash + 1)];
}
