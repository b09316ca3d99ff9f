import type { ServerMessage } from '@app/base/types';
import type { LookupListItem } from '../lookup-list/lookup-list-item';

export const TableInputFieldType = { INPUT: 'input', CHECKBOX: 'checkbox', SELECT: 'select' } as const;
export type TableInputFieldType = (typeof TableInputFieldType)[keyof typeof TableInputFieldType];

/** One cell of a row. */
export interface TableViewEntry {
  /** Translation key or HTML text: of a line below the title, or the unit after the main value. */
  label?: string | null;
  value?: unknown;
}

/** The field inside a row in which the participant enters a value. */
export interface TableViewInputField {
  type?: TableInputFieldType;
  inputType?: string;
  value?: unknown;
  label?: string | null;
  hint?: string | null;
  required?: boolean;
  updateOn?: 'blur' | 'change' | 'submit';
  disabled?: boolean;
  visible?: boolean;
  maxDecimals?: number;
  /** The choices of a select field. */
  lookupItems?: readonly LookupListItem<string | number>[];
}

/** One row of a table. */
export interface TableViewItem {
  entries?: readonly (TableViewEntry | null)[] | null;
  index?: number;
  id?: number | string;
  /** The field of a form that the row belongs to. */
  name?: string;
  /** The row's control in that field's form array. */
  controlName?: string;
  /** How many lines the title takes where that is known; otherwise it gets all that its table allows. */
  titleLines?: number;
  selectable?: boolean;
  selected?: boolean;
  disabled?: boolean;
  clickable?: boolean;
  /** Marks a row that stands for a group, even an empty one. */
  children?: readonly unknown[] | null;
  totalItem?: boolean;
  /** Heading above this row, the first of its group. */
  groupItem?: { title: string } | null;
  messages?: readonly (ServerMessage | string)[] | null;
  inputField?: TableViewInputField | null;
}
