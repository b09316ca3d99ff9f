import type { AbstractControl, ValidatorFn } from '@angular/forms';

/** Gives fields their only rule, or none; a message of the old rule goes at once. */
export function setValidator(validator: ValidatorFn | null, ...controls: AbstractControl[]): void {
  controls.forEach((control) => {
    control.setValidators(validator);
    control.updateValueAndValidity({ emitEvent: true });
  });
}
