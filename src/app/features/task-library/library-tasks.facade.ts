import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { TriggerSource } from '@app/base/enums';
import { AlertQueue, type AlertConfig } from '@app/server/actions/alert.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { LibraryTask } from '@app/store/tasks/library-task';
import { TasksFetchLibraryTasks, TasksResetTaskFilters } from '@app/store/tasks/library-tasks.actions';
import { LibraryTasksState } from '@app/store/tasks/library-tasks.state';
import { TasksDoTaskAction } from '@app/store/tasks/tasks.actions';

const getViewState = createSelector(
  [LibraryTasksState.getState, LibraryTasksState.getTaskGroupsByYear],
  ({ isLoading, failed, filteredTasks, showFilters, filters }, tasksByYear) => ({
    tasksByYear,
    pageLoading: isLoading,
    pageLoadingFailed: failed,
    filteredTasks,
    showFilters,
    selectedFiltersCount: filters.filter(({ isSelected }) => isSelected).length,
    noData: !tasksByYear.length,
  }),
);

/** The participant's elections of all years. */
@Injectable({ providedIn: 'root' })
export class LibraryTasksFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly libraryTasksViewState$ = this.store.select(getViewState);

  getTasks(): void {
    this.store.dispatch(new TasksFetchLibraryTasks());
  }

  resetTaskFilters(): void {
    this.store.dispatch(new TasksResetTaskFilters(FilterSource.LIBRARY_TASKS));
  }

  openTask(task: LibraryTask): void {
    if (!this.loadingService.isLoading) {
      this.loadingService.startLoading({ until: TasksDoTaskAction });
      this.store.dispatch(new TasksDoTaskAction(task, TriggerSource.LIBRARY));
    }
  }

  sendAlertAction(alert: AlertConfig): void {
    this.store.dispatch(new AlertQueue(alert));
  }
}
