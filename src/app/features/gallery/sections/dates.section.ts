import { ChangeDetectionStrategy, Component, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { toJSON } from '@app/base/formatting';
import { DateInputComponent } from '@app/shared/forms/date/date-input.component';
import { FieldFormControl, FormUpdateMode, FormValidators } from '@app/shared/forms/model';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';

const validators = FormValidators.requiredWithAnonymisedValue();

/** Date fields in every state. */
@Component({
  selector: 'tlm-dates-section',
  imports: [DateInputComponent, InlineFieldErrorComponent, ReactiveFormsModule],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form">
      <tlm-date-input name="filled" label="Good till" (tlmChange)="report($event?.detail?.value)" />
      <tlm-date-input name="from" label="From" [preferWheel]="false" [min]="first" />
      <tlm-date-input name="empty" label="Empty" placeholder="Choose a day" />
      <div>
        <tlm-date-input name="birth" label="Date of birth" [max]="last" (tlmChange)="report($event?.detail?.value)" />
        <tlm-inline-field-error [control]="form.controls.birth" />
      </div>
      <tlm-date-input name="kept" label="Without Clear" [showClear]="false" />
      <tlm-date-input name="disabled" label="Disabled" [disabled]="true" />
    </form>
    <p class="P2">Sent: {{ sent() }}</p>
  `,
  styles: `
    form {
      display: grid;
      gap: 16px;
      margin-block-end: 16px;
    }
  `,
})
export class DatesSection {
  protected readonly first = new Date(2024, 1, 10);
  protected readonly last = new Date(2006, 11, 31);
  protected readonly sent = signal('');
  protected readonly form = new FormGroup({
    filled: new FieldFormControl(new Date(2024, 2, 1, 23, 30)),
    from: new FieldFormControl(new Date(2024, 1, 14)),
    empty: new FieldFormControl<Date>(null),
    birth: new FieldFormControl<Date>(null, 'birth', 'Date of birth', {
      updateOn: FormUpdateMode.BLUR,
      displayValue: '•• ••• 1980',
      validators,
    }),
    kept: new FieldFormControl(new Date(2024, 11, 31)),
    disabled: new FieldFormControl(new Date(2024, 0, 1)),
  });

  protected report(day: Date | undefined): void {
    this.sent.set(day ? toJSON(day) : 'nothing');
  }
}
