/*
 * Derives what the page of one step shows from the stored steps. The selectors are made per step,
 * by the server's key, and mostly build on getStepDetails. The sections are turned into a header,
 * a body and a footer form, among which the shared fields are spread. A step whose details haven't
 * come yet gives null, empty lists or false.
 */
import { createSelector } from '@ngxs/store';
import { TerminalStatus, TriggerSource } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import {
  FormSectionFieldType,
  getFormSectionFieldType,
  PLACEHOLDER_PATTERN,
  type DynamicForm,
  type DynamicFormField,
  type DynamicFormSection,
} from '@app/interaction/server-form';
import type { StepOutcome } from '../dynamic-task/server-step';
import { getInitInformation, getSteps, type FlexFormsStepEntry } from './flex-forms.token';

/** The sections of a step; the fields of the last one belong to the others too. */
export const FlexFormSection = {
  HEADER: 'FLEX_FORM_HEADER',
  BODY: 'FLEX_FORM_BODY',
  FIELDS: 'FLEX_FORM_FIELDS',
} as const;

type Fields = readonly DynamicFormField[];

/**
 * Each call makes a new selector with a memory of its own, so a caller that wants the memoized
 * result has to keep the selector.
 */
export function getStepDetails(name: string) {
  return createSelector([getSteps], (steps) => steps.find(({ stepName }) => stepName === name) ?? null);
}

/**
 * Nothing entered there is sent, so of the shared fields it shows only those that its text names, and those to read when
 * the step has no other form to show them.
 */
export function getStepHeaderTemplate(name: string) {
  return createSelector([getStepDetails(name)], (step) => {
    const header = sectionOf(step, FlexFormSection.HEADER);
    // The first group of each match counts as the name of a field. The pattern needs the global
    // flag, as matchAll throws without it.
    const named = new Set([...(header?.content ?? '').matchAll(PLACEHOLDER_PATTERN)].map(([, field]) => field));
    // When the body has no fields, the body and footer templates are both null, and the shared
    // fields would appear nowhere else.
    const isAlone = !sectionOf(step, FlexFormSection.BODY)?.fields?.length;
    // Example: the shared fields are A, an input, B, a readonly input, and C, no input, and the
    // text names A. Beside a body with fields the header shows only A; alone it shows all three.
    const shared = sharedFields(step).filter(
      (field) => named.has(field.name ?? '') || (isAlone && (field.input !== true || field.readonly === true)),
    );
    // A step without a header section still gets a header form if it is alone and has shared
    // fields to show.
    return header || (isAlone && shared.length)
      ? formOf(FlexFormSection.HEADER, header ?? {}, [...(header?.fields ?? []), ...shared])
      : null;
  });
}

export function getStepBodyTemplate(name: string) {
  return createSelector([getStepDetails(name)], (step) => {
    const body = sectionOf(step, FlexFormSection.BODY);
    const optionButtons = getOptionButtons(body?.fields);
    // Compared by identity, so just the one field that the footer takes is left out. With two or
    // more button fields there is no such field, and all of them stay in the body.
    const fields = (body?.fields ?? []).filter((field) => field !== optionButtons);
    // The body's own fields decide: if none is left, the result is null even when there are shared
    // fields.
    return body && fields.length ? formOf(FlexFormSection.BODY, body, [...fields, ...sharedFields(step)]) : null;
  });
}

export function getStepFooterTemplate(name: string) {
  return createSelector([getStepDetails(name)], (step) => {
    const body = sectionOf(step, FlexFormSection.BODY);
    const optionButtons = getOptionButtons(body?.fields);
    // The counterpart of the body template: it holds the field left out there, and is built from
    // the same section, so its form goes by the name of the body too.
    return body && optionButtons ? formOf(FlexFormSection.BODY, body, [optionButtons, ...sharedFields(step)]) : null;
  });
}

export function getMessages(name: string) {
  return createSelector(
    [getStepDetails(name)],
    (step): readonly ServerMessage[] => step?.stepDetails?.messages?.entries ?? [],
  );
}

export function getStepOutcomes(name: string) {
  return createSelector([getStepDetails(name)], (step): readonly StepOutcome[] => step?.stepDetails?.outcomes ?? []);
}

/** Without a form that it must have, nobody gets past the onboarding. */
export function shouldLogoutOnFlowComplete(name: string) {
  return createSelector(
    [getStepDetails(name), getInitInformation],
    (step, initInfo) =>
      step?.stepDetails?.terminalStatus === TerminalStatus.INCOMPLETE && initInfo?.source === TriggerSource.ONBOARDING,
  );
}

export function isTwoFaRequired(name: string) {
  // The flag counts only on a step with the status COMPLETE; on any other step it has no effect
  // here.
  return createSelector(
    [getStepDetails(name)],
    (step) => step?.stepDetails?.twoFaRequired === true && step.stepDetails.terminalStatus === TerminalStatus.COMPLETE,
  );
}

export function isStepAllowBack(name: string) {
  return createSelector([getSteps], (steps) => {
    // An unknown name gives -1 and thus false. The first and the last step are refused whatever
    // the server says: of four steps, only those at positions 1 and 2 can be left backwards, and
    // only with allowBack set.
    const position = steps.findIndex(({ stepName }) => stepName === name);
    return position > 0 && position < steps.length - 1 && steps[position].stepDetails?.allowBack === true;
  });
}

/** A single field of buttons takes the place of the step's own buttons. */
function getOptionButtons(fields: Fields | null | undefined): DynamicFormField | undefined {
  const found = (fields ?? []).filter((field) => getFormSectionFieldType(field) === FormSectionFieldType.BUTTON);
  return found.length === 1 ? found[0] : undefined;
}

function sectionOf(step: FlexFormsStepEntry | null, name: string): DynamicFormSection | null | undefined {
  return step?.stepDetails?.sections?.[name];
}

function sharedFields(step: FlexFormsStepEntry | null): Fields {
  return sectionOf(step, FlexFormSection.FIELDS)?.fields ?? [];
}

function formOf(name: string, section: DynamicFormSection, fields: Fields): DynamicForm {
  // The section is copied with its fields replaced, which leaves the stored state untouched.
  return { sections: { [name]: { ...section, fields } } };
}
