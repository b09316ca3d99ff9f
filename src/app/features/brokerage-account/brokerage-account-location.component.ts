import { ChangeDetectionStrategy, Component, inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { createModelSelector, Store } from '@ngxs/store';
import type { AccountBeneficiaryType } from '@app/base/enums';
import {
  BROKERAGE_ACCOUNT_LOCATION_FORM,
  BrokerageAccountLocationState as State,
} from '@app/store/brokerage-account/brokerage-account-location.state';
import { BrokerageAccountStep } from '@app/store/brokerage-account/brokerage-account-wizard';
import { maskedText } from '@app/shared/bank-accounts/masked-text';
import { StoreFormDirective } from '@app/shared/forms/binding/store-form.directive';
import { InputComponent } from '@app/shared/forms/input/input.component';
import { FieldFormControl, formValidity$, FormValidators } from '@app/shared/forms/model';
import { SelectComponent } from '@app/shared/forms/select/select.component';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { InlineFieldErrorComponent } from '@app/shared/forms/validation/inline-field-error.component';
import { MessageComponent } from '@app/shared/page/messages/message.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';

const getViewState = createModelSelector({
  countries: State.getCountries,
  allowedBeneficiaryType: State.getAllowedBeneficiaryType,
  receivedAccountNumber: State.getReceivedAccountNumber,
  messages: State.getMessages,
  accountCountryReadonly: State.isAccountCountryReadonly,
});

@Injectable({ providedIn: 'root' })
export class BrokerageAccountLocationFacade {
  private readonly store = inject(Store);

  readonly viewState$ = this.store.select(getViewState);
}

const accountBeneficiaryTypeLabels: Partial<Record<AccountBeneficiaryType, string>> = {
  PARTICIPANT: 'bankAccounts.info.PersonalAccountsSupported',
  GERMAN_PARTICIPANT_AND_SPOUSE: 'bankAccounts.info.PersonalJointAccountsSupported',
};

/** Country and number of the brokerage account. */
@Component({
  selector: 'tlm-brokerage-account-location',
  imports: [
    BannerContainerComponent,
    FlowStepComponent,
    InlineFieldErrorComponent,
    InputComponent,
    MessageComponent,
    ReactiveFormsModule,
    SelectComponent,
    StaticBannersComponent,
    StoreFormDirective,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-flow-step [name]="step" [canGoOn]="isValid$" [headerTemplate]="header" [bodyTemplate]="body" />
    <ng-template #header>
      <h1 class="T2">{{ 'bankAccounts.title.SelectDepotAccountNumberDescription' | translate }}</h1>
    </ng-template>
    <ng-template #body>
      @let view = viewState();
      <tlm-banner-container [formGroup]="form" />
      <tlm-static-banners [messages]="view.messages" />
      <form class="field-list" action="." [formGroup]="form" [tlmStoreForm]="formPath">
        <div>
          <tlm-select
            name="countryId"
            label="bankAccounts.label.BrokerageCountry"
            searchHint="global.text.SearchCountry"
            [optionList]="view.countries"
            [disabled]="view.accountCountryReadonly"
            [path]="formPath"
          />
          <tlm-inline-field-error [control]="form.controls.countryId" [path]="formPath" />
        </div>
        <div>
          <tlm-input
            name="accountNumber"
            label="bankAccounts.label.BrokerageAccountNumber"
            [displayValue]="maskedText(form.controls.accountNumber, view.receivedAccountNumber)"
            [path]="formPath"
          />
          <tlm-inline-field-error [control]="form.controls.accountNumber" [path]="formPath" />
        </div>
        @if (labelOf(view.allowedBeneficiaryType); as label) {
          <tlm-message [text]="label" />
        }
      </form>
    </ng-template>
  `,
})
export class BrokerageAccountLocationComponent {
  protected readonly step = BrokerageAccountStep.ACCOUNT_LOCATION;
  protected readonly formPath = BROKERAGE_ACCOUNT_LOCATION_FORM;
  protected readonly maskedText = maskedText;
  protected readonly viewState = toSignal(inject(BrokerageAccountLocationFacade).viewState$, { requireSync: true });
  protected readonly form = new FormGroup({
    countryId: new FieldFormControl<string>(null, 'countryId', 'bankAccounts.label.Country', { updateOn: 'blur' }),
    accountNumber: new FieldFormControl<string>(null, 'accountNumber', 'bankAccounts.label.AccountNumber', {
      updateOn: 'blur',
      validators: FormValidators.requiredWithAnonymisedValue(),
    }),
  });
  protected readonly isValid$ = formValidity$(this.form);

  protected labelOf(type: AccountBeneficiaryType | null): string | undefined {
    return type ? accountBeneficiaryTypeLabels[type] : undefined;
  }
}
