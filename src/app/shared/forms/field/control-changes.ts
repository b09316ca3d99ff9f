import type { AbstractControl } from '@angular/forms';
import { EMPTY, merge, type Observable } from 'rxjs';

/**
 * Whatever happens to a control. Some changes only the parent tells of: a control that updates on blur is silent about
 * a value that it is given, and about being enabled.
 */
export function controlChanges(control: AbstractControl): Observable<unknown> {
  return merge(control.events, control.valueChanges, control.statusChanges, control.parent?.events ?? EMPTY);
}
