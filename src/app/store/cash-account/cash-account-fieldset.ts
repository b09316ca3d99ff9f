import { GetType } from '@app/base/types';
import type { DynamicFormData } from '@app/interaction/server-form';

/** The values of a step as the server takes them. The empty list keeps a type tag away from the fields. */
export function toCashAccountFieldset(data: DynamicFormData) {
  const fieldset = Object.values(data)
    .filter(({ name }) => name != null)
    .map(({ name, value, displayValue }) => ({ $type: fieldType(value), name, value, displayValue }));
  return { bankAccount: { fields: { $type: [], fieldset } } };
}

function fieldType(value: unknown): string {
  return value == null ? 'FieldOfString' : `FieldOf${GetType(value)}`;
}
