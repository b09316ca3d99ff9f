import type { FilterSource } from '@app/interaction/filters/filters.types';

export class TasksFetchLibraryTasks {
  static readonly type = '[Tasks] Fetch Library Tasks';
  /** Of a single plan the server has no list. */
  constructor(public readonly id?: string) {}
}

export class TasksRefreshLibraryTasks {
  static readonly type = '[Tasks] Refresh Library Tasks';
}

/** Hands the chips that are chosen now to the page of filters. */
export class TasksResetTaskFilters {
  static readonly type = '[Tasks] Reset Task Filters';
  constructor(public readonly source: FilterSource) {}
}
