/*
 * Shows one native check box, whose state comes from a form control when the lookup in `group`
 * finds one, and from the `checked` and `disabled` inputs otherwise. The template picks its branch
 * by `control`, and the base class asks `isBound` before it writes to the native element, so both
 * follow the same answer.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { type FormArray, type FormControl, type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { ChoiceBox } from '../choice/choice-box';
import { findControl } from '../model';

let checkboxCount = 0;

/** One check box, bound to a control of a form or driven by its inputs. */
@Component({
  selector: 'tlm-checkbox',
  imports: [ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (control(); as control) {
      <input
        #native
        type="checkbox"
        [formControl]="control"
        [id]="id()"
        [attr.name]="name()"
        [attr.aria-label]="ariaLabel()"
        [attr.aria-invalid]="error() || null"
        [class.error]="error()"
        (click)="setFocus()"
        (change)="tlmChange.emit($event)"
      />
    } @else {
      <input
        #native
        type="checkbox"
        [id]="id()"
        [attr.name]="name()"
        [attr.aria-label]="ariaLabel()"
        [attr.aria-invalid]="error() || null"
        [value]="value()"
        [checked]="checked()"
        [disabled]="disabled()"
        [class.error]="error()"
        (click)="setFocus()"
        (change)="tlmChange.emit($event)"
      />
    }
  `,
  styleUrls: ['../choice/choice-box.css', './checkbox.component.css'],
})
export class CheckboxComponent extends ChoiceBox {
  readonly id = input(`tlm-checkbox-${checkboxCount++}`);
  readonly value = input<unknown>();
  /** The form group or array that holds the control of this box. */
  readonly group = input<FormGroup | FormArray | null>();
  /**
   * Made into text for the lookup, so index 0 of a form array is searched as "0" and not taken for
   * a missing name.
   */
  readonly controlName = input<string | number | null>();

  protected readonly control = computed(
    () => findControl(this.group(), String(this.controlName())) as FormControl | null,
  );

  /**
   * The base class calls this inside an effect, which therefore runs again when the control
   * appears or goes. Without the override it would write `checked`, false by default, over the
   * state that the control gave the box.
   */
  protected override isBound(): boolean {
    return !!this.control();
  }
}
