import type { AbstractControl, ValidatorFn } from '@angular/forms';

/** Gives fields their only rules, or none; a message of an old rule goes at once. */
export function setValidator(validator: ValidatorFn | ValidatorFn[] | null, ...controls: AbstractControl[]): void {
  controls.forEach((control) => {
    control.setValidators(validator);
    control.updateValueAndValidity({ emitEvent: true });
  });
}
