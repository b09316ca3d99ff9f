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
    const { displayValue, name } = changes;
    if (displayValue && !name) {
      this.maskControl(displayValue.previousValue as string | null | undefined);
    }
  }

  override updateFormControl(name: string): void {
    super.updateFormControl(name);
    this.maskControl();
  }

  /** Without a masked text of its own the field leaves that of the control, unless it had given it. */
  private maskControl(previous?: string | null): void {
    const control = this.formControl();
    const displayValue = this.displayValue() || null;
    if (control instanceof FieldFormControl && (displayValue || (previous && control.displayValue === previous))) {
      control.displayValue = displayValue;
      control.updateValueAndValidity();
    }
  }
}
