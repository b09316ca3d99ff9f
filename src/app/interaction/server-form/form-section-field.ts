import { MultiSelectType } from '@app/base/enums';
import type { TableViewItem } from '../display/table-view-item';
import {
  FormSectionFieldHintDisplayMode,
  ICON_RADIO_MEMBERS,
  type DynamicFormColumn,
  type DynamicFormField,
  type DynamicFormMember,
  type DynamicFormOptions,
  type TableMember,
} from './dynamic-form';
import { readDay } from './read-day';
import { buildTableItems } from './table-items';

/** The control that a field becomes. */
export const FormSectionFieldType = {
  TEXT: 'text',
  INLINE: 'inline',
  INPUT: 'input',
  SELECT: 'select',
  CHECKBOX: 'checkbox',
  RADIO: 'radio',
  ICON_RADIO: 'iconRadio',
  TABLE: 'table',
  DATE: 'date',
  PHONE: 'phone',
  TEXTAREA: 'textarea',
  BUTTON: 'button',
} as const;
export type FormSectionFieldType = (typeof FormSectionFieldType)[keyof typeof FormSectionFieldType];

export const FieldInputType = {
  FIELD_OF_NUMBER: 'FieldOfNumber',
  FIELD_OF_TEXT: 'FieldOfText',
  FIELD_OF_TEXTAREA: 'TextAreaFieldOfString',
} as const;
export type FieldInputType = (typeof FieldInputType)[keyof typeof FieldInputType];

/** One choice of a field. */
export interface FormSectionFieldItem {
  code: string | number;
  title: string;
  subtitle: string | null;
}

/** A field as the client renders it. */
export interface FormSectionField {
  type: FormSectionFieldType;
  name: string;
  label?: string | null;
  /** What the participant is asked: the server may ask something else under the same name later on. */
  question?: string | null;
  hint?: string | null;
  visible: boolean;
  required?: boolean;
  readonly?: boolean;
  value?: unknown;
  displayValue?: string | null;
  maxLength?: number | null;
  maxRows?: number | null;
  min?: number | Date | null;
  max?: number | Date | null;
  precision?: number | null;
  /** The server's type of the field. */
  inputType?: string;
  validationExpression?: string | null;
  validationMessage?: string | null;
  hintDisplayMode?: FormSectionFieldHintDisplayMode;
  searchHint?: string | null;
  items?: readonly FormSectionFieldItem[] | null;
  columns?: readonly DynamicFormColumn[] | null;
  members?: readonly TableMember[] | null;
  groupBy?: string | null;
  tableItems?: readonly TableViewItem[];
  /** The position of the entry that is the title of its row. */
  primaryEntryIndex?: number | null;
  mainValueIndex?: number | null;
  /** Shown inside a text, and so without a control. Missing until a text names the field. */
  usedInContent?: boolean;
}

/** The rules apply in this order; having a key counts, whatever its value. */
export function getFormSectionFieldType(field: DynamicFormField): FormSectionFieldType {
  const { $type = '', input } = field;
  if ('columns' in field) {
    return FormSectionFieldType.TABLE;
  }
  if ($type.includes('GraphicalMultiField')) {
    return showsPictures(field) ? FormSectionFieldType.ICON_RADIO : FormSectionFieldType.BUTTON;
  }
  if ('members' in field) {
    return typeOfChoice(field);
  }
  if (input !== true) {
    return $type.includes('OfText') ? FormSectionFieldType.TEXT : FormSectionFieldType.INLINE;
  }
  if ($type.includes('OfDate')) {
    return FormSectionFieldType.DATE;
  }
  if ($type.includes('OfPhone')) {
    return FormSectionFieldType.PHONE;
  }
  return $type.includes('TextAreaField') ? FormSectionFieldType.TEXTAREA : FormSectionFieldType.INPUT;
}

export function toFormSectionField(
  field: DynamicFormField,
  isFormReadonly = false,
  options?: Partial<DynamicFormOptions>,
): FormSectionField {
  const { $type = '' } = field;
  const isChoice = 'members' in field && !('columns' in field);
  const isDate = $type.includes('OfDate');
  const hasPrecision = !(field.input === true && (isDate || $type.includes('OfPhone')));
  const model: FormSectionField = {
    type: getFormSectionFieldType(field),
    name: field.name ?? '',
    label: field.label,
    hint: options?.handleDescriptionAsHint ? field.description : field.hint,
    visible: field.visible === true,
    required: field.mandatory === true && field.readonly !== true && field.disabled !== true,
    readonly: isFormReadonly || !!field.readonly,
    value: isDate ? readDay(field.value) : field.value,
    displayValue: field.displayValue,
    maxLength: field.maxLength,
    maxRows: field.maxRows ?? null,
    min: readDay(field.min) as number | Date | null | undefined,
    max: readDay(field.max) as number | Date | null | undefined,
    precision: hasPrecision ? field.precision : null,
    inputType: $type,
    validationExpression: field.validationExpression,
    validationMessage: field.validationMessage,
    hintDisplayMode: options?.hintDisplayMode ?? FormSectionFieldHintDisplayMode.TEXT,
    ...('searchHint' in field && { searchHint: field.searchHint }),
  };
  if ('columns' in field) {
    const table = { ...model, columns: field.columns, members: rowsOf(field), groupBy: field.groupBy };
    table.tableItems = buildTableItems(table);
    return table;
  }
  if (isChoice && field.multiSelectType === MultiSelectType.MULTIPLE) {
    model.value = field.values ?? [];
  }
  return { ...model, items: isChoice ? itemsOf(field) : null };
}

/** The field that carries a piece of the section's text. */
export function createContentField(html: string, name = 'CONTENT'): FormSectionField {
  return { type: FormSectionFieldType.TEXT, name, visible: true, usedInContent: true, value: html };
}

function showsPictures({ members }: DynamicFormField): boolean {
  return !!members && Object.values(members).every((member) => ICON_RADIO_MEMBERS.includes(member as string));
}

function typeOfChoice({ multiSelectType }: DynamicFormField): FormSectionFieldType {
  if (multiSelectType === MultiSelectType.MULTIPLE) {
    return FormSectionFieldType.CHECKBOX;
  }
  return multiSelectType === MultiSelectType.SINGLE_EXPANDED ? FormSectionFieldType.RADIO : FormSectionFieldType.SELECT;
}

function rowsOf({ members }: DynamicFormField): readonly TableMember[] | null | undefined {
  return members && (Object.values(members) as TableMember[]);
}

function itemsOf({ $type = '', members }: DynamicFormField): FormSectionFieldItem[] {
  const hasNumbers = $type.endsWith('OfNumber');
  return Object.entries(members ?? {}).map(([key, member]: [string, unknown]) => ({
    code: hasNumbers ? Number(key) : key,
    ...textsOf(key, member),
  }));
}

function textsOf(key: string, member: unknown): Pick<FormSectionFieldItem, 'title' | 'subtitle'> {
  if (typeof member !== 'object' || member === null) {
    return { title: String(member ?? '') || key, subtitle: null };
  }
  const { name, description } = member as DynamicFormMember;
  return { title: name ?? key, subtitle: description ?? null };
}
