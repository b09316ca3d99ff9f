import {
  createContentField,
  type DynamicFormOptions,
  type DynamicFormSection,
  FormSectionFieldType,
  PLACEHOLDER_PATTERN,
  SECTION_DIVIDER,
  toFormSectionField,
  type FormSectionField,
} from '@app/interaction/server-form';
import type { FormFieldFormatter } from './formatters/form-field-formatter';

type Fields = readonly FormSectionField[];

/** The pieces of a section's text, each followed by the fields that it names and that the participant fills in. */
export function createSectionFields(
  section: DynamicFormSection,
  isReadonly: boolean,
  options: DynamicFormOptions,
  formatter: FormFieldFormatter,
): FormSectionField[] {
  const models = (section.fields ?? []).map((field) => toFormSectionField(field, isReadonly, options));
  const blocks = section.content ? section.content.split(SECTION_DIVIDER) : [];
  const fields = blocks.flatMap((block, position) => {
    const named = namedFields(block, models, formatter);
    // Each place shows its own copy: those of one choice may hold an option each.
    const copies = named.values();
    const html = replacePlaceholders(block, formatter, (name) =>
      models.some((model) => model.name === name) ? copies.next().value : undefined,
    );
    const toFillIn = named.filter(({ usedInContent }) => !usedInContent);
    return [
      createContentField(html, String(position)),
      ...toFillIn.map((field) => ({ ...field, question: field.question || html })),
    ];
  });
  const unnamed = options.includeUnusedFormFields
    ? models
        .filter(({ usedInContent }) => usedInContent === undefined)
        .map((model) => enrichedField(model, models, formatter))
    : [];
  return [...fields, ...unnamed.map((field) => ({ ...field, usedInContent: false }))];
}

/** A copy for every placeholder of a known field. */
function namedFields(block: string, models: Fields, formatter: FormFieldFormatter): FormSectionField[] {
  return [...block.matchAll(PLACEHOLDER_PATTERN)].flatMap(([, name, code]) => {
    const model = models.find((field) => field.name === name);
    if (!model) {
      return [];
    }
    model.usedInContent = isShownInText(model);
    return [enrichedField(model, models, formatter, code)];
  });
}

/** Its own texts may name fields too. With a code it offers that choice alone. */
function enrichedField(
  model: FormSectionField,
  models: Fields,
  formatter: FormFieldFormatter,
  code?: string,
): FormSectionField {
  const expand = <Text>(text: Text): Text | string =>
    typeof text === 'string'
      ? replacePlaceholders(text, formatter, (name) => models.find((field) => field.name === name))
      : text;
  const label = expand(model.label);
  const items = code === undefined ? model.items : model.items?.filter((item) => String(item.code) === code);
  return {
    ...model,
    label: code === undefined ? label : null,
    question: label,
    value: expand(model.value),
    displayValue: expand(model.displayValue),
    hint: expand(model.hint),
    items: items?.map((item) => ({ ...item, title: expand(item.title), subtitle: expand(item.subtitle) })) ?? null,
  };
}

/** In one pass: what a field brings into the text is not looked through again. */
function replacePlaceholders(
  text: string,
  formatter: FormFieldFormatter,
  findField: (name: string) => FormSectionField | undefined,
): string {
  return text.replace(PLACEHOLDER_PATTERN, (_, name: string, code?: string) => {
    const field = findField(name);
    return field && isShownInText(field) ? formatter.formatFormField(field, code) : '';
  });
}

function isShownInText({ type, readonly }: FormSectionField): boolean {
  return type === FormSectionFieldType.INLINE || !!readonly;
}
