import { ToString } from '@app/base/formatting';

/** One section of what a wizard shows before an account is saved. */
export interface SummarySection {
  /** Translation key. */
  title: string | null;
  entries: SummaryEntry[];
}

export interface SummaryEntry {
  /** Translation key, or a text of the server. */
  label: string;
  /** A value as the server sent it, shown by the rule for its type. */
  value: unknown;
}

/** A section without the entries that would show nothing, such as a masked value that is missing. */
export function toFilledSection(title: string | null, entries: SummaryEntry[]): SummarySection {
  return { title, entries: entries.filter(({ value }) => ToString(value) !== '') };
}
