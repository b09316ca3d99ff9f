import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { From, type Group } from '@app/base/sequences';
import { loadInto, type LoadableModel } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { keepFiltered, offerFilters, type OfferedFilters } from '@app/interaction/filters/build-filters';
import { FiltersApplyFilterResults, FiltersInitializeFilters } from '@app/interaction/filters/filters.actions';
import { FilterSource } from '@app/interaction/filters/filters.types';
import { ReloadableState } from '@app/interaction/loading/reloadable-state';
import { toLibraryTask, toLibraryTaskFilterItem, type LibraryTask, type LibraryTaskEntry } from './library-task';
import { TasksFetchLibraryTasks, TasksRefreshLibraryTasks, TasksResetTaskFilters } from './library-tasks.actions';

export interface LibraryTasksStateModel extends LoadableModel, OfferedFilters {
  id?: string;
  /** Absent while they are being fetched. */
  tasks?: readonly LibraryTask[];
  filteredTasks: readonly LibraryTask[];
}

type LibraryTasksContext = StateContext<LibraryTasksStateModel>;

/** The participant's elections of all years. */
@State<LibraryTasksStateModel>({
  name: 'libraryTasks',
  defaults: {
    tasks: [],
    filteredTasks: [],
    filters: [],
    filterItems: [],
    showFilters: false,
    isLoading: false,
    failed: false,
  },
})
@Injectable()
export class LibraryTasksState extends ReloadableState<LibraryTasksStateModel> {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getState(state: LibraryTasksStateModel): LibraryTasksStateModel {
    return state;
  }

  @Selector()
  static getFilteredTasks(state: LibraryTasksStateModel): readonly LibraryTask[] {
    return state.filteredTasks;
  }

  /** The years in the order in which the server lists them. */
  @Selector()
  static getTaskGroupsByYear({ filteredTasks }: LibraryTasksStateModel): Group<string | undefined, LibraryTask>[] {
    return From(filteredTasks)
      .GroupBy(({ year }) => year)
      .ToList();
  }

  @Action(TasksFetchLibraryTasks)
  fetchLibraryTasks(context: LibraryTasksContext, { id }: TasksFetchLibraryTasks): Observable<unknown> | void {
    if (id !== undefined) {
      return;
    }
    context.patchState({ id, tasks: undefined, showFilters: false });
    return this.webApi
      .get<{ entries?: LibraryTaskEntry[] | null } | null>('tasks', 'library')
      .pipe(loadInto(this, context, (answer) => libraryOf(answer?.entries ?? []), { expects: false }));
  }

  @Action(TasksRefreshLibraryTasks)
  reloadTasks(context: LibraryTasksContext): Observable<unknown> | void {
    return context.getState().tasks ? context.dispatch(new TasksFetchLibraryTasks()) : undefined;
  }

  protected loadAgain(context: LibraryTasksContext): Observable<unknown> {
    return context.dispatch(new TasksFetchLibraryTasks(context.getState().id));
  }

  @Action(FiltersApplyFilterResults)
  applyFilterResults(context: LibraryTasksContext, { payload }: FiltersApplyFilterResults): void {
    if (payload.source === FilterSource.LIBRARY_TASKS) {
      const filteredTasks = keepFiltered(context.getState().tasks, payload.filteredItems);
      context.patchState({ filters: payload.filters, filteredTasks });
    }
  }

  @Action(TasksResetTaskFilters)
  resetTaskFilters(context: LibraryTasksContext, { source }: TasksResetTaskFilters): Observable<unknown> | void {
    if (source === FilterSource.LIBRARY_TASKS) {
      const { filters, filterItems: items } = context.getState();
      return context.dispatch(new FiltersInitializeFilters({ filters, items, source }));
    }
  }
}

function libraryOf(entries: readonly LibraryTaskEntry[]): Partial<LibraryTasksStateModel> {
  const tasks = entries.map(toLibraryTask);
  return {
    tasks,
    filteredTasks: tasks,
    ...offerFilters(entries.map(toLibraryTaskFilterItem), 'TYPE', 'STATUS', 'YEAR'),
  };
}
