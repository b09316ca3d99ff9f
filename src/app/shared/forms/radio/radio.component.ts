/*
 * Wraps a native radio input and hands its change event on through tlmChange; the checked state
 * comes in from the parent.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { ChoiceBox } from '../choice/choice-box';

let radioCount = 0;

/** One radio button; those of the same name exclude each other. */
@Component({
  selector: 'tlm-radio',
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <input
      #native
      type="radio"
      [id]="id()"
      [attr.name]="name()"
      [attr.aria-label]="ariaLabel()"
      [value]="value()"
      [checked]="checked()"
      [disabled]="disabled()"
      [class.error]="error()"
      (click)="setFocus()"
      (change)="tlmChange.emit($event)"
    />
  `,
  styleUrls: ['../choice/choice-box.css', './radio.component.css'],
})
export class RadioComponent extends ChoiceBox {
  /**
   * The counter moves on with each instance, giving tlm-radio-0, then tlm-radio-1, even where the
   * parent passes an id of its own.
   */
  readonly id = input(`tlm-radio-${radioCount++}`);
  readonly value = input<unknown>();
}
