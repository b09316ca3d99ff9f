import type { AbstractControl } from '@angular/forms';
import { FieldFormControl, isFieldAware } from '../model';

/** What was said about a value is out of date as soon as the participant changes it. */
export function clearValidationMessages(control: AbstractControl | null): void {
  control?.setErrors(null);
  if (control instanceof FieldFormControl) {
    control.setWarnings(null);
  }
  if (isFieldAware(control)) {
    control.clearServerMessage();
  }
}
