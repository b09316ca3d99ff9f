import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, State, Store } from '@ngxs/store';
import { identity, Subject } from 'rxjs';
import { AlertQueue, type AlertConfig } from '@app/server/actions/alert.actions';
import { LoadingStopLoader } from '@app/server/actions/loading.actions';
import { ExceptionClearAll } from '@app/server/errors/exception.actions';
import { ExceptionState } from '@app/server/errors/exception.state';
import { leavePage } from '@app/server/errors/page-on-screen';
import { ServerException } from '@app/server/web-api/server-exception';
import { LoadingStartLoading } from '../loading/loading.actions';
import { OpenQuestions } from '../alert/questions';
import { FLOW_STATE } from '../flow/flow.types';
import { LoadingState } from '../loading/loading.state';
import { LastingChanges } from './lasting-changes';

@State({ name: FLOW_STATE, defaults: { currentFlow: null, run: 0 } })
@Injectable()
class TestFlowState {}

describe('a change whose answer was lost', () => {
  let store: Store;
  let changes: LastingChanges;
  let calls: Subject<unknown>[];
  let questions: AlertConfig[];
  let fetches: number;
  let owner: object;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideStore([ExceptionState, LoadingState, TestFlowState])] });
    store = TestBed.inject(Store);
    changes = TestBed.inject(LastingChanges);
    [owner, calls, questions, fetches] = [{}, [], [], 0];
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(AlertQueue))
      .subscribe(({ payload }) => questions.push(payload));
  });

  function press(subject?: string): string[] {
    const outcome: string[] = [];
    changes
      .make(owner, 'submit', {
        subject,
        send: () => {
          calls.push(new Subject());
          return calls.at(-1)!;
        },
        receive: identity,
        fetchAnew: () => {
          fetches++;
          return new Subject();
        },
      })
      .subscribe({ next: () => outcome.push('done'), error: () => outcome.push('not done') });
    return outcome;
  }

  const lose = () => calls.at(-1)!.error(new ServerException(null, 0, 'error'));
  const run = (number: number) => store.reset({ ...store.snapshot(), flow: { currentFlow: 'order', run: number } });
  const texts = () => store.selectSnapshot(ExceptionState.getNonFieldExceptions).map(({ text }) => text);

  /** The last button of the question repeats the change. */
  async function answer(button: number): Promise<void> {
    const question = questions.at(-1)!;
    TestBed.inject(OpenQuestions).end(question, question.actions.at(button)!.action as string);
    await new Promise((resolve) => setTimeout(resolve));
  }

  it('is made again only after a yes, each time', async () => {
    press();
    lose();
    expect([texts(), fetches]).toEqual([['global.error.Timeout'], 1]);

    const refused = press();
    await answer(0);
    expect([refused, calls.length, texts()]).toEqual([['not done'], 1, ['global.error.Timeout']]);

    store.dispatch(new LoadingStartLoading({ target: 'button' }));
    const repeated = press();
    press();
    expect([calls.length, questions.length]).toEqual([1, 2]);
    // As any alert does.
    store.dispatch(new LoadingStopLoader());
    await answer(-1);
    expect([calls.length, store.selectSnapshot(LoadingState.getLoading)]).toEqual([2, true]);
    calls[1].next({});
    calls[1].complete();
    expect([repeated, store.selectSnapshot(LoadingState.getLoading)]).toEqual([['done'], false]);
    press();
    expect([calls.length, questions.length]).toEqual([3, 2]);
  });

  it('is told of when it is refused without a word', () => {
    press();
    calls[0].error(new ServerException('{"errorCode":"INVALID_REQUEST"}', 400, 'Bad Request'));
    const [told] = store.selectSnapshot(ExceptionState.getGlobalExceptions);
    expect([told.Message, texts()]).toEqual(['global.error.ApplicationError', []]);
  });

  it('stands in the way of no other: not of another account, nor of an order that was entered anew', () => {
    press('first account');
    lose();
    press('second account');
    lose();
    run(1);
    press();
    lose();
    run(2);
    press();
    expect([calls.length, questions.length]).toEqual([4, 0]);
  });

  it('goes on being told whatever else succeeds on its page, until it has succeeded itself', async () => {
    const succeed = () => {
      calls.at(-1)!.next({});
      calls.at(-1)!.complete();
    };
    press('first account');
    lose();
    // As any press does.
    store.dispatch(new ExceptionClearAll());
    press('second account');
    succeed();
    expect(texts()).toEqual(['global.error.Timeout']);
    press('first account');
    await answer(-1);
    succeed();
    expect(texts()).toEqual([]);
  });

  it('is neither told nor made again on another page than its own', async () => {
    press();
    lose();
    store.dispatch(new ExceptionClearAll());
    const late = press();
    leavePage();
    await answer(-1);
    expect([late, calls.length, texts()]).toEqual([['not done'], 1, []]);
    press();
    expect(questions).toHaveLength(2);
  });

  it('keeps nobody from the same change in another wizard while its answer is awaited', () => {
    run(1);
    press();
    press();
    expect(calls).toHaveLength(1);
    run(2);
    press();
    expect(calls).toHaveLength(2);
  });
});
