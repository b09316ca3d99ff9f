import { type AbstractControl, FormArray, type FormGroup, type ValidationErrors } from '@angular/forms';
import { UpdateFormErrors } from '@ngxs/form-plugin';
import type { Store } from '@ngxs/store';
import { defer, filter, map, merge, type Observable, startWith } from 'rxjs';
import { entries$, type Entry } from './entries';
import { FieldFormArray } from './field-form-array';
import { FieldFormControl } from './field-form-control';

/**
 * Whether a form may be sent; warnings do not count. With `update` the form's own rules run again, not those of its
 * fields.
 */
export function isFormValid(form: FormGroup, skipSelf = false, update = true, allowPristine = false): boolean {
  if (update) {
    form.updateValueAndValidity({ onlySelf: false, emitEvent: true });
  }
  if (form.status === 'VALID' || (allowPristine && form.pristine)) {
    return true;
  }
  return (
    Object.values(form.controls).every((child) => isChildValid(child, update)) &&
    (skipSelf || firstError(form) === null)
  );
}

function isChildValid(child: AbstractControl, update: boolean): boolean {
  if (child instanceof FormArray && child.controls.some((element) => firstError(element) !== null)) {
    return false;
  }
  if (isGroup(child) && !isFormValid(child, true, update)) {
    return false;
  }
  return firstError(child) === null;
}

/**
 * The validity now and at every change of a value; a wizard's main button follows it. What is being typed counts too, so
 * that the button is there before the last field is left.
 */
export function formValidity$(form: FormGroup, skipSelf = false, allowPristine = false): Observable<boolean> {
  return defer(() => {
    const initial = isFormValid(form, skipSelf, true, allowPristine);
    const whileTyping$ = entries$.pipe(
      filter(({ control }) => control.root === form.root),
      map((entry) => isValidWith(form, entry)),
    );
    const changes$ = form.valueChanges.pipe(map(() => isFormValid(form, skipSelf, false, allowPristine)));
    return merge(changes$, whileTyping$).pipe(startWith(initial));
  });
}

/** Whether the form would be valid, were the text in its control. */
function isValidWith(control: AbstractControl, entry: Entry): boolean {
  if (control === entry.control) {
    const entered = Object.create(control, { value: { value: entry.value }, displayValue: { value: null } });
    return isHarmless(control.validator?.(entered as AbstractControl) ?? null);
  }
  const children = 'controls' in control ? Object.values(control.controls as Record<string, AbstractControl>) : [];
  return control.disabled || (isHarmless(control.errors) && children.every((child) => isValidWith(child, entry)));
}

/** The first error of every invalid field by the name of the field, noted in the store's form binding too. */
export function collectFieldErrors(form: FormGroup, store: Store, skipSelf = false): Record<string, string> {
  if (form.status === 'VALID') {
    return {};
  }
  const errors = Object.fromEntries(errorEntries(form, skipSelf));
  store.dispatch(new UpdateFormErrors({ path: '', errors }));
  return errors;
}

type ErrorEntry = [fieldName: string, errorKey: string];

function errorEntries(form: FormGroup, skipSelf: boolean): ErrorEntry[] {
  if (form.status === 'VALID') {
    return [];
  }
  const ofChildren = Object.entries(form.controls).flatMap(([name, child]) => [
    ...(child instanceof FormArray ? child.controls.flatMap((element) => ownError(element, name)) : []),
    ...(isGroup(child) ? errorEntries(child, true) : []),
    ...ownError(child, name),
  ]);
  return skipSelf ? ofChildren : [...ofChildren, ...ownError(form, '')];
}

function ownError(control: AbstractControl, name: string): ErrorEntry[] {
  const error = firstError(control);
  const fieldName = isFieldAware(control) ? control.fieldName : null;
  return error === null ? [] : [[fieldName ?? name, error]];
}

/** The label of the field with a name; a match without a label does not end the search. */
export function getFieldLabel(form: AbstractControl | null | undefined, fieldName: string | null): string | null {
  if (!form || fieldName === null) {
    return null;
  }
  const children = isGroup(form) ? Object.values(form.controls) : form instanceof FormArray ? form.controls : [];
  for (const child of children) {
    const label = isFieldAware(child) && child.fieldName === fieldName ? child.fieldLabel : null;
    const found = label ?? getFieldLabel(child, fieldName);
    if (found !== null) {
      return found;
    }
  }
  return null;
}

export function isFieldAware(control: unknown): control is FieldFormControl | FieldFormArray {
  return control instanceof FieldFormControl || control instanceof FieldFormArray;
}

function firstError({ errors }: AbstractControl): string | null {
  return isHarmless(errors) ? null : (Object.keys(errors ?? {})[0] ?? null);
}

function isHarmless(errors: ValidationErrors | null): boolean {
  return !errors || errors['warning'] === true;
}

function isGroup(control: AbstractControl): control is FormGroup {
  return 'controls' in control && !(control instanceof FormArray);
}
