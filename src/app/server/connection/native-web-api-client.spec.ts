/*
 * Drives the native client against a stubbed `fetch`: in a test run the connection plugin is a
 * `BrowserConnection`, so a faked response passes through the plugin bridge and the client before
 * the callback sees it. The tests steer the client through its static pinning mode, which outlives
 * a client and therefore has to be reset before each test. The second suite leaves out the network
 * and checks how the CSRF token travels between plugin cookies, the web view's cookies and the
 * request headers.
 */
import { LogService } from '../logging/log.service';
import { csrfTokenName, readCsrfToken, storeCsrfToken } from '../web-api/csrf-token';
import type { ServerError } from '../web-api/server-exception';
import type { ClientCall } from '../web-api/web-api-client';
import { BrowserConnection } from './browser-connection';
import { CertificatePinningMode, NativeWebApiClient } from './native-web-api-client';
import { ServiceResponse } from './service-response';

type Answered = { answer?: unknown; error?: ServerError };

/**
 * Builds a new `Response` for each call, because a body can be read only once and some tests call
 * twice.
 */
function answerWith(body: string, status = 200, headers: Record<string, string> = {}) {
  const fetching = vi.fn((_address: string, _request: RequestInit) =>
    Promise.resolve(new Response(body, { status, headers })),
  );
  vi.stubGlobal('fetch', fetching);
  return fetching;
}

/**
 * Resolves on failure too, so a test reads `error` instead of catching. The default client is made
 * anew at each call, so two calls in a row share nothing but the static mode.
 */
const get = (client = new NativeWebApiClient()) =>
  new Promise<Answered>((resolve) => client.Get('https://host/a/b', (answer, error) => resolve({ answer, error })));

describe('NativeWebApiClient', () => {
  beforeEach(() => (NativeWebApiClient.certificatePinningMode = CertificatePinningMode.VERIFY));
  afterEach(() => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  });

  // Three calls but two initialisations: the first success sets VERIFIED, so the second call skips
  // `init`, and setting SKIP brings it back with `skipRedirection` true.
  it('initialises the plugin for the origin of the first call and after each reset', async () => {
    answerWith('{}');
    const init = vi.spyOn(BrowserConnection.prototype, 'init');
    await get();
    await get();
    NativeWebApiClient.certificatePinningMode = CertificatePinningMode.SKIP;
    await get();
    expect(init.mock.calls).toEqual([
      [{ url: 'https://host', mode: 'RELEASE', skipRedirection: false }],
      [{ url: 'https://host', mode: 'RELEASE', skipRedirection: true }],
    ]);
  });

  // Only the first `init` is refused. The mode then stays VERIFY, so the second call runs the real
  // `init` and gets its answer.
  it('fails the call when the plugin refuses, and initialises again for the next', async () => {
    answerWith('{"id":1}');
    vi.spyOn(BrowserConnection.prototype, 'init').mockRejectedValueOnce({ httpStatusCode: 526, message: 'pinned' });
    expect((await get()).error).toMatchObject({ StatusCode: 526, Message: 'global.error.InvalidCertificate' });
    expect((await get()).answer).toEqual({ id: 1 });
  });

  it('reports an error status with the body of the error', async () => {
    answerWith('{"message":"Too much","errorCode":"INVALID_REQUEST"}', 400);
    expect((await get()).error).toMatchObject({ StatusCode: 400, Message: 'Too much', IsNetwork: false });
  });

  // The same answer has two readings: by default the 302 is passed on with its body, while a
  // client built with `true` reports the target as a 303 failure.
  it('tells of a redirect that the script itself can not see', async () => {
    answerWith('{"id":1}', 200, { 'X-Connection-Status': '302', 'X-Connection-Location': 'https://other/app/x' });
    expect((await get()).answer).toEqual({ id: 1 });
    const failing = await get(new NativeWebApiClient(new LogService(), true));
    expect(failing.error).toMatchObject({ StatusCode: 303, redirectedUrl: 'https://other/app/x' });
  });

  it('fails a cancelled call at once and drops the late answer', async () => {
    // With VERIFIED there is no `init` to wait for, so the request is sent, and `answerLate` set,
    // before `Get` returns.
    NativeWebApiClient.certificatePinningMode = CertificatePinningMode.VERIFIED;
    let answerLate!: (response: Response) => void;
    vi.stubGlobal('fetch', () => new Promise<Response>((resolve) => (answerLate = resolve)));
    const outcomes: Answered[] = [];
    let call!: ClientCall;
    await new Promise<void>((resolve) => {
      call = new NativeWebApiClient().Get('https://host/a', (answer, error) => {
        outcomes.push({ answer, error });
        resolve();
      });
      // Cancels in a later turn, when `call` has been assigned.
      setTimeout(() => call.Cancel());
    });
    answerLate(new Response('{"id":1}'));
    // Gives the late answer a full turn to come through; without this wait the count of one would
    // prove nothing.
    await new Promise((resolve) => setTimeout(resolve));
    expect(outcomes).toHaveLength(1);
    expect(outcomes[0].error).toMatchObject({ StatusCode: 0, IsAbort: true, Message: 'global.error.Abort' });
  });

  // This `fetch` settles only through its abort signal, so the call can end only because the limit
  // of 5 ms fires.
  it('ends a call that the server never answers', async () => {
    vi.stubGlobal('fetch', (_address: string, { signal }: RequestInit) => {
      return new Promise((_resolve, reject) => signal!.addEventListener('abort', () => reject(new Error('aborted'))));
    });
    const { error } = await get(new NativeWebApiClient(undefined, false, 5));
    expect(error).toMatchObject({ IsTimeout: true, Message: 'global.error.Timeout' });
  });
});

describe('The CSRF token', () => {
  afterEach(() => vi.restoreAllMocks());

  // The setter is watched but still works, so the token can be read back. Cutting at the first
  // semicolon leaves the attributes out of the comparison.
  it('comes back from an answer whose token is not the first cookie', () => {
    const written = vi.spyOn(document, 'cookie', 'set');
    new ServiceResponse('', {}, 200, 'OK', { SESSION: 's1', [csrfTokenName]: 'abc' });
    expect(written.mock.calls.map(([cookie]) => cookie.split(';')[0])).toEqual(['SESSION=s1', `${csrfTokenName}=abc`]);
    expect(readCsrfToken()).toBe('abc');
  });

  // The getter is fixed and the setter does nothing, so the token can't come from
  // `document.cookie`. Its value holds a further `=`, which must survive the parsing.
  it('is kept where the web view has other cookies but not this one', () => {
    vi.spyOn(document, 'cookie', 'get').mockReturnValue('SESSION=s1');
    vi.spyOn(document, 'cookie', 'set').mockReturnValue(undefined);
    storeCsrfToken(`${csrfTokenName}=from=boot`);
    expect(new NativeWebApiClient().getHeaders('https://host/a')).toMatchObject({ [csrfTokenName]: 'from=boot' });
  });
});
