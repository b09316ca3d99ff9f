import type { AbstractControl } from '@angular/forms';
import { Subject } from 'rxjs';

/** A text that is still being typed: its control gets it only when the field is left. */
export interface Entry {
  control: AbstractControl;
  value: unknown;
}

export const entries$ = new Subject<Entry>();
