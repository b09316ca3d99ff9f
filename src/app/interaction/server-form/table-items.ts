import {
  TableInputFieldType,
  type TableViewEntry,
  type TableViewInputField,
  type TableViewItem,
} from '../display/table-view-item';
import { groupAndTotalItems } from '../display/total-item';
import type { DynamicFormColumn, TableMember } from './dynamic-form';
import type { FormSectionField } from './form-section-field';
import { readDay } from './read-day';

export const TableColumnType = {
  COLUMN_FIELD_OF_NUMBER: 'ColumnFieldOfNumber',
  COLUMN_FIELD_OF_INTEGER: 'ColumnFieldOfInteger',
  COLUMN_FIELD_OF_DATE: 'ColumnFieldOfDate',
  COLUMN_FIELD_OF_STRING: 'ColumnFieldOfString',
  COLUMN_FIELD_OF_BOOLEAN: 'ColumnFieldOfBoolean',
  DYNAMIC_MULTI_FIELD_OF_STRING: 'DynamicMultiFieldOfString',
} as const;
export type TableColumnType = (typeof TableColumnType)[keyof typeof TableColumnType];

const MAX_DECIMALS = 6;

const isCheckColumn = ({ input, $type }: DynamicFormColumn): boolean =>
  input === true && $type === TableColumnType.COLUMN_FIELD_OF_BOOLEAN;

/** The column that the participant fills in. */
export function inputColumnOf({ columns }: Pick<FormSectionField, 'columns'>): DynamicFormColumn | undefined {
  return columns?.find(({ input }) => input === true);
}

/**
 * The rows of a table field, in groups and with their total. A row's `id` is the place of its member in the server's
 * list, its `controlName` the row's own place. Also tells the field which entry is the title.
 */
export function buildTableItems(field: FormSectionField): TableViewItem[] {
  const { columns, members } = field;
  if (!columns || !members) {
    return [];
  }
  const check = columns.find(isCheckColumn);
  // A check box is labelled by the row's first entry. Every column keeps an entry, so that totals and groups find theirs.
  const ordered = check ? [check, ...columns.filter((column) => column !== check)] : columns;
  field.primaryEntryIndex = check ? 0 : null;
  field.mainValueIndex = null;

  const rows = members.map((member, id): TableViewItem => {
    const entries = ordered.map((column) => (column === check ? { value: column.label } : entryOf(column, member)));
    return { id, name: field.name, disabled: !!field.readonly, entries, ...inputOf(field, member) };
  });
  const totals = ordered.flatMap(({ totaling }, position) => (totaling === true ? [position] : []));
  const group = ordered.findIndex(({ name }) => name !== undefined && name === field.groupBy);
  const items = groupAndTotalItems(rows, totals, field.primaryEntryIndex, group) ?? [];
  return items.map((item, position) => ({ ...item, controlName: String(position) }));
}

function entryOf({ name = '', label, input, $type }: DynamicFormColumn, member: TableMember): TableViewEntry | null {
  const value = $type === TableColumnType.COLUMN_FIELD_OF_DATE ? readDay(member[name]) : member[name];
  return input === true || value === null || value === undefined ? null : { label: label ?? name, value };
}

function inputOf(field: FormSectionField, member: TableMember): Partial<TableViewItem> {
  const column = inputColumnOf(field);
  const own = column && typedInput(column, member);
  if (!own) {
    return {};
  }
  const { label, visible, mandatory } = column;
  const disabled = !!column.disabled || !!column.readonly;
  const inputField: TableViewInputField = {
    ...own,
    hint: field.hint,
    visible: typeof visible === 'string' || visible === true,
    label,
    disabled,
    required: !!mandatory && !disabled,
  };
  const isCheck = own.type === TableInputFieldType.CHECKBOX;
  return { inputField, ...(isCheck && { selectable: true, selected: own.value === true }) };
}

function typedInput(column: DynamicFormColumn, member: TableMember): TableViewInputField | null {
  const { $type, name = '', memberSource } = column;
  const value = member[name];
  // The server's first value for all rows; what a row holds already must not be lost for want of one.
  const text = { type: TableInputFieldType.INPUT, value: column.value ?? value };
  switch ($type) {
    case TableColumnType.DYNAMIC_MULTI_FIELD_OF_STRING: {
      const choices = Object.entries((member[memberSource ?? ''] ?? {}) as Record<string, string>);
      const lookupItems = choices.map(([code, title]) => ({ code, title }));
      return { type: TableInputFieldType.SELECT, value, lookupItems };
    }
    case TableColumnType.COLUMN_FIELD_OF_BOOLEAN:
      return { type: TableInputFieldType.CHECKBOX, value };
    case TableColumnType.COLUMN_FIELD_OF_INTEGER:
      return { ...text, inputType: 'number' };
    case TableColumnType.COLUMN_FIELD_OF_NUMBER:
      return { ...text, inputType: 'number', maxDecimals: MAX_DECIMALS };
    case TableColumnType.COLUMN_FIELD_OF_STRING:
      return { ...text, inputType: 'text' };
    default:
      return null;
  }
}
