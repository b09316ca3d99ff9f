/*
 * Reads what the controls of a section hold and shapes it into the data that goes to the server.
 * `readSectionData` skips fields that only show something and sends the others through
 * `readField`, which looks up the control by the name of the field and converts its value by the
 * type. Controls and fields are only read here, never changed.
 */
import { type AbstractControl, type FormArray, type FormGroup } from '@angular/forms';
import { loadedPhoneNumberRules } from '@app/base/phone';
import {
  FieldInputType,
  FormSectionFieldType,
  inputColumnOf,
  TableColumnType,
  type DynamicFormFieldData,
  type FormSectionField,
} from '@app/interaction/server-form';
import { FieldFormControl, isEmpty } from '../forms/model';
import { countryControlName } from '../forms/phone-input/phone-validator';

/**
 * The element type admits undefined so that `includes` can be asked about a column without a
 * `$type`, which then does not count as numeric.
 */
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
  return fields.filter(hasValue).map((field) => ({ formId, name: field.name, ...readField(field, group) }));
}

export function hasValue({ type }: FormSectionField): boolean {
  return type !== FormSectionFieldType.INLINE && type !== FormSectionFieldType.TEXT;
}

export function readField(
  field: FormSectionField,
  group: FormGroup,
): Pick<DynamicFormFieldData, 'value' | 'displayValue'> {
  const control = controlOf(group, field.name);
  const displayValue = (control instanceof FieldFormControl && control.displayValue) || null;
  return { value: valueOf(field, control, group), displayValue };
}

/** Names of the server may hold dots, which would lead to nested controls. */
export function controlOf(group: FormGroup, name: string): AbstractControl | null {
  // Only own properties count: a field named `toString` would otherwise find an inherited function
  // instead of no control.
  return Object.hasOwn(group.controls, name) ? group.controls[name] : null;
}

function valueOf(field: FormSectionField, control: AbstractControl | null, group: FormGroup): unknown {
  switch (field.type) {
    case FormSectionFieldType.CHECKBOX: {
      // Only false is dropped, so [false, 0, 'B'] becomes [0, 'B'] and a code of 0 survives. With
      // nothing left, or no control, the answer is null and not an empty list.
      const codes = ((control as FormArray | null)?.getRawValue() ?? []).filter((code: unknown) => code !== false);
      return codes.length ? codes : null;
    }
    case FormSectionFieldType.TABLE:
      return membersOf(field, control as FormArray | null);
    case FormSectionFieldType.PHONE: {
      const country = controlOf(group, countryControlName(field.name))?.value as string | null;
      // Emptiness is settled before `String`, which would make the text 'null' out of a missing
      // number.
      return isEmpty(control?.value) ? null : toInternationalNumber(String(control?.value), country);
    }
    default: {
      // A field without a control answers with the value it came with. Once there is a control its
      // value counts, even when that is null.
      const value: unknown = control ? control.value : field.value;
      return field.inputType === FieldInputType.FIELD_OF_NUMBER ? toNumber(value) : (value ?? null);
    }
  }
}

/** The rows as the server sent them, each with what was entered in its own row of the table. */
function membersOf(field: FormSectionField, array: FormArray | null): unknown[] {
  const column = inputColumnOf(field);
  return (field.members ?? []).map((member, id) => {
    // Controls follow the order of `tableItems`, not that of the members: with row ids [1, 0],
    // member 0 reads control 1. A member without an input row gives -1 and goes back as it came.
    const position = field.tableItems?.findIndex((row) => row.id === id && row.inputField) ?? -1;
    const control = position < 0 ? undefined : array?.controls[position];
    if (!control || !column?.name) {
      return member;
    }
    const value: unknown = control.value;
    // The row is copied, so the members of the field stay as they were sent.
    return { ...member, [column.name]: numberColumns.includes(column.$type) ? toNumber(value) : value };
  });
}

/**
 * `Number` makes 0 of null and of an empty string, so a number left blank has to be caught first.
 */
function toNumber(value: unknown): number | null {
  return value === null || value === undefined || value === '' ? null : Number(value);
}

/** Without the rules, which come with the field, a number goes as it was entered. */
function toInternationalNumber(number: string, country: string | null): string {
  return loadedPhoneNumberRules()?.toInternationalPhoneNumber(number, country) ?? number;
}
