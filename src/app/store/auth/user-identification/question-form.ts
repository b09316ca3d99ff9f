import { FormSectionMode } from '@app/base/enums';
import { UnboxDates } from '@app/base/types';
import type { DynamicForm, DynamicFormField } from '@app/interaction/server-form/dynamic-form';
import { AuthResultCode, type LoginAnswer } from '../login/login-answer';

/** The personal question of a login answer as a form of one field. */
export function toQuestionForm(answer: LoginAnswer | null): DynamicForm | null {
  const question = answer?.auth?.find(({ value }) => value === AuthResultCode.QUESTION);
  if (!question) {
    return null;
  }
  const field = UnboxDates(JSON.parse(question.label ?? '') as DynamicFormField);
  return { sections: { [field.name ?? '']: { fields: [field], content: '', mode: FormSectionMode.SEQUENTIAL } } };
}
