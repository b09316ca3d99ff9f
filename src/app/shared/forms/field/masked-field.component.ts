import { computed, Directive, input, linkedSignal, type SimpleChanges } from '@angular/core';
import { FieldFormControl } from '../model';
import { FormFieldComponent } from './form-field.component';

/** The base of fields for values that the server may keep hidden: they show its masked text until something is entered. */
@Directive()
export abstract class MaskedFieldComponent<Change = Event> extends FormFieldComponent<Change> {
  readonly displayValue = input<string | null>();

  protected readonly ownDisplayValue = linkedSignal(() => this.displayValue());
  protected readonly shownDisplayValue = computed(() => {
    const control = this.formControl();
    return this.ownDisplayValue() || (control instanceof FieldFormControl && control.displayValue) || null;
  });

  override ngOnChanges(changes: SimpleChanges): void {
    super.ngOnChanges(changes);
    const control = this.formControl();
    const displayValue = this.displayValue();
    if ((changes['name'] || changes['displayValue']) && displayValue && control instanceof FieldFormControl) {
      control.displayValue = displayValue;
      control.updateValueAndValidity();
    }
  }
}
