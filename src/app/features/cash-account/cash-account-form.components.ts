import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import {
  CashAccountBankDetailsState,
  CashAccountBeneficiaryState,
  CashAccountDetailsState,
  CashAccountRequestCashAccountBankDetails,
  CashAccountRequestCashAccountBeneficiary,
} from '@app/store/cash-account/cash-account-forms.states';
import { CashAccountRequestCashAccountSummary } from '@app/store/cash-account/cash-account-summary.state';
import { CashAccountStep } from '@app/store/cash-account/cash-account-wizard';
import { BannerContainerComponent } from '@app/shared/forms/validation/banner-container.component';
import { StaticBannersComponent } from '@app/shared/page/messages/static-banners.component';
import { DynamicFormComponent } from '@app/shared/server-form/dynamic-form.component';
import { FlowStepComponent } from '@app/shared/wizard/flow-step.component';
import { CashAccountFormPage, provideFormStep } from './cash-account-form-page';

const imports = [
  BannerContainerComponent,
  DynamicFormComponent,
  FlowStepComponent,
  StaticBannersComponent,
  TranslatePipe,
];

/** Number and holder of the account, and what else its bank wants to know. */
@Component({
  selector: 'tlm-cash-account-details',
  imports,
  providers: [
    provideFormStep({
      step: CashAccountStep.ACCOUNT_DETAILS,
      title: 'bankAccounts.title.SelectAccountDetails',
      state: CashAccountDetailsState,
      request: CashAccountRequestCashAccountBankDetails,
    }),
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './cash-account-form.component.html',
})
export class CashAccountDetailsComponent extends CashAccountFormPage {}

/** The bank of the account, where its number does not name it. */
@Component({
  selector: 'tlm-cash-account-bank-details',
  imports,
  providers: [
    provideFormStep({
      step: CashAccountStep.BANK_DETAILS,
      title: 'bankAccounts.title.AddBankDetails',
      state: CashAccountBankDetailsState,
      request: CashAccountRequestCashAccountBeneficiary,
    }),
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './cash-account-form.component.html',
})
export class CashAccountBankDetailsComponent extends CashAccountFormPage {}

/** Where the holder of the account lives. */
@Component({
  selector: 'tlm-cash-account-beneficiary',
  imports,
  providers: [
    provideFormStep({
      step: CashAccountStep.BENEFICIARY,
      title: 'bankAccounts.title.AddBeneficiaryAddress',
      subtitle: 'bankAccounts.text.BeneficiaryAddressDisclaimer',
      state: CashAccountBeneficiaryState,
      request: CashAccountRequestCashAccountSummary,
    }),
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './cash-account-form.component.html',
  styles: `
    .subtitle {
      margin-block-start: 8px;
      color: var(--on-dark-muted);
    }
  `,
})
export class CashAccountBeneficiaryComponent extends CashAccountFormPage {}
