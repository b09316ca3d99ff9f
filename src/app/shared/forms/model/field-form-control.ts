import {
  type AbstractControlOptions,
  FormControl,
  type FormControlState,
  type FormControlStatus,
  type ValidatorFn,
} from '@angular/forms';
import { signal } from '@angular/core';
import type { Subject } from 'rxjs';
import type { FormUpdateMode } from './form-update-mode';
import { ServerFieldMessage } from './server-field-message';

export interface FieldFormControlOptions {
  updateOn?: FormUpdateMode;
  validators?: ValidatorFn | ValidatorFn[] | null;
  displayValue?: string | null;
}

export interface UpdateOptions {
  onlySelf?: boolean;
  emitEvent?: boolean;
}

interface SetValueOptions extends UpdateOptions {
  emitModelToViewChange?: boolean;
  emitViewToModelChange?: boolean;
  displayValue?: string | null;
}

// The framework's constructor has several results, from which no class can be derived.
const SingleControl = FormControl as new <T>(
  value: T | FormControlState<T> | null,
  options?: AbstractControlOptions,
) => FormControl<T | null>;

/** A form control that knows its field on the server: the name, the masked value, warnings and the server's message. */
export class FieldFormControl<T = unknown> extends SingleControl<T> {
  /** The first warning of the last validation; a warning leaves the control valid. */
  warnings: Record<string, true> | null = null;

  private readonly serverMessage = new ServerFieldMessage(() => this.fieldName);
  /** The server's current message for this field, at every change. */
  readonly activeFieldException$ = this.serverMessage.message$;

  // A signal, so that a field shows a masked value that a page sets later.
  private readonly maskedValue = signal<string | null | undefined>(undefined);

  constructor(
    value: T | FormControlState<T> | null,
    public fieldName: string | null = null,
    public fieldLabel: string | null = null,
    { updateOn, validators, displayValue }: FieldFormControlOptions = {},
  ) {
    super(value, { updateOn, validators });
    this.displayValue = displayValue;
    // The first validation ran inside the base class, when the masked value was still unknown.
    this.updateValueAndValidity({ onlySelf: true, emitEvent: false });
  }

  /** The masked text of a value that the server keeps hidden; the control's value is null then. */
  get displayValue(): string | null | undefined {
    return this.maskedValue?.();
  }
  set displayValue(text: string | null | undefined) {
    this.maskedValue.set(text === '' ? null : text);
  }

  /**
   * A control that updates on blur or submit stays silent itself, unless it is told explicitly to emit: its listeners
   * hear of a value once the whole field is left.
   */
  override updateValueAndValidity(options: UpdateOptions = {}): void {
    const emitsByItself = this.updateOn === 'change' && options.emitEvent !== false;
    super.updateValueAndValidity({ onlySelf: true, emitEvent: emitsByItself });
    const hasWarning = this.checkForWarnings(options);
    if (!hasWarning && options.emitEvent === true) {
      this.emitChange(this.status, options);
    }
    if (!options.onlySelf) {
      this.parent?.updateValueAndValidity(options);
    }
  }

  /** Turns a validator's warning, which comes as an error beside the key "warning", into a warning of the control. */
  checkForWarnings(options?: UpdateOptions): boolean {
    this.warnings = null;
    const keys = Object.keys(this.errors ?? {});
    const isWarning = keys.includes('warning') && keys.length < 3;
    if (isWarning) {
      this.setWarnings(keys[0], options);
    }
    return isWarning;
  }

  setWarnings(key: string | null, options?: UpdateOptions): void {
    if (key === null) {
      this.warnings = null;
      return;
    }
    this.warnings = { ...this.warnings, [key]: true };
    this.setErrors(null, { emitEvent: false });
    this.emitChange('VALID', options);
  }

  emitChange(status: FormControlStatus, { emitEvent }: UpdateOptions = {}): void {
    if (emitEvent !== false) {
      (this.valueChanges as Subject<T | null>).next(this.value);
      (this.statusChanges as Subject<FormControlStatus>).next(status);
    }
  }

  /**
   * A new value takes the place of the masked one; null may come with a masked value of its own. An answer leaves out
   * what it keeps hidden, which is no value either.
   */
  override setValue(newValue: T | null | undefined, options: SetValueOptions = {}): void {
    const value = newValue ?? null;
    if (value === null && options.displayValue) {
      this.displayValue = options.displayValue;
      this.emitChange(this.status, options);
    } else if (value !== null && this.displayValue) {
      this.displayValue = undefined;
      this.emitChange(this.status, options);
    }
    super.setValue(value, options);
  }

  override disable(options?: UpdateOptions): void {
    this.warnings = null;
    super.disable(options);
  }

  clearServerMessage(): void {
    this.serverMessage.clear();
  }
}

/** A field for text, which counts once the participant has left it. */
export function createTextControl(
  name: string,
  label: string | null,
  validators: FieldFormControlOptions['validators'] = null,
): FieldFormControl<string> {
  return new FieldFormControl<string>(null, name, label, { updateOn: 'blur', validators });
}
