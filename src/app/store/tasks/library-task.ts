import { ProcessingStatus } from '@app/base/enums';
import { ToTimeless } from '@app/base/formatting';
import type { FilterItem } from '@app/interaction/filters/filters.types';
import type { TaskAction } from './tasks.actions';

/** One election in the server's library of tasks. */
export interface LibraryTaskEntry {
  id: string | number;
  description?: string | null;
  name?: string | null;
  electionCategoryName?: string | null;
  startDate?: Date | null;
  endDate?: Date | null;
  date?: Date | null;
  status?: string | null;
  /** The flow that shows the election. */
  action: string;
  electionId?: string | number | null;
  historicElections?: LibraryTaskEntry[] | null;
  submitUser?: unknown;
}

export interface LibraryTask {
  id: string | number;
  title: string;
  category?: string | null;
  startDate?: Date | null;
  endDate?: Date | null;
  /** A day without a time. */
  recordDate?: Date;
  status?: string | null;
  completed: boolean;
  action: TaskAction;
  year?: string;
  /** Earlier submissions of the same election. */
  history?: LibraryTask[];
  /** Who submitted it. */
  infoMessage?: string;
}

export function toLibraryTask(entry: LibraryTaskEntry): LibraryTask {
  return {
    id: entry.id,
    title: entry.description ?? entry.name ?? '',
    category: entry.electionCategoryName,
    startDate: entry.startDate,
    endDate: entry.endDate,
    recordDate: entry.date ? ToTimeless(entry.date) : undefined,
    status: entry.status,
    completed: entry.status === ProcessingStatus.COMPLETED,
    action: { action: entry.action, argument: entry.electionId },
    year: yearOf(entry),
    history: entry.historicElections?.map(toLibraryTask),
    infoMessage: entry.submitUser == null ? undefined : String(entry.submitUser),
  };
}

export function toLibraryTaskFilterItem(entry: LibraryTaskEntry): FilterItem {
  return { id: entry.id, type: entry.electionCategoryName, status: entry.status, year: yearOf(entry) };
}

function yearOf({ date }: LibraryTaskEntry): string | undefined {
  return date ? String(date.getFullYear()) : undefined;
}
