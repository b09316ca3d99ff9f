/*
 * Runs the login and binding operations against a scripted client in place of the network. The
 * asynchronous tests list the server's answers, start one operation, move a fake clock forward and
 * compare what the handlers heard with the addresses that were asked. Answers and the pauses
 * between questions both hang on timers, so nothing arrives until the clock moves. Handlers must
 * be registered before that, because a result is not kept for a later one.
 */
import { createServerError, type ServerError } from '../web-api/server-exception';
import type { ClientCall, ClientCallback, WebApiClient } from '../web-api/web-api-client';
import { AuthAppClient } from './auth-app-client';
import type { AuthAppSession } from './auth-app-session';
import { AuthAppStatus } from './auth-app-status';

const page = 'https://host.example/web/login';
const device = { id: 'phone-1', name: 'iPhone of Elin 2024-11-05 14:32 +01:00' };
const network = createServerError({ Message: 'offline', IsNetwork: true });

type Reply = object | string | undefined;

/** Answers in the order given, and then for ever with the last one. */
function clientWith(...replies: Reply[]) {
  const asked: string[] = [];
  const call = (address: string, callback?: ClientCallback): ClientCall => {
    // Without the page the noted addresses are short to compare; one that climbs above the page
    // stays whole.
    asked.push(address.replace(page, ''));
    const reply = replies.length > 1 ? replies.shift() : replies[0];
    // The mere presence of IsNetwork marks an error, whatever its value, so a plain answer must
    // not carry that field.
    const isError = typeof reply === 'object' && 'IsNetwork' in reply;
    // Answers only after the call has been returned, because the operations set what a cancel
    // stops once they hold the call.
    const timer = setTimeout(() =>
      callback?.(isError ? undefined : reply, isError ? (reply as ServerError) : undefined),
    );
    // The timer goes first, so that the scripted answer cannot follow the abort.
    const Cancel = () => {
      clearTimeout(timer);
      callback?.(undefined, createServerError({ Message: 'abort', IsAbort: true }));
    };
    return { Cancel, OnComplete: () => undefined };
  };
  const client = {
    Get: (address: string, callback?: ClientCallback) => call(address, callback),
    Post: (address: string, _payload: unknown, callback?: ClientCallback) => call(address, callback),
    PostContent: (address: string, _data: unknown, _type: unknown, callback?: ClientCallback) =>
      call(address, callback),
  };
  return { asked, client: client as unknown as WebApiClient };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each([
  ['?login', 'https://a.example/x?y=1', 'https://a.example/x?y=1&login'],
  ['?login', 'https://a.example/x', 'https://a.example/x?login'],
  ['../nevisfido/status', 'https://a.example/b/c/page', 'https://a.example/b/nevisfido/status'],
  [null, 'https://a.example/x', 'https://a.example/x'],
])('%s at %s is %s', (relative, base, address) => expect(AuthAppClient.ConstructUrl(relative, base)).toBe(address));

it('logs in by the first device and tells how the login stands until it has ended', async () => {
  // Seven answers for seven questions: two for the devices, since the first demands a retry, one
  // for the challenge and four for the status, where the network failure is passed over.
  const { asked, client } = clientWith(
    { status: 'failed_retry_please' },
    { dispatchTargets: [{ ...device }] },
    {
      dispatchResult: 'dispatched',
      sessionId: 's1',
      dispatcherInformation: { response: 'x?dispatchTokenResponse=t1' },
    },
    { status: 'dispatched' },
    network,
    { status: 'clientAuthenticating' },
    { status: 'succeeded' },
  );
  const seen: Pick<AuthAppSession, 'status' | 'deepLink'>[] = [];
  AuthAppClient.Authenticate('1', null, true, 'secret', page, client).then(({ status, deepLink, device: used }) => {
    expect(used?.name).toBe('iPhone of Elin');
    // Copies the fields, because the last three results are one session object that changes in
    // place; kept as it is, it would show SUCCEEDED three times.
    seen.push({ status, deepLink });
  });
  await vi.advanceTimersByTimeAsync(20_000);
  const deepLink = 'talvoraccess://x-callback-url/authenticate?dispatchTokenResponse=t1';
  // The first entry comes with the devices, before there is a link. The first poll repeats the
  // known status and adds no entry.
  expect(seen).toEqual([
    { status: AuthAppStatus.DISPATCHED, deepLink: undefined },
    { status: AuthAppStatus.DISPATCHED, deepLink },
    { status: AuthAppStatus.AUTHENTICATING, deepLink },
    { status: AuthAppStatus.SUCCEEDED, deepLink },
  ]);
  expect(asked).toHaveLength(7);
  expect(asked[2]).toBe('?login&o.dispatchTargetId.v=phone-1&o.dispatcher.v=link');
});

it('knows no device by another id', async () => {
  const { asked, client } = clientWith({ dispatchTargets: [{ ...device }] });
  const seen: AuthAppSession[] = [];
  AuthAppClient.Authenticate('1', 'phone-2', false, null, page, client).then((session) => seen.push(session));
  await vi.advanceTimersByTimeAsync(5000);
  expect(seen).toEqual([{ status: AuthAppStatus.NOT_FOUND }]);
  expect(asked).toHaveLength(1);
});

it('warns once of a binding that waits for long, and stays silent after a cancel', async () => {
  const { asked, client } = clientWith({ status: 'dispatched' });
  const seen: (AuthAppStatus | string)[] = [];
  const polling = AuthAppClient.OnStatusChanged('s1', page, client)
    .then((status) => seen.push(status))
    .catch(({ IsAbort }) => seen.push(`abort: ${IsAbort}`));
  // Questions go out about once a second, so the sixtieth answer, which brings the warning, falls
  // into the next 70 seconds.
  await vi.advanceTimersByTimeAsync(58_500);
  expect(seen).toEqual([AuthAppStatus.DISPATCHED]);
  await vi.advanceTimersByTimeAsync(70_000);
  expect(seen).toEqual([AuthAppStatus.DISPATCHED, AuthAppStatus.DISPATCHED_TIMEOUT_APPROACHING]);
  polling.cancel();
  polling.cancel();
  const count = asked.length;
  await vi.advanceTimersByTimeAsync(10_000);
  expect(seen.slice(2)).toEqual(['abort: true']);
  expect(asked).toHaveLength(count);
});

it('gives up after three failures of the network in a row, and at once after any other', async () => {
  // A good answer sets the count back: two failures, one answer and three more failures make six
  // questions.
  for (const [replies, questions] of [
    [[network, network, { status: 'dispatched' }, network], 6],
    [[createServerError({ Message: 'refused', StatusCode: 500 })], 1],
  ] as const) {
    const { asked, client } = clientWith(...replies);
    const failures: string[] = [];
    AuthAppClient.OnStatusChanged('s1', page, client).catch(({ Message }) => failures.push(Message));
    await vi.advanceTimersByTimeAsync(30_000);
    expect(failures).toHaveLength(1);
    expect(asked).toHaveLength(questions);
  }
});

it('a binding answered by a page in place of a token has failed', async () => {
  const failures: ServerError[] = [];
  const { client } = clientWith('<html>');
  AuthAppClient.BindDevice('1', false, page, client).catch((error) => failures.push(error));
  await vi.advanceTimersByTimeAsync(1000);
  expect(failures).toMatchObject([{ IsBadFormat: true }]);
  expect(() => AuthAppClient.BindDevice(' ')).toThrow('userLogin cannot be null');
});
