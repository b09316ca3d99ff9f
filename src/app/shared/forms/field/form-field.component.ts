import {
  computed,
  Directive,
  type DoCheck,
  inject,
  input,
  type OnChanges,
  type OnDestroy,
  output,
  signal,
  type SimpleChanges,
} from '@angular/core';
import { type AbstractControl, ControlContainer, type FormGroup } from '@angular/forms';
import { Subscription } from 'rxjs';
import { findControl } from '../model';
import { fieldMessageId } from '../validation/field-message-id';

let fieldCount = 0;

/** The base of the field components: binds them to a named control of the form group around them. */
@Directive()
export abstract class FormFieldComponent<Change = Event> implements OnChanges, DoCheck, OnDestroy {
  /** The id of the field's input element. */
  readonly id = input(`tlm-form-field-${fieldCount++}`);
  /** The control's name in the form group; a dotted path reaches a nested control. */
  readonly name = input<string>();
  readonly label = input<string | null>();
  readonly hint = input<string | null>();
  /** The store path of the form. */
  readonly path = input<string | null>();
  /** Disables or enables the control; a field that is not told leaves it as it is. */
  readonly disabled = input<boolean | null>();
  readonly tlmChange = output<Change>();

  readonly formGroup = signal<FormGroup | null>(null);
  readonly formControl = signal<AbstractControl | null>(null);
  /** The id of the message under the field. */
  protected readonly messageId = computed(() => {
    const control = this.formControl();
    return control && fieldMessageId(control);
  });

  /** What follows the control; ends with the binding to it. */
  protected subscriptions = new Subscription();
  private readonly container = inject(ControlContainer, { optional: true });

  ngOnChanges({ name, disabled }: SimpleChanges): void {
    if (name && name.currentValue !== name.previousValue) {
      this.updateFormControl(name.currentValue as string);
    }
    if (disabled && typeof disabled.currentValue === 'boolean') {
      this.setFormControlDisabled(disabled.currentValue);
    }
  }

  /** A page may exchange its form, or a control of it, under a field that stays. */
  ngDoCheck(): void {
    const [name, bound] = [this.name(), this.formControl()];
    const control = name && bound ? findControl(this.container?.control, name) : null;
    if (!name || !control || control === bound) {
      return;
    }
    this.updateFormControl(name);
    const isDisabled = this.disabled();
    if (typeof isDisabled === 'boolean') {
      this.setFormControlDisabled(isDisabled);
    }
  }

  ngOnDestroy(): void {
    this.subscriptions.unsubscribe();
  }

  updateFormControl(name: string): void {
    this.subscriptions.unsubscribe();
    const group = this.container?.control as FormGroup | null | undefined;
    if (!group) {
      throw new Error('Form group not defined');
    }
    const control = findControl(group, name);
    if (!control) {
      throw new Error(`Form control "${name}" not found`);
    }
    this.formGroup.set(group);
    this.formControl.set(control);
    this.subscriptions = control.valueChanges.subscribe((value) => this.formControlValueChanged(value));
  }

  formControlValueChanged(_value: unknown): void {
    // For the fields that follow their control's value.
  }

  setFormControlDisabled(isDisabled: boolean): void {
    if (isDisabled) {
      this.formControl()?.disable();
    } else {
      this.formControl()?.enable();
    }
  }
}
