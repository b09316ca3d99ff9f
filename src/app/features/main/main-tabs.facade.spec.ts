/*
 * Checks the flag on the tasks tab against the real store states, with a stubbed web service whose
 * answers are swapped between fetches. Apart from one held-back answer the stub replies
 * synchronously, so nothing has to wait between a fetch and the look at the tabs.
 */
import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { firstValueFrom, of, Subject, throwError } from 'rxjs';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { TasksFetch } from '@app/store/tasks/tasks.actions';
import { MainTabsState } from '@app/store/main-tabs/main-tabs.state';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';
import { MainTabsFacade } from './main-tabs.facade';

it('flags the tasks after every fetch, whoever asked for it and however it ended', async () => {
  const entries = [{ id: 1, title: 'Vote', status: 'IDLE' }];
  const post = vi.fn().mockReturnValue(of({ entries }));
  TestBed.configureTestingModule({
    providers: [
      provideStore([MainTabsState, ActiveTasksState]),
      { provide: WebApiService, useValue: { post } },
      MainTabsFacade,
    ],
  });
  // Creating the facade already sends the first fetch, so the stub must have its answer by now.
  const facade = TestBed.inject(MainTabsFacade);
  const flagged = async () => (await firstValueFrom(facade.tabs$)).filter((tab) => tab.flagged).map(({ name }) => name);
  // Goes straight to the store and past the facade, to show that the flag follows the action and
  // not its caller. The empty handler keeps the failing round from surfacing as an unhandled
  // error.
  const fetch = () =>
    TestBed.inject(Store)
      .dispatch(new TasksFetch())
      .subscribe({ error: () => undefined });
  expect(await flagged()).toEqual(['tasks']);

  post.mockReturnValue(throwError(() => ({ StatusCode: 500 })));
  fetch();
  expect(await flagged()).toEqual([]);

  post.mockReturnValue(of({ entries }));
  fetch();
  expect(await flagged()).toEqual(['tasks']);

  // An answer that was overtaken says nothing about what is there.
  const late = new Subject<unknown>();
  // Only the first of the next two fetches gets the held-back answer; the second gets the entries
  // at once. The empty list that then arrives for the first must not clear the flag.
  post.mockReturnValueOnce(late);
  fetch();
  fetch();
  late.next({ entries: [] });
  expect(await flagged()).toEqual(['tasks']);

  // The entry is still there, but one that was ACTED on is no longer new.
  post.mockReturnValue(of({ entries: [{ ...entries[0], status: 'ACTED' }] }));
  fetch();
  expect(await flagged()).toEqual([]);
});
