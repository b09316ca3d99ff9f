import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import type { AbstractControl, FormArray } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { StoreFormDirective } from '../binding/store-form.directive';
import { CheckboxComponent } from '../checkbox/checkbox.component';
import type { ChoiceItem } from '../choice/choice-item';
import { ChoiceRowComponent } from '../choice/choice-row.component';
import { isSameCode } from '../choice/is-same-code';
import { controlChanges } from '../field/control-changes';
import { FormFieldComponent } from '../field/form-field.component';
import { FormFacade } from '../form.facade';
import { FieldFormArray, FieldFormControl } from '../model';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';
import { validationRequests } from '../validation/validation-requests';

type Code = string | number;

/**
 * Several of many. The form array has one control for each item, which holds the item's code while it is checked and
 * false while it is not. Groups that share an array, each with some of the items, add their controls to those there.
 */
@Component({
  selector: 'tlm-checkbox-group',
  imports: [CheckboxComponent, ChoiceRowComponent, InlineFieldErrorComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <fieldset [class.disabled]="isDisabled()" [attr.aria-describedby]="messageId()">
      @if (label(); as label) {
        <legend>{{ label | translate }}</legend>
      }
      @if (!isDisabled()) {
        <tlm-inline-field-error [control]="formControl()" [path]="path()" />
      }
      @for (item of items(); track $index) {
        <tlm-choice-row [class.marker-item]="mode() === 'formatted'" [title]="item.title" [subtitle]="item.subtitle">
          <tlm-checkbox
            [name]="name()"
            [value]="item.code"
            [checked]="checks()[$index]"
            [disabled]="isDisabled()"
            [error]="error()"
            (tlmChange)="change($index, $event)"
          />
        </tlm-choice-row>
      }
    </fieldset>
  `,
  styleUrl: '../choice/choice-group.css',
})
export class CheckboxGroupComponent extends FormFieldComponent {
  readonly items = input<readonly ChoiceItem[]>([]);
  /** The codes that are checked at the start, where the form does not hold any yet. */
  readonly value = input<readonly Code[] | null>();
  readonly mode = input<'simple' | 'formatted'>('simple');

  protected readonly error = signal(false);
  protected readonly isDisabled = signal(false);
  /** Whether the item at each position is checked. */
  protected readonly checks = signal<readonly boolean[]>([]);

  private readonly facade = inject(FormFacade);
  private readonly storeForm = inject(StoreFormDirective, { optional: true });

  private get array(): FormArray {
    return this.formControl() as FormArray;
  }

  override updateFormControl(name: string): void {
    super.updateFormControl(name);
    const array = this.array;
    const missing = this.items().filter((item, index) => !this.controlOf(item, index));
    if (missing.length) {
      // They are no children of the array: a tap alone makes the group neither dirty nor touched.
      array.controls.push(...missing.map((item) => this.makeControl(item)));
      array.updateValueAndValidity();
    }
    this.refresh();
    this.subscriptions.add(controlChanges(array).subscribe(() => this.refresh()));
    this.subscriptions.add(validationRequests(this.facade, this.path).subscribe(() => this.error.set(!!array.errors)));
  }

  /** The checked codes, as they are sent. */
  updateValues(array: FormArray): Code[] {
    return (array.getRawValue() as (Code | false | null)[]).filter((code) => !!code) as Code[];
  }

  /** A group has no controls before its start, and an array without any cannot be disabled. */
  override setFormControlDisabled(isDisabled: boolean): void {
    if (!this.array?.length) {
      return;
    }
    if (isDisabled) {
      this.error.set(false);
    }
    super.setFormControlDisabled(isDisabled);
    this.refresh();
  }

  protected change(index: number, event: Event): void {
    const array = this.array;
    const { checked } = event.target as HTMLInputElement;
    const item = this.items()[index];
    this.controlOf(item, index)?.setValue(checked ? item.code : false);
    array.updateValueAndValidity();
    if (checked) {
      this.error.set(!!array.errors);
    }
    if (array instanceof FieldFormArray) {
      array.clearServerMessage();
    }
    this.tlmChange.emit(event);
  }

  /** Controls that the page made without a name stand in the order of the items. */
  private controlOf({ code }: ChoiceItem, index: number): AbstractControl | undefined {
    const { controls } = this.array;
    const nameOf = (control?: AbstractControl) => (control instanceof FieldFormControl ? control.fieldName : null);
    const unnamed = nameOf(controls[index]) === null ? controls[index] : undefined;
    return controls.find((control) => nameOf(control) === String(code)) ?? unnamed;
  }

  private makeControl({ code }: ChoiceItem): FieldFormControl<Code | false> {
    const stored = this.storeForm?.storedValueOf(this.array) as readonly unknown[] | null | undefined;
    const isChecked = (stored ?? this.value())?.some((checked) => isSameCode(checked, code));
    return new FieldFormControl<Code | false>(isChecked ? code : false, String(code));
  }

  private refresh(): void {
    this.checks.set(this.items().map((item, index) => this.controlOf(item, index)?.value !== false));
    this.isDisabled.set(this.array.disabled);
  }
}
