import { ChangeDetectionStrategy, Component, inject, input, type OnInit, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { BROKERAGE_TAXPAYER_FORM } from '@app/store/brokerage-account/brokerage-taxpayer-details.state';
import { maskedText } from '@app/shared/bank-accounts/masked-text';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormArray, FieldFormControl, FormValidators } from '@app/shared/forms/model';
import { MultilineComponent } from '@app/shared/forms/multiline/multiline.component';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { BrokerageTaxpayerDetailsFacade } from './brokerage-taxpayer-details.facade';

const createControl = (name: string, label: string | null = null) =>
  new FieldFormControl<string>(null, name, label, { updateOn: 'blur' });

export function createSpouseAddressForm() {
  return new FormGroup({
    street: new FieldFormArray(
      ['street1', 'street2', 'street3'].map((name) => createControl(name)),
      'street',
    ),
    city: createControl('city', 'bankAccounts.label.BankCity'),
    region: createControl('region', 'bankAccounts.label.Region'),
    postalCode: createControl('postalCode', 'bankAccounts.label.BankZipCode'),
    country: createControl('country', 'bankAccounts.label.Country'),
  });
}

/** The address of a spouse who lives elsewhere. What it must hold depends on its country. */
@Component({
  selector: 'tlm-taxpayer-address-form',
  imports: [
    InlineFieldErrorComponent,
    InputComponent,
    MultilineComponent,
    ReactiveFormsModule,
    SelectComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let view = viewState();
    @let address = view.spouse?.address;
    @let controls = addressForm().controls;
    <h2 class="section-title">{{ 'bankAccounts.title.SpouseAddress' | translate }}</h2>
    <div class="field-list" [formGroup]="addressForm()">
      <div>
        <tlm-multiline
          name="street"
          label="bankAccounts.label.StreetAddress"
          addNewItemLabel="bankAccounts.link.AddStreetLine"
          [displayValues]="streetTexts()"
          [path]="formPath"
        />
        <tlm-inline-field-error [control]="controls.street" [path]="formPath" />
      </div>
      @for (field of textFields; track field.name) {
        <div>
          <tlm-input
            capitals="sentences"
            [name]="field.name"
            [label]="field.label"
            [displayValue]="maskedText(controls[field.name], address?.[field.name])"
            [path]="formPath"
          />
          <tlm-inline-field-error [control]="controls[field.name]" [path]="formPath" />
        </div>
      }
      <div>
        <tlm-select
          name="country"
          label="bankAccounts.label.Country"
          searchHint="global.text.SearchCountry"
          [optionList]="view.countries"
          [path]="formPath"
        />
        <tlm-inline-field-error [control]="controls.country" [path]="formPath" />
      </div>
    </div>
  `,
})
export class TaxpayerAddressFormComponent implements OnInit {
  readonly addressForm = input.required<ReturnType<typeof createSpouseAddressForm>>();

  private readonly facade = inject(BrokerageTaxpayerDetailsFacade);

  protected readonly formPath = BROKERAGE_TAXPAYER_FORM;
  protected readonly maskedText = maskedText;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly textFields = [
    { name: 'city', label: 'bankAccounts.label.BankCity' },
    { name: 'region', label: 'bankAccounts.label.Region' },
    { name: 'postalCode', label: 'bankAccounts.label.BankZipCode' },
  ] as const;

  private readonly isStreetAndCityRequired$ = this.facade.isStreetAndCityRequired$.pipe(takeUntilDestroyed());
  private readonly isRegionAndPostalCodeRequired$ =
    this.facade.isRegionAndPostalCodeRequired$.pipe(takeUntilDestroyed());
  /** Masked texts of the lines as the page began; later on each line keeps its own. */
  protected readonly streetTexts = signal<(string | null)[]>([]);

  ngOnInit(): void {
    const { street, city, region, postalCode } = this.addressForm().controls;
    const received = this.viewState().spouse?.address?.street ?? [];
    this.streetTexts.set(street.controls.map((line, index) => maskedText(line, received[index])));
    this.isStreetAndCityRequired$.subscribe((isRequired) => setRequired(isRequired, street.at(0), city));
    this.isRegionAndPostalCodeRequired$.subscribe((isRequired) => setRequired(isRequired, region, postalCode));
  }
}

function setRequired(isRequired: boolean, ...controls: AbstractControl[]): void {
  controls.forEach((control) => {
    control.setValidators(isRequired ? FormValidators.requiredWithAnonymisedValue() : null);
    if (!isRequired) {
      control.markAsPristine();
    }
    control.updateValueAndValidity({ emitEvent: true });
  });
}
