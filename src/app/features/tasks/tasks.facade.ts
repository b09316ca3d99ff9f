/*
 * Joins the task selectors into one view for the page, requests the tasks and sends a task's
 * action to the store.
 */
import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import { TriggerSource } from '@app/base/enums';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { TasksDoTaskAction, TasksFetch, type TaskItem } from '@app/store/tasks/tasks.actions';
import { ActiveTasksState } from '@app/store/tasks/active-tasks.state';

/**
 * A null list counts as empty, so noData is true when neither list holds a task, even while
 * pageLoading is still true.
 */
const getViewState = createSelector(
  [
    ActiveTasksState.getNewTasks,
    ActiveTasksState.getCompletedTasks,
    ActiveTasksState.isLoading,
    ActiveTasksState.getFailed,
  ],
  (newTasks, completedTasks, pageLoading, pageLoadingFailed) => ({
    newTasks,
    completedTasks,
    pageLoading,
    pageLoadingFailed,
    noData: !newTasks?.length && !completedTasks?.length,
  }),
);

/** What the participant has to do and has done. */
@Injectable({ providedIn: 'root' })
export class TasksFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getViewState);

  constructor() {
    // Runs once per application, as the service is a root singleton.
    this.store.dispatch(new TasksFetch());
  }

  /** The task's button is busy until the document is open or the page shown. */
  doTaskAction(task: TaskItem): void {
    // Must equal the name of the widget's button: id 42 becomes '42' in both places.
    const target = String(task.id);
    this.loadingService.dispatch(new TasksDoTaskAction(task, TriggerSource.TASK_MANAGER), { target });
  }
}
