/*
 * Binds an Ionic toggle to a form control and passes its change event on. The control may hold no
 * answer yet, which a switch cannot show, so the element is corrected to "off" after the first
 * rendering and again after value changes. Nothing is drawn until there is a control.
 */
import {
  type AfterViewInit,
  ChangeDetectionStrategy,
  Component,
  computed,
  ElementRef,
  input,
  viewChild,
} from '@angular/core';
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
        role="group"
        [attr.aria-describedby]="messageId()"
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
export class ToggleComponent extends FormFieldComponent implements AfterViewInit {
  readonly align = input<'start' | 'end'>('end');

  protected readonly control = computed(() => this.formControl() as FormControl | null);
  /**
   * Reads the DOM element in place of the Angular wrapper, because checked has to be corrected on
   * the element itself. It is undefined while the template draws no toggle.
   */
  private readonly toggle = viewChild<IonToggle, ElementRef<HTMLElement & { checked: unknown }>>(IonToggle, {
    read: ElementRef,
  });

  /**
   * The earliest hook at which the view query has found the toggle.
   */
  ngAfterViewInit(): void {
    this.showAsOnOrOff();
  }

  /**
   * The form may go back to an open answer later, for instance after a reset, so the first
   * correction is not enough.
   */
  override formControlValueChanged(): void {
    this.showAsOnOrOff();
  }

  /** A question that is still open looks like "off"; the toolkit would read it out as "null". */
  private showAsOnOrOff(): void {
    const element = this.toggle()?.nativeElement;
    // Null and undefined become false, while true and false stay. Only the element is written to
    // here, not the control, so the form can still tell an open question from a "no".
    if (element && typeof element.checked !== 'boolean') {
      element.checked = false;
    }
  }
}
