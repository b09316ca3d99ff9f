import type { TriggerSource } from '@app/base/enums';

/** What following a task does. */
export interface TaskAction {
  /** Translation key of the button. */
  title?: string;
  /** One of the task action kinds, or else the type of the flow to start. */
  action: string;
  argument?: unknown;
  /** Where a document task's document lies at the server. */
  argumentExtension?: { navigateTo: string };
}

/** One task that the server puts before the participant. */
export interface TaskItem {
  id: string | number;
  title: string;
  category?: string;
  /** The description as a form that the server describes. */
  descriptionForm?: unknown;
  planIndex?: number;
  startDate?: Date;
  endDate?: Date;
  urgent: boolean;
  completed: boolean;
  action?: TaskAction;
}

export class TasksDoTaskAction {
  static readonly type = '[Tasks] Do task action';
  constructor(
    public readonly task: Pick<TaskItem, 'id' | 'action'>,
    public readonly source: TriggerSource,
  ) {}
}

export class TasksFetch {
  static readonly type = '[Tasks] Fetch';
}

/** Fetches the tasks again where they have been fetched before. */
export class TasksRefresh {
  static readonly type = '[Tasks] Refresh';
}

export class TasksAcknowledgeTask {
  static readonly type = '[Tasks] Acknowledge task';
  constructor(public readonly payload: Pick<TaskItem, 'id' | 'action'>) {}
}
