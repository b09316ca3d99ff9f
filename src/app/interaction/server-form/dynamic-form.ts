import type { FormSectionMode, MultiSelectType } from '@app/base/enums';
import type { ServerMessage, ServerRecord } from '@app/base/types';

/** The codes or rows of a choice, by the server's type of the field. */
export interface DynamicFormMember {
  name?: string | null;
  description?: string | null;
}

/** One row of a table field: its values by the names of the columns. */
export type TableMember = Readonly<Record<string, unknown>>;

/** A column of a table field. */
export interface DynamicFormColumn extends ServerRecord {
  name?: string;
  label?: string | null;
  /** The participant fills it in; only the first such column is used. */
  input?: boolean | null;
  /** What the fields of a number or text column hold at first. */
  value?: unknown;
  /** Any text counts as visible. */
  visible?: boolean | string | null;
  readonly?: boolean | null;
  disabled?: boolean | null;
  mandatory?: boolean | null;
  /** Names the value of a row that holds the row's own choices. */
  memberSource?: string | null;
  /** Summed up in a row of its own. */
  totaling?: boolean | null;
}

/** A field as the server describes it. */
export interface DynamicFormField extends ServerRecord {
  /** Also the name under which the value is sent back. */
  name?: string;
  label?: string | null;
  description?: string | null;
  hint?: string | null;
  visible?: boolean | null;
  mandatory?: boolean | null;
  readonly?: boolean | null;
  disabled?: boolean | null;
  input?: boolean | null;
  value?: unknown;
  /** The chosen codes of a multiple choice. */
  values?: readonly (string | number)[] | null;
  /** The masked text of a value that the server keeps hidden. */
  displayValue?: string | null;
  maxLength?: number | null;
  maxRows?: number | null;
  min?: number | Date | string | null;
  max?: number | Date | string | null;
  /** 10 to the power of the decimals. */
  precision?: number | null;
  validationExpression?: string | null;
  validationMessage?: string | null;
  searchHint?: string | null;
  /** The titles of a choice by code, or the rows of a table. */
  members?: Readonly<Record<string, string | DynamicFormMember | null>> | readonly TableMember[] | null;
  multiSelectType?: MultiSelectType | null;
  columns?: readonly DynamicFormColumn[] | null;
  /** The column whose values group the rows. */
  groupBy?: string | null;
}

export interface DynamicFormSection extends ServerRecord {
  mode?: FormSectionMode | null;
  /** Markup with placeholders of fields. */
  content?: string | null;
  fields?: readonly DynamicFormField[] | null;
  /** Makes the section fold. */
  accordionData?: { title?: string | null; expanded?: boolean | null } | null;
  legacySnapshot?: boolean | null;
  /** The section's key in the form; the renderer sets it. */
  name?: string;
  /** Of the first form that a page shows; one that the server sends later brings its own values. */
  isFirst?: boolean;
}

/** A form that the server describes. */
export interface DynamicForm extends ServerRecord {
  sections?: Readonly<Record<string, DynamicFormSection | null>> | null;
  messages?: { entries?: readonly ServerMessage[] | null } | null;
  financialInstitution?: unknown;
}

/** What a field of a form goes back to the server with. */
export interface DynamicFormFieldData {
  /** The name of the field's section. */
  formId: string;
  name: string;
  value: unknown;
  /** Goes back only with a masked value that nobody changed. */
  displayValue: string | null;
}

/** The values of a form by the names of the fields. */
export type DynamicFormData = Record<string, DynamicFormFieldData>;

export const FormSectionFieldHintDisplayMode = { TEXT: 'text', MODAL: 'modal' } as const;
export type FormSectionFieldHintDisplayMode =
  (typeof FormSectionFieldHintDisplayMode)[keyof typeof FormSectionFieldHintDisplayMode];

/** How a page wants a form rendered. */
export interface DynamicFormOptions {
  /** Style classes of the section's texts. */
  textClasses: string;
  /** Fields that no text names get their controls after the last text. */
  includeUnusedFormFields: boolean;
  handleDescriptionAsHint: boolean;
  hintDisplayMode: FormSectionFieldHintDisplayMode;
}

export const DEFAULT_DYNAMIC_FORM_OPTIONS: DynamicFormOptions = {
  textClasses: 'P1',
  includeUnusedFormFields: true,
  handleDescriptionAsHint: false,
  hintDisplayMode: FormSectionFieldHintDisplayMode.TEXT,
};

/** The form with other fields in each of its sections. */
export function withFields(
  form: DynamicForm,
  change: (fields: readonly DynamicFormField[]) => readonly DynamicFormField[],
): DynamicForm {
  const sections = Object.entries(form.sections ?? {}).map(([name, section]) => [
    name,
    section?.fields ? { ...section, fields: change(section.fields) } : section,
  ]);
  return form.sections ? { ...form, sections: Object.fromEntries(sections) } : form;
}

/** "##name##", or "##name:code##" for one choice of a field. */
export const PLACEHOLDER_PATTERN = /##([\w.]+)(?::(\w+))?##/g;

export const SECTION_DIVIDER = '<!-- SECTION_DIVIDER -->';

/** The choices that are shown as pictures. */
export const ICON_RADIO_MEMBERS: readonly string[] = [
  'like',
  'dislike',
  'very-sad-face',
  'sad-face',
  'neutral-face',
  'happy-face',
  'very-happy-face',
];
