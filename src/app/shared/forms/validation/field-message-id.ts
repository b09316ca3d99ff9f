import type { AbstractControl } from '@angular/forms';

const ids = new WeakMap<AbstractControl, string>();
let count = 0;

/** The id of the message under a field, by which the field names it to screen readers. */
export function fieldMessageId(control: AbstractControl): string {
  const id = ids.get(control) ?? `tlm-field-message-${count++}`;
  ids.set(control, id);
  return id;
}
