import { type AbstractControl, type FormArray, type FormGroup } from '@angular/forms';
import { loadedPhoneNumberRules } from '@app/base/phone';
import { Equals } from '@app/base/types';
import {
  buildTableItems,
  FieldInputType,
  FormSectionFieldType,
  inputColumnOf,
  TableColumnType,
  type DynamicFormFieldData,
  type FormSectionField,
  type TableMember,
} from '@app/ui/server-form';
import { isSameCode } from '../forms/choice/is-same-code';
import { FieldFormControl, isEmpty } from '../forms/model';
import { countryControlName } from '../forms/phone-input/phone-validator';

const valueless: readonly string[] = [FormSectionFieldType.INLINE, FormSectionFieldType.TEXT];
const numberColumns: readonly (string | undefined)[] = [
  TableColumnType.COLUMN_FIELD_OF_INTEGER,
  TableColumnType.COLUMN_FIELD_OF_NUMBER,
];

/** What the fields of a section hold, as the server wants it back. */
export function readSectionData(
  formId: string,
  fields: readonly FormSectionField[],
  group: FormGroup,
): DynamicFormFieldData[] {
  return fields
    .filter(({ type }) => !valueless.includes(type))
    .map((field) => {
      const control = controlOf(group, field.name);
      const displayValue = (control instanceof FieldFormControl && control.displayValue) || null;
      return { formId, name: field.name, value: valueOf(field, control, group), displayValue };
    });
}

/** Names of the server may hold dots, which would lead to nested controls. */
export function controlOf(group: FormGroup, name: string): AbstractControl | null {
  return Object.hasOwn(group.controls, name) ? group.controls[name] : null;
}

function valueOf(field: FormSectionField, control: AbstractControl | null, group: FormGroup): unknown {
  switch (field.type) {
    case FormSectionFieldType.CHECKBOX: {
      const codes = ((control as FormArray | null)?.getRawValue() ?? []).filter((code: unknown) => code !== false);
      return codes.length ? codes : null;
    }
    case FormSectionFieldType.TABLE:
      return membersOf(field, control as FormArray | null);
    case FormSectionFieldType.PHONE: {
      const country = controlOf(group, countryControlName(field.name))?.value as string | null;
      return isEmpty(control?.value) ? null : toInternationalNumber(String(control?.value), country);
    }
    default: {
      const value: unknown = control ? control.value : field.value;
      return field.inputType === FieldInputType.FIELD_OF_NUMBER ? toNumber(value) : (value ?? null);
    }
  }
}

/** The rows as the server sent them, each with what was entered in its own row of the table. */
function membersOf(field: FormSectionField, array: FormArray | null): unknown[] {
  const column = inputColumnOf(field);
  return (field.members ?? []).map((member, id) => {
    const position = field.tableItems?.findIndex((row) => row.id === id && row.inputField) ?? -1;
    const control = position < 0 ? undefined : array?.controls[position];
    if (!control || !column?.name) {
      return member;
    }
    const value: unknown = control.value;
    return { ...member, [column.name]: numberColumns.includes(column.$type) ? toNumber(value) : value };
  });
}

function toNumber(value: unknown): number | null {
  return value === null || value === undefined || value === '' ? null : Number(value);
}

/** Without the rules, which come with the field, a number goes as it was entered. */
function toInternationalNumber(number: string, country: string | null): string {
  return loadedPhoneNumberRules()?.toInternationalPhoneNumber(number, country) ?? number;
}

/** What the participant has changed, and what has taken the place of `outdated` entries, by the names of the fields. */
export function changedEntries(
  fields: readonly FormSectionField[],
  group: FormGroup,
  outdated?: ReadonlyMap<string, unknown>,
): [name: string, entry: DynamicFormFieldData][] {
  // Nothing checked comes as an empty list and goes as null.
  const toText = (value: unknown, displayValue?: string | null) =>
    JSON.stringify([[value].flat().length ? value || null : null, displayValue || null]);
  const isChanged = ({ name, value, displayValue }: DynamicFormFieldData): boolean => {
    const field = fields.find((candidate) => candidate.name === name);
    if (!field || !takesEntry(field)) {
      return false;
    }
    if (outdated?.has(name)) {
      return true;
    }
    return field.type === FormSectionFieldType.TABLE
      ? !!controlOf(group, name)?.dirty
      : toText(value, displayValue) !== toText(field.value, field.displayValue);
  };
  return readSectionData('', fields, group)
    .filter(isChanged)
    .map((entry) => [entry.name, entry]);
}

/** The fields with what was entered earlier, as far as the server still asks for it. */
export function withEntries(
  fields: readonly FormSectionField[],
  entries: ReadonlyMap<string, unknown>,
): readonly FormSectionField[] {
  return fields.map((field) => {
    const entry = entries.get(field.name) as DynamicFormFieldData | undefined;
    if (!entry || !takesEntry(field)) {
      return field;
    }
    if (field.type === FormSectionFieldType.TABLE) {
      return withCells(field, [entry.value].flat() as TableMember[]);
    }
    // One field may be spread over several places, each with some of its choices.
    const choices = fields
      .filter(({ name, items }) => name === field.name && items)
      .flatMap(({ items }) => items ?? []);
    const isOffered = (code: unknown) => choices.some((choice) => isSameCode(choice.code, code));
    const { value, displayValue } = entry;
    return !field.items || [value ?? []].flat().every(isOffered) ? { ...field, value, displayValue } : field;
  });
}

function takesEntry({ visible, readonly, type }: FormSectionField): boolean {
  return !!visible && !readonly && !valueless.includes(type);
}

/** A row that has changed since is another one. */
function withCells(field: FormSectionField, entered: readonly TableMember[]): FormSectionField {
  const column = inputColumnOf(field);
  const { name } = column ?? {};
  if (!column || !name) {
    return field;
  }
  const members = field.members?.map((row, place): TableMember => {
    const former = entered.at(place);
    const isSameRow = former && Equals({ ...row, [name]: null }, { ...former, [name]: null });
    return { ...row, [name]: isSameRow ? former[name] : (column.value ?? row[name]) };
  });
  const columns = field.columns?.map((other) => (other === column ? { ...column, value: null } : other));
  const table = { ...field, columns, members };
  return { ...table, tableItems: buildTableItems(table) };
}
