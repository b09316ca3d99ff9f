/*
 * Builds the reactive form behind a section, with one control for each name that qualifies. The
 * type of the field decides the kind of control and when it updates, and its limits decide the
 * validators. Tables and checkbox lists start as empty arrays, whose inner controls are not
 * created here; other fields get a single control that holds their value.
 */
import { FormGroup, Validators, type AbstractControl, type ValidatorFn } from '@angular/forms';
import { FormSectionFieldType, type FormSectionField } from '@app/interaction/server-form';
import { FieldFormArray, FieldFormControl, FormUpdateMode, FormValidators, isEmpty } from '../forms/model';

/**
 * These pass on a choice at once. Other single controls take over their value when the focus
 * leaves them, so validation does not run at every keystroke.
 */
const updatedOnChange: readonly string[] = [FormSectionFieldType.ICON_RADIO, FormSectionFieldType.SELECT];

/** A control for every field that the participant sees outside the texts; fields of one name share theirs. */
export function createFormGroup(fields: readonly FormSectionField[], phoneValidator: ValidatorFn): FormGroup {
  const group = new FormGroup<Record<string, AbstractControl>>({});
  for (const field of fields) {
    // The first field of a name that qualifies decides the type, value and validators of the
    // control; later ones add nothing to it.
    if (!field.usedInContent && field.visible && !Object.hasOwn(group.controls, field.name)) {
      group.registerControl(field.name, createControl(field, phoneValidator));
    }
  }
  return group;
}

function createControl(field: FormSectionField, phoneValidator: ValidatorFn): AbstractControl {
  const { type, name, label = null, displayValue, required } = field;
  if (type === FormSectionFieldType.TABLE) {
    return new FieldFormArray([], name, label);
  }
  if (type === FormSectionFieldType.CHECKBOX) {
    const validators = required ? FormValidators.hasOneChecked() : null;
    return new FieldFormArray([], name, label, { updateOn: FormUpdateMode.BLUR, validators });
  }
  const control = new FieldFormControl(field.value ?? null, name, label, {
    updateOn: updatedOnChange.includes(type) ? FormUpdateMode.CHANGE : FormUpdateMode.BLUR,
    validators: validatorsOf(field, phoneValidator),
    displayValue,
  });
  // A disabled control is exempt from validation. `readField` still finds its value, because it
  // asks the control itself and not the group.
  if (field.readonly) {
    control.disable();
  }
  return control;
}

function validatorsOf(field: FormSectionField, phoneValidator: ValidatorFn): ValidatorFn[] {
  const { type, required, displayValue, validationExpression, validationMessage } = field;
  const validators: ValidatorFn[] = [];
  if (required) {
    validators.push(displayValue ? FormValidators.requiredWithAnonymisedValue() : Validators.required);
  }
  // The loose comparison lets a bound of 0 count and leaves out null as well as undefined. One
  // bound is enough, so the other may be missing when it reaches `minMax`.
  if (field.min != null || field.max != null) {
    validators.push(withinBounds(field));
  }
  if (validationExpression) {
    validators.push(FormValidators.mustMatchValidationExpression(validationExpression, validationMessage ?? ''));
  }
  if (type === FormSectionFieldType.PHONE) {
    validators.push(phoneValidator);
  }
  return validators;
}

/** An empty field counts as 0 there, which would make an optional one impossible to leave out. */
function withinBounds({ min, max, required }: FormSectionField): ValidatorFn {
  const validate = FormValidators.minMax(min as number, max as number);
  // With a minimum of 5, an optional field left empty passes, while a required one goes on to the
  // bounds, where it counts as 0.
  return (control) => (!required && isEmpty(control.value) ? null : validate(control));
}
