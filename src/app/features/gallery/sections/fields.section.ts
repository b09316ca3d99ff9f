import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { Store } from '@ngxs/store';
import { toJSON } from '@app/base/formatting';
import { AccountSelectComponent } from '@app/shared/forms/account-select/account-select.component';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { CheckboxComponent } from '@app/shared/forms/checkbox/checkbox.component';
import { CheckboxGroupComponent } from '@app/shared/forms/checkbox-group/checkbox-group.component';
import type { ChoiceItem } from '@app/shared/forms/choice/choice-item';
import { ChoiceRowComponent } from '@app/shared/forms/choice/choice-row.component';
import { DateInputComponent } from '@app/shared/forms/date/date-input.component';
import { FormFacade } from '@app/shared/forms/form.facade';
import { IconRadioGroupComponent } from '@app/shared/forms/icon-radio-group/icon-radio-group.component';
import { InlineComponent } from '@app/shared/forms/inline/inline.component';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormArray, FieldFormControl, FormUpdateMode } from '@app/shared/forms/model';
import { MultilineComponent } from '@app/shared/forms/multiline/multiline.component';
import { OptionButtonsComponent } from '@app/shared/forms/option-buttons/option-buttons.component';
import { PhoneInputComponent } from '@app/shared/forms/phone-input/phone-input.component';
import { RadioGroupComponent } from '@app/shared/forms/radio-group/radio-group.component';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { TextareaComponent } from '@app/shared/forms/textarea/textarea.component';
import { ToggleComponent } from '@app/shared/forms/toggle/toggle.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { ButtonComponent } from '@app/shared/page/button/button.component';

const text = (value: string | null, displayValue?: string): FieldFormControl<string> =>
  new FieldFormControl<string>(value, null, null, { updateOn: FormUpdateMode.BLUR, displayValue });

@Component({
  selector: 'tlm-fields-section',
  imports: [
    AccountSelectComponent,
    ButtonComponent,
    CheckboxComponent,
    CheckboxGroupComponent,
    ChoiceRowComponent,
    DateInputComponent,
    IconRadioGroupComponent,
    InlineComponent,
    InlineFieldErrorComponent,
    InputComponent,
    MultilineComponent,
    OptionButtonsComponent,
    PhoneInputComponent,
    RadioGroupComponent,
    ReactiveFormsModule,
    SelectComponent,
    StoreFormDirective,
    TextareaComponent,
    ToggleComponent,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <form [formGroup]="form" tlmStoreForm="galleryFields" [clearOnDestroy]="true">
      <tlm-input name="idle" label="Idle" placeholder="Placeholder" />
      <tlm-input name="filled" label="Filled" hint="A hint stands here while the field is enabled." />
      <div>
        <tlm-input name="iban" label="Error" utilIcon="help-circle" utilIconLabel="What is an IBAN?" />
        <tlm-inline-field-error [control]="form.controls.iban" />
      </div>
      <div>
        <tlm-input name="phone" label="Warning" />
        <tlm-inline-field-error [control]="form.controls.phone" />
      </div>
      <tlm-input name="masked" label="Masked by the server" />
      <tlm-input name="disabled" label="Disabled" [disabled]="true" hint="No hint while disabled." />
      <tlm-input name="password" type="password" label="Password" utilIcon="eye" />
      <tlm-input name="search" type="search" placeholder="Search" />
      <tlm-textarea name="reason" label="Reason, three lines" [maxRows]="3" />
      <tlm-select name="currency" label="Currency" [optionList]="currencies" [clearIcon]="true" />
      <tlm-select
        name="account"
        label="Account to pay to"
        listDisplayType="simple"
        [optionList]="accounts"
        [permanentLabel]="false"
      />
      <tlm-account-select
        name="payee"
        title="Where shall the money go?"
        label="Cash account"
        [form]="form"
        [account]="{ accountList: accounts }"
      />
      <tlm-date-input name="day" label="Valid until" />
      <tlm-input name="amount" type="number" inputMode="decimal" label="Amount" [maxDecimals]="2" />
      <tlm-select name="region" label="Region" [optionList]="currencies" [disabled]="true" />
      <tlm-phone-input name="mobile" label="Phone number" />
      <tlm-phone-input
        name="maskedPhone"
        label="Masked phone number"
        hint="We call you only about returned payments."
      />
      <tlm-multiline name="street" label="Street" addNewItemLabel="Add a line" [maxLength]="64" />
      <tlm-checkbox-group name="topics" label="What shall we write to you about?" [items]="topics" [value]="['B']" />
      <tlm-radio-group name="payment" label="How do you want to be paid?" mode="formatted" [items]="payments" />
      <tlm-radio-group name="noPayment" label="Disabled" [items]="payments" value="CHECK" [disabled]="true" />
      <tlm-choice-row title="I have read the <b>terms</b>"><tlm-checkbox [error]="true" /></tlm-choice-row>
      <tlm-icon-radio-group formControlName="rating" label="Your rating" [items]="faces" />
      <tlm-toggle name="resident" label="I am liable to tax in Germany" />
      <tlm-toggle name="sameAddress" label="Same address" align="start" />
      <tlm-option-buttons name="answer" [members]="{ Y: 'Yes', N: 'No' }" />
      <tlm-inline label="Order number" value="4821 / <b>A</b>" />
    </form>
    <tlm-button (tlmClick)="send()">Send</tlm-button>
    <pre>{{ sent() }}</pre>
  `,
  styles: `
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
      margin-block-end: 16px;
    }
  `,
})
export class FieldsSection {
  private readonly store = inject(Store);
  private readonly facade = inject(FormFacade);

  protected readonly sent = signal('');
  protected readonly currencies = [
    { code: 'CHF', title: 'CHF, Swiss franc' },
    { code: 'EUR', title: 'EUR, Euro' },
    { code: 'GBP', title: 'GBP, Pound sterling' },
  ];
  protected readonly accounts = [
    { code: '1', title: 'Mara Lindqvist', subtitle: 'CH93 •••• 2957' },
    { code: '', title: 'Add an account', type: 'action' as const },
  ];
  protected readonly topics: ChoiceItem[] = [
    { code: 'A', title: 'Share price' },
    { code: 'B', title: 'New plans' },
    { code: 'C', title: 'Tax' },
  ];
  protected readonly payments: ChoiceItem[] = [
    { code: 'TRANSFER', title: 'Bank transfer', subtitle: 'Two to three days, free of charge' },
    { code: 'CHECK', title: 'Cheque', subtitle: 'Up to three weeks' },
  ];
  protected readonly faces: ChoiceItem[] = [
    'very-sad-face',
    'sad-face',
    'neutral-face',
    'happy-face',
    'very-happy-face',
  ].map((code) => ({ code, title: code }));

  protected readonly form = new FormGroup({
    idle: text(''),
    filled: text('Mara Lindqvist'),
    iban: new FieldFormControl('CH93 0076 2011', null, null, {
      validators: () => ({ mustMatchValidationExpression: 'This IBAN is too short.' }),
    }),
    phone: new FieldFormControl('+41 44 123', null, null, {
      validators: () => ({ unknownPhone: true, warning: true }),
    }),
    masked: text(null, '•••• •••• 4821'),
    disabled: text('Switzerland'),
    password: text('correct horse'),
    search: text(''),
    reason: text('Two\nlines'),
    currency: new FieldFormControl('CHF'),
    account: new FieldFormControl('1'),
    payee: new FieldFormControl<string>(null),
    day: new FieldFormControl<Date>(null),
    amount: text(''),
    region: new FieldFormControl('EUR'),
    mobile: new FieldFormControl('+442079460958', 'mobile', null, {
      updateOn: FormUpdateMode.BLUR,
      validators: this.facade.phoneValidator,
    }),
    maskedPhone: text(null, '+41 •• ••• •• 07'),
    street: new FieldFormArray([text('Seestrasse 10'), text(''), text('')], 'street', 'Street'),
    topics: new FieldFormArray([], 'topics', 'Topics'),
    payment: new FieldFormControl<string>(null, null, null, { validators: Validators.required }),
    noPayment: new FieldFormControl<string>(null),
    rating: new FieldFormControl('happy-face'),
    resident: new FieldFormControl(true),
    sameAddress: new FieldFormControl(false),
    answer: new FieldFormControl<string>(null),
  });

  constructor() {
    const { iban, phone } = this.form.controls;
    for (const control of [iban, phone]) {
      control.markAsDirty();
      control.markAsTouched();
      setTimeout(() => control.updateValueAndValidity());
    }
  }

  /** What the store holds, which is what pages send. */
  protected send(): void {
    this.facade.updateFormValidation('galleryFields');
    const { model } = this.store.selectSnapshot((state) => state.galleryFields);
    this.sent.set(JSON.stringify({ ...model, day: model.day && toJSON(model.day) }, null, 1));
  }
}
