/*
 * Turns contact records into form controls and puts them into the form group that the page hands
 * over. A change of the contact group or of the form rebuilds the controls: they are created from
 * the records, swapped into the form without events, and then given to the template through a
 * signal. Email and phone rules come from the form facade.
 */
import {
  ChangeDetectionStrategy,
  Component,
  inject,
  input,
  type OnChanges,
  signal,
  type SimpleChanges,
} from '@angular/core';
import { type FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { ContactDataType, type ContactRecord } from '@app/store/contact-data/contact-records';
import { AddSuffixPipe } from '@app/shared/page/pipes/add-suffix.pipe';
import { StoreFormDirective } from '../binding/store-form.directive';
import { FormFacade } from '../form.facade';
import { InputComponent } from '../input/input.component';
import { FieldFormControl, FormUpdateMode, FormValidators } from '../model';
import { PhoneInputComponent } from '../phone-input/phone-input.component';
import { InlineFieldErrorComponent } from '../validation/inline-field-error.component';

type ContactControls = Partial<Record<ContactRecord['contactCategory'], FieldFormControl<string>>>;

const labels = {
  EMAIL: 'onboarding.label.PersonalInfoEmail',
  PHONE: 'onboarding.label.PersonalInfoPhone',
} as const;

/** The e-mail address and the phone number of a contact group. It fills the page's form group with its controls. */
@Component({
  selector: 'tlm-contact-form',
  imports: [
    AddSuffixPipe,
    InlineFieldErrorComponent,
    InputComponent,
    PhoneInputComponent,
    ReactiveFormsModule,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './contact-form.component.html',
  styleUrl: './contact-fields.css',
})
export class ContactFormComponent implements OnChanges {
  readonly contactForm = input<FormGroup | null>();
  /** A change of it starts the form anew. */
  readonly contactGroup = input.required<string>();
  readonly contacts = input<readonly ContactRecord[] | null>();
  /** The store path of the form. */
  readonly path = input.required<string>();

  protected readonly labels = labels;
  protected readonly type = ContactDataType.CONTACT;
  /** One entry: the fields are made anew with their controls. */
  protected readonly controls = signal<ContactControls[]>([]);

  private readonly facade = inject(FormFacade);

  /**
   * New `contacts` alone don't rebuild anything, so what the user has typed survives them. They
   * must therefore be in place when the group or the form changes, because they are read only
   * then.
   */
  ngOnChanges({ contactGroup, contactForm }: SimpleChanges): void {
    const form = this.contactForm();
    if (!form || !(contactGroup || contactForm)) {
      return;
    }
    const controls: ContactControls = {};
    for (const contact of this.contacts() ?? []) {
      // The first record of a category wins: EMAIL, EMAIL, PHONE gives two controls, and the
      // second EMAIL is never built.
      controls[contact.contactCategory] ??= this.createControl(contact);
    }
    // The names are a separate array, so removing controls inside the loop skips none. Both loops
    // stay silent and the form is recalculated once after them, so its listeners are not told of a
    // half-filled state.
    Object.keys(form.controls).forEach((name) => form.removeControl(name, { emitEvent: false }));
    Object.entries(controls).forEach(([name, control]) => form.addControl(name, control, { emitEvent: false }));
    form.updateValueAndValidity();
    this.controls.set([controls]);
  }

  private createControl({ contactCategory, value, required, readonly }: ContactRecord): FieldFormControl<string> {
    // Any category other than EMAIL gets the phone rule.
    const rule = contactCategory === 'EMAIL' ? this.facade.emailValidator : this.facade.phoneValidator;
    const control = new FieldFormControl(value?.value ?? null, contactCategory, labels[contactCategory], {
      updateOn: FormUpdateMode.BLUR,
      validators: required ? [FormValidators.requiredWithAnonymisedValue(), rule] : [rule],
      displayValue: value?.displayValue,
    });
    // A disabled control is left out of the form's `value` and validity, so a read-only contact
    // can't block the form; `getRawValue()` still holds it.
    if (readonly) {
      control.disable();
    }
    return control;
  }
}
