import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import {
  LEGACY_CASH_ACCOUNT_DETAILS_FORM,
  LegacyCashAccountDetailsState as State,
} from '@app/store/legacy-cash-account/legacy-cash-account-details.state';
import { LegacyCashAccountStep } from '@app/store/legacy-cash-account/legacy-cash-account-wizard';
import { maskedText } from '@app/shared/bank-accounts/masked-text';
import { setValidator } from '@app/shared/bank-accounts/set-validator';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import {
  createTextControl,
  FieldFormArray,
  FieldFormControl,
  formValidity$,
  FormValidators,
} from '@app/shared/forms/model';
import { MultilineComponent } from '@app/shared/forms/multiline/multiline.component';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

const getViewState = createModelSelector({
  messages: State.getMessages,
  countries: State.getCountries,
  receivedAccountNumber: State.getReceivedAccountNumber,
  receivedAccountName: State.getReceivedAccountName,
  receivedBeneficiaryAddressCity: State.getReceivedBeneficiaryAddressCity,
  receivedBeneficiaryAddressRegion: State.getReceivedBeneficiaryAddressRegion,
  receivedBeneficiaryAddressPostalCode: State.getReceivedBeneficiaryAddressPostalCode,
  beneficiaryAddressStreetAnonymisedValues: State.getReceivedBeneficiaryAddressStreetAnonymisedValues,
  ibanCountry: State.isIBANCountry,
});

@Injectable({ providedIn: 'root' })
export class LegacyCashAccountDetailsFacade {
  private readonly store = inject(Store);

  readonly beneficiaryAddressRegionAndPostalCodeMandatory$ = this.store.select(
    State.isBeneficiaryAddressRegionAndPostalCodeMandatory,
  );
  readonly viewState$ = this.store.select(getViewState);
}

const required = FormValidators.requiredWithAnonymisedValue();

/** Holder of the cash account, and where the holder lives. */
@Component({
  selector: 'tlm-legacy-cash-account-details',
  imports: [
    BannerContainerComponent,
    FlowStepComponent,
    InlineFieldErrorComponent,
    InputComponent,
    MultilineComponent,
    ReactiveFormsModule,
    SelectComponent,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './legacy-cash-account-details.component.html',
})
export class LegacyCashAccountDetailsComponent {
  private readonly facade = inject(LegacyCashAccountDetailsFacade);

  protected readonly step = LegacyCashAccountStep.ACCOUNT_DETAILS;
  protected readonly formPath = LEGACY_CASH_ACCOUNT_DETAILS_FORM;
  protected readonly maskedText = maskedText;
  protected readonly viewState = toSignal(this.facade.viewState$, { requireSync: true });
  protected readonly form = new FormGroup(
    {
      accountNumber: createTextControl('accountNumber', 'bankAccounts.label.AccountNumber', required),
      accountName: createTextControl('accountName', 'bankAccounts.label.AccountHolderName', required),
      street: new FieldFormArray(
        [
          createTextControl('street1', 'bankAccounts.label.StreetAddress', required),
          createTextControl('street2', null),
          createTextControl('street3', null),
        ],
        'street',
      ),
      city: createTextControl('city', 'bankAccounts.label.BankCity', required),
      region: createTextControl('region', 'bankAccounts.label.Region', required),
      postalCode: createTextControl('postalCode', 'bankAccounts.label.BeneficiaryPostCode', required),
      country: new FieldFormControl<string>(null, 'country', 'bankAccounts.label.Country', {
        updateOn: 'change',
        validators: Validators.required,
      }),
    },
    { updateOn: 'blur' },
  );
  protected readonly isValid$ = formValidity$(this.form);
  /** The lines as the page began; later on each keeps its own text. */
  protected readonly streetTexts = this.viewState().beneficiaryAddressStreetAnonymisedValues;

  constructor() {
    const { region, postalCode } = this.form.controls;
    this.facade.beneficiaryAddressRegionAndPostalCodeMandatory$
      .pipe(takeUntilDestroyed())
      .subscribe((isMandatory) => setValidator(isMandatory ? required : null, region, postalCode));
  }
}
