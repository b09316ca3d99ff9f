import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import {
  SymbolicLinksHandleDocumentLinkRequest,
  SymbolicLinksHandleInternalLinkRequest,
  SymbolicLinksHandleTriggerLinkRequest,
  type TriggerLinkRequest,
} from '@app/interaction/symbolic-links/symbolic-links.actions';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { TasksAcknowledgeTask, TasksDoTaskAction, TasksFetch, TasksRefresh, type TaskItem } from './tasks.actions';
import { toTaskItem, type TaskManagerEntry } from './task-item';

/** What an action does that has a meaning of its own; every other one is the type of a flow. */
export enum TaskActionKind {
  DOCUMENT = 'document',
  ACKNOWLEDGEMENT = 'acknowledgement',
  ACKNOWLEDGE_AND_NAVIGATE = 'navigateToPageWithAcknowledgement',
  NAVIGATE_TO_PAGE = 'navigateToPage',
}

export interface ActiveTasksStateModel extends LoadableModel {
  /** Absent until the first answer. */
  tasks?: TaskItem[];
}

type ActiveTasksContext = StateContext<ActiveTasksStateModel>;

/** What the participant has to do and has done. */
@State<ActiveTasksStateModel>({ name: 'activeTasks', defaults: { isLoading: false, failed: false } })
@Injectable()
export class ActiveTasksState extends ReloadableState<ActiveTasksStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getAllTasks(state: ActiveTasksStateModel): TaskItem[] | undefined {
    return state.tasks;
  }

  @Selector()
  static getNewTasks({ tasks }: ActiveTasksStateModel): TaskItem[] | undefined {
    return tasks?.filter((task) => !task.completed && hasStarted(task));
  }

  @Selector()
  static getCompletedTasks({ tasks }: ActiveTasksStateModel): TaskItem[] | undefined {
    return tasks?.filter((task) => task.completed && hasStarted(task));
  }

  @Selector()
  static isLoading(state: ActiveTasksStateModel): boolean {
    return state.isLoading;
  }

  @Selector()
  static getFailed(state: ActiveTasksStateModel): boolean {
    return state.failed;
  }

  @Action(TasksFetch)
  fetchTasks(context: ActiveTasksContext): Observable<unknown> {
    return this.webApi
      .post<{ entries?: TaskManagerEntry[] | null } | null>('taskManager', 'get', {})
      .pipe(
        loadInto(this, context, (answer) => ({ tasks: (answer?.entries ?? []).map(toTaskItem) }), { expects: false }),
      );
  }

  @Action(TasksRefresh)
  reloadTasks(context: ActiveTasksContext): Observable<unknown> | void {
    return context.getState().tasks ? context.dispatch(new TasksFetch()) : undefined;
  }

  protected loadAgain(context: ActiveTasksContext): Observable<unknown> {
    return context.dispatch(new TasksFetch());
  }

  /** Completes when the document is open or the page is shown. */
  @Action(TasksDoTaskAction)
  doTaskAction(context: ActiveTasksContext, { task, source }: TasksDoTaskAction): Observable<unknown> | void {
    const { action } = task;
    if (!action?.action) {
      return;
    }
    switch (action.action) {
      case TaskActionKind.DOCUMENT:
        return context.dispatch(
          new SymbolicLinksHandleDocumentLinkRequest(action.argumentExtension?.navigateTo as string),
        );
      case TaskActionKind.ACKNOWLEDGEMENT:
      case TaskActionKind.ACKNOWLEDGE_AND_NAVIGATE:
        return context.dispatch(new TasksAcknowledgeTask(task));
      case TaskActionKind.NAVIGATE_TO_PAGE:
        return context.dispatch(new SymbolicLinksHandleInternalLinkRequest(String(action.argument)));
      default:
        return context.dispatch(
          new SymbolicLinksHandleTriggerLinkRequest({
            type: action.action,
            id: task.id,
            source,
            args: action.argument as TriggerLinkRequest['args'],
          }),
        );
    }
  }

  /** The server keeps no record of an acknowledgement; what is left is the page that some tasks name. */
  @Action(TasksAcknowledgeTask)
  acknowledgeTask(
    context: ActiveTasksContext,
    { payload: { action } }: TasksAcknowledgeTask,
  ): Observable<unknown> | void {
    return action?.action === TaskActionKind.ACKNOWLEDGE_AND_NAVIGATE
      ? context.dispatch(new SymbolicLinksHandleInternalLinkRequest(String(action.argument)))
      : undefined;
  }
}

function hasStarted({ startDate }: TaskItem): boolean {
  return !startDate || startDate <= new Date();
}
