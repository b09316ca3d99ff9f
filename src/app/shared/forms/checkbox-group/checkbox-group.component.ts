import { ChangeDetectionStrategy, Component, DestroyRef, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { FormArray } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { CheckboxComponent } from '../checkbox/checkbox.component';
import type { ChoiceItem } from '../choice/choice-item';
import { ChoiceRowComponent } from '../choice/choice-row.component';
import { controlChanges } from '../field/control-changes';
import { FormFieldComponent } from '../field/form-field.component';
import { FormFacade } from '../form.facade';
import { FieldFormArray, FieldFormControl } from '../model';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';
import { validationRequests } from '../validation/validation-requests';

type Code = string | number;

/**
 * Several of many. The form array has one control for each item, which holds the item's code while it is checked and
 * false while it is not.
 */
@Component({
  selector: 'tlm-checkbox-group',
  imports: [CheckboxComponent, ChoiceRowComponent, InlineFieldErrorComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <fieldset [class.disabled]="isDisabled()">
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
export class CheckboxGroupComponent extends FormFieldComponent implements OnInit {
  readonly items = input<readonly ChoiceItem[]>([]);
  /** The codes that are checked at the start, where the form does not hold any yet. */
  readonly value = input<readonly Code[] | null>();
  readonly mode = input<'simple' | 'formatted'>('simple');

  protected readonly error = signal(false);
  protected readonly isDisabled = signal(false);
  /** Whether the item at each position is checked. */
  protected readonly checks = signal<readonly boolean[]>([]);

  private readonly destroyRef = inject(DestroyRef);
  private readonly facade = inject(FormFacade);

  private get array(): FormArray {
    return this.formControl() as FormArray;
  }

  ngOnInit(): void {
    const array = this.array;
    if (!array.length) {
      // They are no children of the array: a tap alone makes the group neither dirty nor touched.
      array.controls.push(...this.items().map((item) => this.makeControl(item)));
      array.updateValueAndValidity();
    }
    this.refresh();
    const isDisabled = this.disabled();
    if (typeof isDisabled === 'boolean') this.setFormControlDisabled(isDisabled);
    controlChanges(array)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.refresh());
    validationRequests(this.facade, this.path)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.error.set(!!array.errors));
  }

  /** The checked codes, as they are sent. */
  updateValues(array: FormArray): Code[] {
    return (array.getRawValue() as (Code | false | null)[]).filter((code) => !!code) as Code[];
  }

  /** A group has no controls before its start, and an array without any cannot be disabled. */
  override setFormControlDisabled(isDisabled: boolean): void {
    if (!this.array?.length) return;
    if (isDisabled) this.error.set(false);
    super.setFormControlDisabled(isDisabled);
    this.refresh();
  }

  protected change(index: number, event: Event): void {
    const array = this.array;
    const { checked } = event.target as HTMLInputElement;
    array.at(index).setValue(checked ? this.items()[index].code : false);
    array.updateValueAndValidity();
    if (checked) this.error.set(!!array.errors);
    if (array instanceof FieldFormArray) array.clearServerMessage();
    this.tlmChange.emit(event);
  }

  private makeControl({ code }: ChoiceItem): FieldFormControl<Code | false> {
    return new FieldFormControl<Code | false>(this.value()?.includes(code) ? code : false, String(code));
  }

  private refresh(): void {
    this.checks.set(this.array.controls.map(({ value }) => value !== false));
    this.isDisabled.set(this.array.disabled);
  }
}
