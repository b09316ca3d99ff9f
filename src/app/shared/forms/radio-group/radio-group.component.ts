/*
 * Draws a list of choices as radio buttons that together edit one form control. The control holds
 * the truth: its value and disabled state are copied into signals on every change it reports, and
 * the template reads those signals. A press runs the other way, into the control first and then
 * out through tlmChange. Errors take a separate path, so an untouched invalid group stays unmarked
 * until validation is requested or a choice is made.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import type { ChoiceItem } from '../choice/choice-item';
import { ChoiceRowComponent } from '../choice/choice-row.component';
import { isSameCode } from '../choice/is-same-code';
import { controlChanges } from '../field/control-changes';
import { FormFieldComponent } from '../field/form-field.component';
import { FormFacade } from '../form.facade';
import { isEmpty, isFieldAware } from '../model';
import { RadioComponent } from '../radio/radio.component';
import { FieldFormDirective } from '../validation/field-form.directive';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';
import { validationRequests } from '../validation/validation-requests';

/** One of a few, all in view. */
@Component({
  selector: 'tlm-radio-group',
  imports: [ChoiceRowComponent, FieldFormDirective, InlineFieldErrorComponent, RadioComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <fieldset
      [tlmFieldForm]="{ formControl: formControl(), inputName: name(), path: path() }"
      [class.disabled]="isDisabled()"
      [attr.aria-describedby]="messageId()"
    >
      @if (label(); as label) {
        <legend>{{ label | translate }}</legend>
      }
      <tlm-inline-field-error [control]="formControl()" [path]="path()" />
      @for (item of items(); track $index) {
        <tlm-choice-row [class.marker-item]="mode() === 'formatted'" [title]="item.title" [subtitle]="item.subtitle">
          <tlm-radio
            [name]="nativeName"
            [value]="item.code"
            [checked]="isSameCode(chosen(), item.code)"
            [disabled]="isDisabled()"
            [error]="error()"
            (tlmChange)="choose(item, $event)"
          />
        </tlm-choice-row>
      }
    </fieldset>
  `,
  styleUrl: '../choice/choice-group.css',
})
export class RadioGroupComponent extends FormFieldComponent {
  readonly items = input<readonly ChoiceItem<string | number | boolean>[]>([]);
  /** The code to choose at the start, where the form does not hold one yet. */
  readonly value = input<string | number | null>();
  readonly mode = input<'simple' | 'formatted'>('simple');

  protected readonly isSameCode = isSameCode;
  /**
   * Set by showError alone and not by refresh, so an ordinary value change does not turn the mark
   * on or off.
   */
  protected readonly error = signal(false);
  protected readonly isDisabled = signal(false);
  /**
   * A control's value is no signal, so under OnPush the template needs this copy to notice a
   * change.
   */
  protected readonly chosen = signal<unknown>(null);
  /** Pages stay alive beneath others: radio buttons of one name would exclude each other across them. */
  protected readonly nativeName = this.id();

  private readonly facade = inject(FormFacade);

  override updateFormControl(name: string): void {
    super.updateFormControl(name);
    const control = this.formControl();
    if (!control) {
      return;
    }
    const value = this.value();
    // A value in the form wins: with an input of 'A', a control that already holds 'B' keeps 'B'.
    // The explicit null checks let 0 through as a starting code.
    if (value !== null && value !== undefined && isEmpty(control.value)) {
      control.setValue(value);
    }
    // The subscription starts only on the next line and so misses the setValue above; this call
    // picks up the starting state.
    this.refresh();
    this.subscriptions.add(controlChanges(control).subscribe(() => this.refresh()));
    this.subscriptions.add(validationRequests(this.facade, this.path).subscribe(() => this.showError()));
  }

  override setFormControlDisabled(isDisabled: boolean): void {
    super.setFormControlDisabled(isDisabled);
    this.refresh();
  }

  /**
   * Takes the code from the item and not from the DOM event, where a radio value is text: the code
   * 1 or true reaches the control with its own type.
   */
  protected choose({ code }: ChoiceItem<string | number | boolean>, event: Event): void {
    const control = this.formControl();
    if (!control) {
      return;
    }
    control.setValue(code);
    control.updateValueAndValidity();
    this.refresh();
    this.showError();
    if (isFieldAware(control)) {
      control.clearServerMessage();
    }
    // Emitted last, so a listener that reads the form finds the new choice there.
    this.tlmChange.emit(event);
  }

  private showError(): void {
    this.error.set(!!this.formControl()?.errors);
  }

  private refresh(): void {
    this.chosen.set(this.formControl()?.value);
    this.isDisabled.set(!!this.formControl()?.disabled);
  }
}
