/*
 * Runs the real error handler and logging states in a real store and replaces only the two posting
 * services and the platform by mocks. Each test calls start, hands in an error, and then checks
 * how many posts went to which service and which report actions were dispatched. The mocks answer
 * synchronously, so the expectations can follow at once.
 */
import { ErrorHandler, Injectable, provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Platform } from '@ionic/angular/platform';
import { Actions, provideStore, State, Store } from '@ngxs/store';
import { of, throwError } from 'rxjs';
import { FromBase64 } from '@app/base/text';
import { LogSeverity } from './backend-logging.actions';
import { alreadyRunning } from '../errors/silent-failures';
import { attachLoggingConfig } from '../errors/attach-logging-config';
import { HttpApiService } from '../web-api/http-api.service';
import { ServerException } from '../web-api/server-exception';
import { WebApiService } from '../web-api/web-api.service';
import { BackendExceptionLogService } from './backend-exception-log.service';
import { BackendLoggingState } from './backend-logging.state';
import { FileProxyState } from './file-proxy.state';
import { GlobalErrorHandler } from './global-error-handler';
import { LoggerExceptionState } from './logger-exception.state';

/**
 * Gives the store a slice named authState, which start fills with the session.
 */
@State({ name: 'authState', defaults: {} })
@Injectable()
class LoginState {}

describe('Logging', () => {
  // Stands for the services of a session; toAnybody stands for the address that needs no login.
  const toServices = vi.fn();
  const toAnybody = vi.fn();
  let errorHandler: ErrorHandler;
  let reports: string[];

  // Has to come first in a test. It resets both mocks, so a test that wants a failing post sets
  // that up afterwards.
  function start(isLoggedIn: boolean): void {
    toServices.mockReset().mockReturnValue(of(undefined));
    toAnybody.mockReset().mockReturnValue(of(undefined));
    // Outside production the error handler prints every error, which would clutter the test
    // output.
    vi.spyOn(console, 'error').mockReturnValue(undefined);
    // The states are created anew for each test, so their counts of posts begin at 0.
    TestBed.configureTestingModule({
      providers: [
        provideZonelessChangeDetection(),
        provideStore([LoginState, BackendLoggingState, FileProxyState, LoggerExceptionState]),
        { provide: ErrorHandler, useClass: GlobalErrorHandler },
        { provide: WebApiService, useValue: { post: toServices } },
        { provide: HttpApiService, useValue: { post: toAnybody } },
        { provide: Platform, useValue: { platforms: () => ['ios', 'mobile'] } },
      ],
    });
    const store = TestBed.inject(Store);
    // reset replaces the whole state, so the other slices are copied along.
    store.reset({ ...store.snapshot(), authState: { isLoggedIn, userId: '123', environment: 'UAT' } });
    errorHandler = TestBed.inject(ErrorHandler);
    reports = [];
    TestBed.inject(Actions).subscribe(({ status, action }) => {
      const { type } = action.constructor as { type: string };
      // An action appears in this stream again when it completes; counting only DISPATCHED lists
      // it once.
      if (status === 'DISPATCHED' && type.startsWith('[Report]')) {
        reports.push(type);
      }
    });
  }
  afterEach(() => vi.restoreAllMocks());

  // The pair is always [to the services, to anybody].
  const posts = () => [toServices.mock.calls.length, toAnybody.mock.calls.length];
  // The level is what follows 'level=' in the address of the last post: '...submit?level=INFO'
  // gives 'INFO'.
  const lastLevel = () => (toAnybody.mock.lastCall?.[0] as string).split('level=')[1];

  // Each row holds the name, whether somebody is logged in, the error, the expected pair of posts
  // and the number of reports. For a failed call before the login, logException finds a StatusCode
  // and no session, so one post goes to the open address and no report is made: [0, 1] and 0.
  it.each([
    ['a client error', true, new Error('broken'), [1, 0], 1],
    ['a client error before the login', false, new Error('broken'), [0, 1], 1],
    ['a failed call', true, new ServerException('', 500), [0, 0], 0],
    ['a failed call before the login', false, new ServerException('', 500), [0, 1], 0],
    ['a second press before the login', false, alreadyRunning, [0, 0], 0],
    ['an error that asks for silence', true, { error: new Error('x'), enableFileLogging: false }, [0, 0], 0],
  ])('takes %s to its place', (_case, isLoggedIn, error, expectedPosts, expectedReports) => {
    start(isLoggedIn);
    errorHandler.handleError(error);
    expect(posts()).toEqual(expectedPosts);
    expect(reports).toEqual(Array(expectedReports).fill('[Report] Prepare App Exception Entry'));
  });

  // The mocked refusal leads through catchError in LoggerExceptionState to the file proxy. The
  // same payload looks different in the two bodies: JSON text in Base64 for the services, the
  // plain value for the other address.
  it('turns to the other address when the services take no log', () => {
    start(true);
    toServices.mockReturnValue(throwError(() => new ServerException('', 500)));
    errorHandler.handleError('a text');
    expect(toServices.mock.lastCall?.slice(0, 2)).toEqual(['logger', 'exception']);
    const body = toServices.mock.lastCall?.[2] as { message: string; stack: unknown; platform: string };
    expect([FromBase64(body.message), body.stack, body.platform]).toEqual(['"a text"', null, 'ios,mobile']);
    expect(JSON.parse(toAnybody.mock.lastCall?.[1] as string)).toMatchObject({
      userId: '123',
      environment: 'UAT',
      exception: 'a text',
      platform: ['ios', 'mobile'],
    });
  });

  // Every post fails here, yet each counts, so of 25 errors 20 are posted. The reports are
  // dispatched before the limit is looked at, hence all 25.
  it('stops after twenty logs of a run, whatever becomes of them, and goes on reporting', () => {
    start(false);
    toAnybody.mockReturnValue(throwError(() => new ServerException('', 0, 'offline')));
    for (let log = 0; log < 25; log++) {
      errorHandler.handleError(new Error('again'));
    }
    expect(posts()).toEqual([0, 20]);
    expect(reports).toHaveLength(25);
  });

  // All three are handed in with severity ERROR; the INFO of the first two comes from isExpected
  // in the file proxy.
  it.each([
    ['a missing key', new Error('Key [user-accounts] not found'), 'INFO'],
    ['a dismissed biometric prompt', { code: -108, message: 'dismissed' }, 'INFO'],
    ['any other failure', new Error('no space left'), 'ERROR'],
  ])('sends %s of a plugin with its level', (_case, error, level) => {
    start(false);
    const log = TestBed.inject(BackendExceptionLogService);
    log.logNativeExceptionEntry(error);
    expect(lastLevel()).toBe(level);
    // The second call switches posting off: the count stays at one post while the reports rise to
    // two.
    log.logNativeExceptionEntry(error, false);
    expect(posts()).toEqual([0, 1]);
    expect(reports).toEqual(Array(2).fill('[Report] Prepare App Native Entry'));
  });

  // Follows a severity attached to an error in a stream through the error handler into the
  // address. The message in the body shows that the original error is logged, not a wrapper around
  // it.
  it('logs a failure as the state that met it asks', () => {
    start(false);
    throwError(() => new Error('probe failed'))
      .pipe(attachLoggingConfig(() => ({ severity: LogSeverity.WARNING, enableLogging: true })))
      .subscribe({ error: (error: unknown) => errorHandler.handleError(error) });
    expect(lastLevel()).toBe('WARNING');
    expect(JSON.parse(toAnybody.mock.lastCall?.[1] as string)).toMatchObject({
      exception: { message: 'probe failed' },
    });
  });
});
