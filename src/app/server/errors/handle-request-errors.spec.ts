import { Injectable, provideZonelessChangeDetection } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Action, provideStore, State, Store } from '@ngxs/store';
import { of, Subject, throwError, type Observable } from 'rxjs';
import { ServerException } from '../web-api/server-exception';
import { TwoFaProcessTwoFaChallenge } from '../actions/two-fa.actions';
import { handleRequestErrors, type Dispatcher, type RequestErrorOptions } from './handle-request-errors';
import { latestRequest } from './latest-request';
import { leavePage } from './page-on-screen';
import { challengeAbandoned, requestOvertaken } from './silent-failures';
import type { WaitingCaller } from './waiting-caller';

type Dispatched = { constructor: { type: string }; payload?: unknown; logoutSource?: string };

class RecordingStore {
  readonly actions: Dispatched[] = [];
  outcome: Observable<void> = of(undefined);
  dispatch(actions: Dispatched | Dispatched[]): Observable<void> {
    this.actions.push(...[actions].flat());
    return this.outcome;
  }
  get types(): string[] {
    return this.actions.map((action) => action.constructor.type);
  }
  get parked(): WaitingCaller {
    return (this.actions[0] as unknown as TwoFaProcessTwoFaChallenge).payload.subscriber;
  }
}

const failure = (status: number, body: object | string = {}) =>
  new ServerException(typeof body === 'string' ? body : JSON.stringify(body), status, 'Failed');

@State({ name: 'challenge' })
@Injectable()
class ChallengeState {
  waiting?: WaitingCaller;

  @Action(TwoFaProcessTwoFaChallenge)
  park(_context: unknown, { payload }: TwoFaProcessTwoFaChallenge): void {
    this.waiting?.abandon();
    this.waiting = payload.subscriber;
  }
}

/** What the caller of a failing call sees, in order. */
function callerOf(store: Dispatcher, error: ServerException, options?: RequestErrorOptions): unknown[] {
  const seen: unknown[] = [];
  throwError(() => error)
    .pipe(handleRequestErrors(store, options))
    .subscribe({
      next: (answer) => seen.push(answer),
      error: (failed) => seen.push(failed),
      complete: () => seen.push('complete'),
    });
  return seen;
}

function callFailingWith(error: ServerException, options?: RequestErrorOptions) {
  const store = new RecordingStore();
  return { store, seen: callerOf(store, error, options) };
}

const [alert, logout] = ['[Exception] Server Exception', '[Auth] Do Logout'];
const messages = ['[Exceptions] Send Field Messages', '[Exceptions] Send Non-Field Messages'];
const challenge = '[2FA] Process 2FA challenge';

const invalid = failure(400, {
  errorCode: 'INVALID_REQUEST',
  messages: [{ type: 'ERROR', text: 'A', field: 'amount' }],
});
const invalidWithoutMessages = failure(400, { errorCode: 'INVALID_REQUEST' });
const notJson = failure(415, 'Please log in');
const blocked = failure(403, { $type: 'TwoFaRequiredError', errorCode: 'ACTIVITY_BLOCKED' });
const secondFactor = failure(403, { $type: 'TwoFaRequiredError', errorCode: 'ACCESS_DENIED' });

describe('handleRequestErrors', () => {
  it.each<[string, ServerException, RequestErrorOptions | undefined, string[]]>([
    ['any failure', failure(500), undefined, [alert]],
    ['a failure that its page shows', failure(500), { displayAlert: false }, []],
    ['a page in place of data', notJson, { displayAlert: false }, [alert]],
    ['a failure of a background call', notJson, { ignoreAllExceptions: true, doLogoutIfFails: true }, []],
    ['a failure that ends the session', invalid, { doLogoutIfFails: true }, [logout]],
    ['refused fields', invalid, undefined, messages],
    ['a refusal without messages', invalidWithoutMessages, undefined, []],
    ['a blocked activity', blocked, undefined, [alert]],
  ])('answers %s', (_case, error, options, dispatched) => {
    const { store, seen } = callFailingWith(error, options);
    expect(store.types).toEqual(dispatched);
    expect(seen).toEqual([error]);
    expect(callFailingWith(error, { ...options, rethrow: false }).seen).toEqual(['complete']);
  });

  it('sends messages to their field and to the page', () => {
    const error = failure(400, {
      errorCode: 'INVALID_REQUEST',
      messages: {
        entries: [
          { type: 'WARNING', text: 'A', field: 'amount' },
          { type: 'ERROR', text: 'B', field: 'amount' },
          { type: 'ERROR', text: 'Closed', field: ' ' },
        ],
      },
    });
    const [field, nonField] = callFailingWith(error).store.actions.map((action) => action.payload);
    expect(field).toEqual([expect.objectContaining({ field: 'amount', text: 'A<br>B', type: 1 })]);
    expect(nonField).toEqual([{ type: 'ERROR', text: 'Closed', field: ' ' }]);
  });

  it.each<[string, RequestErrorOptions, string[]]>([
    ['in an alert', {}, [alert]],
    ['not at all where only the page would have failed', { displayAlert: false }, []],
  ])('tells a refusal whose page is gone %s', (_case, options, dispatched) => {
    const [server, store] = [new Subject<unknown>(), new RecordingStore()];
    server.pipe(handleRequestErrors(store, options)).subscribe({ error: () => undefined });
    leavePage();
    server.error(invalid);
    expect(store.types).toEqual(dispatched);
  });

  it('passes one answer on and ends', () => {
    const answers = new Subject<number>();
    const seen: unknown[] = [];
    answers
      .pipe(handleRequestErrors(new RecordingStore()))
      .subscribe({ next: (answer) => seen.push(answer), complete: () => seen.push('complete') });
    answers.next(1);
    answers.next(2);
    expect(seen).toEqual([1, 'complete']);
    expect(answers.observed).toBe(false);
  });

  it('keeps a challenged caller waiting for the answer of the verification', () => {
    const { store, seen } = callFailingWith(secondFactor);
    expect(store.types).toEqual([challenge]);
    expect(seen).toEqual([]);
    store.parked.answer({ saved: true });
    expect(seen).toEqual([{ saved: true }, 'complete']);
    expect(store.parked.closed).toBe(true);

    const answeredWithNothing = callFailingWith(secondFactor);
    answeredWithNothing.store.parked.answer(null);
    expect(answeredWithNothing.seen).toEqual([{}, 'complete']);
  });

  it.each<[string, RequestErrorOptions, unknown]>([
    ['a failure', {}, challengeAbandoned],
    ['a completion where failures are not wanted', { rethrow: false }, 'complete'],
  ])('ends an abandoned caller with %s', (_case, options, end) => {
    const { store, seen } = callFailingWith(secondFactor, options);
    store.parked.abandon();
    store.parked.answer('too late');
    expect(seen).toEqual([end]);
  });

  it('says that a challenge was given up on its page, or in an alert where that is gone', () => {
    const [shown, gone] = [callFailingWith(secondFactor).store, callFailingWith(secondFactor).store];
    shown.parked.abandon();
    leavePage();
    gone.parked.abandon();
    expect([shown.types, gone.types]).toEqual([
      [challenge, ...messages],
      [challenge, alert],
    ]);
  });

  it('lets an overtaken call end without success and without a word', () => {
    const state = {};
    const send = (name: string, isStillWanted?: () => boolean) => {
      const [server, store, seen] = [new Subject<unknown>(), new RecordingStore(), [] as unknown[]];
      server.pipe(handleRequestErrors(store, { isCurrent: latestRequest(state, name, isStillWanted) })).subscribe({
        next: (answer) => seen.push(answer),
        error: (error) => seen.push(error),
      });
      return { server, store, seen };
    };
    let shownId = 1;
    const other = send('list');
    const forFormerPage = send('plan', () => shownId === 1);
    shownId = 2;
    const [answered, refused, challenged, verified] = [send('form'), send('form'), send('form'), send('form')];
    verified.server.error(secondFactor);
    const newest = send('form');
    answered.server.next('late');
    refused.server.error(invalid);
    challenged.server.error(secondFactor);
    verified.store.parked.answer('late');
    forFormerPage.server.next('late');
    for (const call of [answered, refused, challenged, verified, forFormerPage]) {
      expect(call.seen).toEqual([requestOvertaken]);
    }
    expect([...refused.store.types, ...challenged.store.types]).toEqual([]);
    newest.server.next('new');
    other.server.next('other');
    expect([newest.seen, other.seen]).toEqual([['new'], ['other']]);
  });

  it('ends the caller when the challenge can not be started', () => {
    const store = new RecordingStore();
    const reason = failure(500);
    store.outcome = throwError(() => reason);
    expect(callerOf(store, secondFactor)).toEqual([reason]);
  });

  it('works with a state that keeps one caller at a time', () => {
    TestBed.configureTestingModule({ providers: [provideZonelessChangeDetection(), provideStore([ChallengeState])] });
    const store = TestBed.inject(Store);
    const replaced = callerOf(store, secondFactor);
    const waiting = callerOf(store, secondFactor);
    expect([replaced, waiting]).toEqual([[challengeAbandoned], []]);
    TestBed.inject(ChallengeState).waiting?.answer('verified');
    expect(waiting).toEqual(['verified', 'complete']);
  });
});
