/*
 * Turns the login server's requests into operations that a page starts with one call and hears of
 * through a handle. Authenticate chains three of them: it fetches the bound devices, dispatches a
 * challenge to one and polls until the login has ended. BindDevice posts a registration and then
 * polls for its outcome. Requests that need one answer go through a shared sender, while the two
 * kinds of polling share StatusPoller. An operation that goes on to another step replaces the
 * request's stop, so a cancel reaches whatever is running. Missing ids and user names throw at
 * once instead of reaching the error handler.
 */
import type { DispatchTarget } from '../actions/auth.actions';
import { defaultTimeout, WebApiClient, type ClientCall, type ClientCallback } from '../web-api/web-api-client';
import { AuthAppRequest, type AuthAppRequestHandle } from './auth-app-request';
import type { AuthAppPicture, AuthAppSession } from './auth-app-session';
import { AuthAppStatus, UnpackStatus, type AuthAppStatusAnswer } from './auth-app-status';
import { abortError, InitializeStaticTranslations, missingTokenError, textOf } from './auth-app-texts';
import { ConstructUrl } from './construct-url';
import { CleanseDeviceName } from './device-name';
import { GetHelp } from './views/help-topics';
import { InitializeHelpVisualContainer, VisualHelpStyles, VisualizeHelp } from './views/help-view';
import { VisualStyles } from './views/status-view-styles';
import { canOfferDeepLink, InitializeVisualContainer, IsTerminalState, VisualizeStatus } from './views/status-view';
import { AppStoreLinks } from './views/store-links';
import { StatusPoller, statusPollingFrequency, timeoutWarning, type StatusCallback } from './status-poller';

interface TokenAnswer extends AuthAppStatusAnswer {
  dispatchResult?: string;
  token?: string;
  sessionId?: string;
  dispatcherInformation?: { response?: string } | null;
}

interface DevicesAnswer {
  status?: string;
  dispatchTargets?: DispatchTarget[] | null;
}

type MaybeText = string | null | undefined;

const tokenMark = 'dispatchTokenResponse=';
const deepLinkBase = 'talvoraccess://x-callback-url/';
/**
 * Polling stops at these. UNKNOWN is left out, so a binding is asked about further after an
 * unfamiliar answer, whereas following a login adds it and stops there.
 */
const ends = [
  AuthAppStatus.NOT_FOUND,
  AuthAppStatus.SUCCEEDED,
  AuthAppStatus.FAILED,
  AuthAppStatus.CANCELED,
  AuthAppStatus.EXPIRED,
];

const newClient = () => new WebApiClient(defaultTimeout, false);

/** For web pages outside the app: logs in and binds devices by the authenticator app. */
export class AuthAppClient {
  static readonly statusPollingFrequency = statusPollingFrequency;
  static readonly timeoutWarning = timeoutWarning;
  static readonly UnpackStatus = UnpackStatus;
  static readonly CleanseDeviceName = CleanseDeviceName;
  static readonly ConstructUrl = ConstructUrl;
  static readonly InitializeStaticTranslations = InitializeStaticTranslations;

  static readonly VisualizeStatus = VisualizeStatus;
  static readonly InitializeVisualContainer = InitializeVisualContainer;
  static readonly VisualStyles = VisualStyles;
  static readonly IsTerminalState = IsTerminalState;
  static readonly GetHelp = GetHelp;
  static readonly VisualizeHelp = VisualizeHelp;
  static readonly InitializeHelpVisualContainer = InitializeHelpVisualContainer;
  static readonly VisualHelpStyles = VisualHelpStyles;
  static readonly AppStoreLinks = AppStoreLinks;

  static get CanOfferDeepLink(): boolean {
    return canOfferDeepLink();
  }

  /**
   * Overwrites the names in the objects it is given; a missing list is passed over.
   */
  static CleanseDeviceNames(devices?: DispatchTarget[] | null): void {
    devices?.forEach((device) => (device.name = CleanseDeviceName(device.name)));
  }

  static GetBoundDevices(
    userLogin: MaybeText | number,
    password?: MaybeText | number,
    baseUrl?: MaybeText,
    client = newClient(),
  ): AuthAppRequestHandle<DispatchTarget[]> {
    const isiwebuserid = required(userLogin, 'userLogin');
    // An empty password still counts as given. Only null and undefined send the user alone, with
    // the other two fields null.
    const hasPassword = password !== null && password !== undefined;
    const fields = {
      isiwebuserid,
      isiwebpasswd: hasPassword ? String(password) : null,
      result: hasPassword ? 'Continue' : null,
    };
    const request = new AuthAppRequest<DispatchTarget[]>();
    const ask = (mayRetry: boolean) =>
      send(request, (callback) =>
        client.PostContent(ConstructUrl('?login', baseUrl), fields, undefined, (answer, error) => {
          // A first answer of failed_retry_please repeats the same post and is kept from the
          // sender, so the request neither succeeds nor completes yet. A second one is passed on
          // like any answer; without dispatchTargets it gives an empty list.
          if (!error && mayRetry && (answer as DevicesAnswer | undefined)?.status === 'failed_retry_please') {
            ask(false);
          } else {
            callback(answer, error);
          }
        }),
      )((answer) => {
        const devices = (answer as DevicesAnswer | undefined)?.dispatchTargets ?? [];
        AuthAppClient.CleanseDeviceNames(devices);
        return devices;
      });
    ask(true);
    return request;
  }

  static GetOngoingLoginChallenge(
    device: DispatchTarget | MaybeText,
    deepLink = false,
    baseUrl?: MaybeText,
    client = newClient(),
  ): AuthAppRequestHandle<AuthAppSession> {
    const isTarget = typeof device === 'object' && device !== null;
    const deviceId = required(isTarget ? device.id : device, 'deviceId');
    // For phone-1 with a link this is "?login&o.dispatchTargetId.v=phone-1&o.dispatcher.v=link";
    // ConstructUrl turns the question mark into & when the base already has a query.
    const address = `?login&o.dispatchTargetId.v=${deviceId}${deepLink ? '&o.dispatcher.v=link' : ''}`;
    const request = new AuthAppRequest<AuthAppSession>();
    send(request, (callback) => client.Get(ConstructUrl(address, baseUrl), callback))((answer) => {
      const { dispatchResult, tokenInformation, clientErrorCode, uafStatusCode, token, sessionId, ...rest } = (answer ??
        {}) as TokenAnswer;
      // This answer tells its state in dispatchResult, not in status, so that is what gets
      // unpacked.
      const status = UnpackStatus(dispatchResult, tokenInformation?.tokenResult, clientErrorCode, uafStatusCode);
      // Link or picture, and the device, are added only if the server sent dispatcherInformation.
      // The device also needs a caller who passed the whole target, since an id alone cannot fill
      // it.
      return {
        status,
        token,
        sessionId,
        ...(rest.dispatcherInformation && wayIn(rest.dispatcherInformation.response, deepLink, 'authenticate')),
        ...(rest.dispatcherInformation && isTarget && { device }),
      };
    });
    return request;
  }

  /** Follows a login until it has ended. */
  static OnOngoingLoginChallengeStatusChanged(
    session: AuthAppSession | MaybeText,
    baseUrl?: MaybeText,
    client = newClient(),
  ): AuthAppRequestHandle<AuthAppStatus> {
    const sessionId = required(idOf(session), 'sessionId');
    const request = new AuthAppRequest<AuthAppStatus>();
    const poller = new StatusPoller({
      ask: (callback) => client.Get(ConstructUrl(`?login&o.fidoUafSessionId.v=${sessionId}`, baseUrl), callback),
      endsWith: [...ends, AuthAppStatus.UNKNOWN],
      report: (status) => request.succeed(status),
      fail: (error) => request.fail(error),
      failsWhenCancelled: true,
    });
    // The poller is cancelled first, so an answer still to come is not taken as a status. A
    // question on its way is cancelled too, and its error reaches the request through
    // failsWhenCancelled. In the pause between two questions there is none to fail, so the abort
    // is reported here. A second cancel does nothing.
    request.stop = () => {
      if (!poller.isCancelled) {
        const { call } = poller;
        poller.cancel();
        if (call) {
          call.Cancel();
        } else {
          request.fail(abortError());
        }
        request.complete();
      }
    };
    poller.start();
    return request;
  }

  /** Logs in by a bound device: the given one, or the first. */
  static Authenticate(
    userLogin: MaybeText | number,
    device?: DispatchTarget | MaybeText,
    deepLink = false,
    password?: MaybeText | number,
    baseUrl?: MaybeText,
    client = newClient(),
  ): AuthAppRequestHandle<AuthAppSession> {
    InitializeStaticTranslations();
    const request = new AuthAppRequest<AuthAppSession>();
    // Makes a step the one that a cancel stops, and sends its failure to the outer request. The
    // step's cancel can be passed on bare because it is an arrow function, and it looks up the
    // step's stop only when called.
    const follow = <T>(step: AuthAppRequestHandle<T>, next: (result: T) => void) => {
      request.stop = step.cancel;
      step.then(next).catch((error) => request.fail(error));
    };
    const wantedId = typeof device === 'object' ? device?.id : device;
    follow(AuthAppClient.GetBoundDevices(userLogin, password, baseUrl, client), (availableDevices) => {
      // An id that is not in the list gives NOT_FOUND rather than another device. Without an id
      // the first device is taken, and an empty list also ends in NOT_FOUND.
      const chosen = wantedId ? availableDevices.find(({ id }) => id === wantedId) : availableDevices[0];
      if (!chosen) {
        request.succeed({ status: AuthAppStatus.NOT_FOUND });
        return;
      }
      const known = { device: chosen, availableDevices };
      // Lets the page show the chosen device before the challenge has been answered.
      request.succeed({ status: AuthAppStatus.DISPATCHED, ...known });
      follow(AuthAppClient.GetOngoingLoginChallenge(chosen, deepLink, baseUrl, client), (challenge) => {
        const session = { ...challenge, ...known };
        // Kept apart because session.status is overwritten below. The poller reports its first
        // answer even if nothing has changed, so after a challenge that was DISPATCHED a polled
        // "dispatched" is not handed out a second time.
        const { status: firstStatus } = session;
        request.succeed(session);
        follow(AuthAppClient.OnOngoingLoginChallengeStatusChanged(session, baseUrl, client), (status) => {
          session.status = status;
          if (status !== firstStatus) {
            request.succeed(session);
          }
        });
      });
    });
    return request;
  }

  /** Links another device to the login. */
  static BindDevice(
    userLogin: MaybeText | number,
    deepLink = false,
    baseUrl?: MaybeText,
    client = newClient(),
  ): AuthAppRequestHandle<AuthAppSession> {
    const username = required(userLogin, 'userLogin');
    InitializeStaticTranslations();
    const payload = {
      dispatcher: deepLink ? 'link' : 'png-qr-code',
      getUafRequest: { context: JSON.stringify({ username }), op: 'Reg' },
    };
    const request = new AuthAppRequest<AuthAppSession>();
    const address = ConstructUrl('../nevisfido/token/dispatch/registration', baseUrl);
    const call = client.Post(address, payload, (answer, error) => {
      const { token, sessionId, dispatcherInformation } = (answer ?? {}) as TokenAnswer;
      // An answer without a token is a failure even if the request went well, such as a page of
      // HTML that arrives as a string.
      if (error || !token?.trim()) {
        request.fail(error ?? missingTokenError(answer));
        return;
      }
      const way = wayIn(dispatcherInformation?.response, deepLink, 'register');
      const session: AuthAppSession = { status: AuthAppStatus.DISPATCHED, token, sessionId, ...way };
      let isCancelled = false;
      // The session was handed out as DISPATCHED already, so that status is stored but not
      // reported again. Failures pass even after a cancel, which is how the page hears of the
      // abort.
      const onStatus = (status: AuthAppStatus | null, failure?: Parameters<typeof request.fail>[0]) => {
        if (failure) {
          request.fail(failure);
        } else if (status && !isCancelled) {
          session.status = status;
          if (status !== AuthAppStatus.DISPATCHED) {
            request.succeed(session);
          }
        }
      };
      // The first question waits for a timer, so the session below is handed out before any status
      // can change it.
      const polling = AuthAppClient.OnBindingStatusChanged(sessionId, onStatus, baseUrl, client);
      request.stop = () => {
        isCancelled = true;
        polling?.Cancel();
      };
      request.succeed(session);
    });
    // Holds until the registration is answered; then the callback puts the end of the polling in
    // its place. The client must therefore answer only after Post has returned.
    request.stop = () => call.Cancel();
    return request;
  }

  /** Follows a binding that a page has begun before. */
  static OnStatusChanged(
    session: AuthAppSession | MaybeText,
    baseUrl?: MaybeText,
    client = newClient(),
  ): AuthAppRequestHandle<AuthAppStatus> {
    const request = new AuthAppRequest<AuthAppStatus>();
    const polling = AuthAppClient.OnBindingStatusChanged(
      idOf(session),
      (status, error) => (error ? request.fail(error) : status && request.succeed(status)),
      baseUrl,
      client,
    );
    request.stop = () => {
      // Replaced before the polling is cancelled, so a second cancel reports no second abort.
      request.stop = () => undefined;
      polling?.Cancel();
      request.complete();
    };
    return request;
  }

  static OnBindingStatusChanged(
    session: MaybeText,
    callback?: ((status: AuthAppStatus | null, error?: Parameters<StatusCallback>[1]) => void) | null,
    baseUrl?: MaybeText,
    client = newClient(),
  ): { Cancel: () => void } | undefined {
    // Without a listener nothing is asked, and the session is not even checked.
    if (!callback) {
      return undefined;
    }
    const sessionId = required(session, 'sessionId');
    const poller = new StatusPoller({
      ask: (report) => client.Post(ConstructUrl('../nevisfido/status', baseUrl), { sessionId }, report),
      endsWith: ends,
      report: (status) => callback(status),
      fail: (error) => callback(null, error),
    });
    poller.startLater(0);
    return {
      // Does not stop a question on its way; the cancelled poller ignores its answer. The abort is
      // reported at once from here.
      Cancel: () => {
        poller.cancel();
        callback(null, abortError());
      },
    };
  }
}

/** Sends the one request of an operation and hands its answer on as `read` makes it. */
function send<T>(request: AuthAppRequest<T>, start: (callback: ClientCallback) => ClientCall) {
  // Works in two stages, first how to ask and then how to read, and reads only an answer that came
  // without an error. The request completes after success and failure alike.
  return (read: (answer: unknown) => T): void => {
    const call = start((answer, error) => {
      if (error) {
        request.fail(error);
      } else {
        request.succeed(read(answer));
      }
      request.complete();
    });
    request.stop = () => call.Cancel();
  };
}

/** What the participant opens or scans. */
function wayIn(response: MaybeText, isLink: boolean, page: 'authenticate' | 'register'): Partial<AuthAppSession> {
  if (isLink) {
    // Takes what follows the first mark: "x?dispatchTokenResponse=t1" gives "t1". Joining puts
    // back a mark that occurs again inside the token, and a response without any mark gives an
    // empty token.
    const token = response?.split(tokenMark).slice(1).join(tokenMark) ?? '';
    return { deepLink: `${deepLinkBase}${page}?${tokenMark}${token}` };
  }
  const alternative = textOf('login.title.ScanCode') ?? '';
  const qrCode: AuthAppPicture = { content: response ?? '', mimeType: 'image/png', alternative };
  return { qrCode };
}

function idOf(session: AuthAppSession | MaybeText): MaybeText {
  return typeof session === 'object' ? session?.sessionId : session;
}

function required(value: MaybeText | number, name: string): string {
  // The number 0 passes as "0", while null, undefined and mere spaces are refused. The text is
  // returned untrimmed.
  const text = String(value ?? '');
  if (!text.trim()) {
    throw new Error(`${name} cannot be null`);
  }
  return text;
}
