import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Actions, ofActionCompleted, Store } from '@ngxs/store';
import { filter } from 'rxjs';
import { requestOvertaken } from '@app/server/errors/silent-failures';
import { TasksFetch } from '@app/store/tasks/tasks.actions';
import { MainTabName, MainTabsFlagTab, MainTabsSelectTab } from '@app/store/main-tabs/main-tabs.actions';
import { MainTabsState } from '@app/store/main-tabs/main-tabs.state';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';

/** The tab bar's tabs; flags the tasks while something new is to be done. */
@Injectable()
export class MainTabsFacade {
  private readonly store = inject(Store);

  readonly tabs$ = this.store.select(MainTabsState.getTabs);

  constructor() {
    inject(Actions)
      .pipe(
        ofActionCompleted(TasksFetch),
        filter(({ result }) => (result.error as unknown) !== requestOvertaken),
        takeUntilDestroyed(),
      )
      .subscribe(({ result }) => {
        const newTasks = result.error ? [] : this.store.selectSnapshot(ActiveTasksState.getNewTasks);
        this.store.dispatch(new MainTabsFlagTab(MainTabName.TASKS, !!newTasks?.length));
      });
    // Without its tasks the tab has no flag; that is all that a failure means here.
    this.store.dispatch(new TasksFetch()).subscribe({ error: () => undefined });
  }

  selectTab(name: string): void {
    this.store.dispatch(new MainTabsSelectTab(name));
  }
}
