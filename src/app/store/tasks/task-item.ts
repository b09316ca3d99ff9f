import type { TaskAction, TaskItem } from './tasks.actions';

/** One entry of the server's task manager. */
export interface TaskManagerEntry {
  id: string | number;
  title: string;
  subTitle?: string;
  planIndex?: number | null;
  descriptionForm?: unknown;
  description?: string;
  periods?: { start: Date; end: Date }[];
  status: 'ACTED' | 'IDLE' | 'ASAP';
  actions?: TaskAction[];
}

export function toTaskItem(entry: TaskManagerEntry): TaskItem {
  const period = entry.periods?.[0];
  const hasPlan = entry.planIndex !== undefined && entry.planIndex !== null;
  return {
    id: entry.id,
    title: entry.title,
    category: hasPlan ? entry.subTitle : undefined,
    descriptionForm: entry.descriptionForm ?? {
      sections: { PLAIN: { content: entry.description, fields: [], mode: 'SEQUENTIAL' } },
    },
    planIndex: entry.planIndex ?? undefined,
    startDate: period?.start,
    endDate: period?.end,
    urgent: entry.status === 'ASAP',
    completed: entry.status === 'ACTED',
    action: entry.actions?.[0],
  };
}
