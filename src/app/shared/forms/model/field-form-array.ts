import { type AbstractControl, type AbstractControlOptions, FormArray } from '@angular/forms';
import { ServerFieldMessage } from './server-field-message';

/** A form array that knows its field on the server. */
export class FieldFormArray<C extends AbstractControl = AbstractControl> extends FormArray<C> {
  private readonly serverMessage = new ServerFieldMessage(() => this.fieldName);
  /** The server's current message for this field, at every change. */
  readonly activeFieldException$ = this.serverMessage.message$;

  constructor(
    controls: C[],
    public fieldName: string | null = null,
    public fieldLabel: string | null = null,
    options?: AbstractControlOptions,
  ) {
    super(controls, options);
  }

  /** The store empties a form with nulls, which a list of controls can't be reset to. */
  override reset(...[value, options]: Parameters<FormArray<C>['reset']>): void {
    super.reset(value ?? [], options);
  }

  clearServerMessage(): void {
    this.serverMessage.clear();
  }
}
