import type { FormGroup } from '@angular/forms';
import { Equals } from '@app/base/types';
import {
  buildTableItems,
  type DynamicFormFieldData,
  type FormSectionField,
  FormSectionFieldType,
  inputColumnOf,
  type TableMember,
} from '@app/interaction/server-form';
import { isSameCode } from '../forms/choice/is-same-code';
import { countryControlName } from '../forms/phone-input/phone-validator';
import { controlOf, hasValue, readField } from './section-data';

type Entry = Pick<DynamicFormFieldData, 'value' | 'displayValue'>;

/** What the fields of a section hold, by their questions. */
export function readEntries(fields: readonly FormSectionField[], group: FormGroup): Map<string, Entry> {
  return new Map(fields.filter(takesEntry).map((field) => [questionOf(field), readField(field, group)]));
}

/** What the fields of a section propose or hold; a choice of several and a table are looked at with their parts. */
export function readValues(
  fields: readonly FormSectionField[],
  group?: FormGroup,
): [question: string, value: unknown][] {
  return fields
    .filter(
      (field) =>
        takesEntry(field) && field.type !== FormSectionFieldType.TABLE && field.type !== FormSectionFieldType.CHECKBOX,
    )
    .map((field) => [questionOf(field), group ? readField(field, group).value : field.value]);
}

/** What the participant entered; `before` is what the fields held when they came on screen. */
export function enteredSince(
  fields: readonly FormSectionField[],
  group: FormGroup,
  before: ReadonlyMap<string, Entry>,
): [question: string, entry: Entry][] {
  const isDirty = (name: string): boolean => !!controlOf(group, name)?.dirty;
  const isEntered = (field: FormSectionField): boolean => {
    switch (field.type) {
      case FormSectionFieldType.TABLE:
        return isDirty(field.name);
      case FormSectionFieldType.PHONE:
        // Its country and notation follow once the rules for numbers are there.
        return isDirty(field.name) || isDirty(countryControlName(field.name));
      default:
        return JSON.stringify(readField(field, group)) !== JSON.stringify(before.get(questionOf(field)));
    }
  };
  return fields
    .filter((field) => takesEntry(field) && isEntered(field))
    .map((field) => [questionOf(field), readField(field, group)]);
}

/** The fields with what was entered earlier, as far as the server still asks for it. */
export function withEntries(
  fields: readonly FormSectionField[],
  entries: ReadonlyMap<string, unknown>,
): readonly FormSectionField[] {
  return fields.map((field) => {
    const entry = entries.get(questionOf(field)) as Entry | undefined;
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

function questionOf({ name, type, question }: FormSectionField): string {
  return JSON.stringify([name, type, question]);
}

function takesEntry(field: FormSectionField): boolean {
  return !!field.visible && !field.readonly && hasValue(field);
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
