import { type AbstractControl, FormGroup } from '@angular/forms';

/** The control of a name. A dot leads to a nested control, unless the name itself has one, as some of the server do. */
export function findControl(group: AbstractControl | null | undefined, name: string): AbstractControl | null {
  if (group instanceof FormGroup && Object.hasOwn(group.controls, name)) {
    return group.controls[name] as AbstractControl;
  }
  return group?.get(name) ?? null;
}
