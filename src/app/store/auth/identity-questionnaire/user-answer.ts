import type { DynamicFormData } from '@app/interaction/server-form/dynamic-form';

export type UserAnswer = string | number | boolean | null;

/** The login server wants a date in universal time and without the mark that says so. */
export function toUserAnswer(data: DynamicFormData): UserAnswer {
  const value = Object.values(data).find(({ name }) => !!name)?.value ?? null;
  return value instanceof Date ? value.toISOString().replace(/Z$/, '') : (value as UserAnswer);
}
