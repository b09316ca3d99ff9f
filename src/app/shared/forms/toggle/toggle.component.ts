import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { TranslatePipe } from '@ngx-translate/core';
import { FormFieldComponent } from '../field/form-field.component';
import { FieldFormDirective } from '../validation/field-form.directive';

/** A labelled on/off switch. */
@Component({
  selector: 'tlm-toggle',
  imports: [FieldFormDirective, IonToggle, ReactiveFormsModule, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @if (control(); as control) {
      <div
        class="row"
        [class]="'align-' + align().toLowerCase()"
        [class.disabled]="disabled()"
        [tlmFieldForm]="{ formControl: control, inputName: name(), path: path() }"
      >
        <ion-toggle
          [formControl]="control"
          [labelPlacement]="align() === 'start' ? 'end' : 'start'"
          [justify]="align() === 'start' ? 'start' : 'space-between'"
          (ionChange)="tlmChange.emit($event)"
          >{{ label() ?? '' | translate }}</ion-toggle
        >
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .row {
      padding-block: 10px;
    }
    ion-toggle {
      width: 100%;
      color: var(--text);
    }
    ion-toggle::part(label) {
      white-space: normal;
      overflow-wrap: break-word;
    }
    .disabled ion-toggle {
      color: var(--muted);
    }
  `,
})
export class ToggleComponent extends FormFieldComponent {
  readonly align = input<'start' | 'end'>('end');

  protected readonly control = computed(() => this.formControl() as FormControl | null);
}
