import type { Routes } from '@angular/router';
import { CashAccountStep } from '@app/store/cash-account/cash-account-wizard';
import { CashAccountConfirmationComponent } from './cash-account-confirmation.component';
import {
  CashAccountBankDetailsComponent,
  CashAccountBeneficiaryComponent,
  CashAccountDetailsComponent,
} from './cash-account-form.components';
import { CashAccountLocationComponent } from './cash-account-location.component';
import { CashAccountStartComponent } from './cash-account-start.component';
import { CashAccountSummaryComponent } from './cash-account-summary.component';
import { CashAccountComponent } from './cash-account.component';

export const cashAccountRoutes: Routes = [
  {
    path: '',
    component: CashAccountComponent,
    children: [
      { path: CashAccountStep.START, component: CashAccountStartComponent },
      { path: CashAccountStep.ACCOUNT_LOCATION, component: CashAccountLocationComponent },
      { path: CashAccountStep.ACCOUNT_DETAILS, component: CashAccountDetailsComponent },
      { path: CashAccountStep.BANK_DETAILS, component: CashAccountBankDetailsComponent },
      { path: CashAccountStep.BENEFICIARY, component: CashAccountBeneficiaryComponent },
      { path: CashAccountStep.SUMMARY, component: CashAccountSummaryComponent },
      { path: CashAccountStep.CONFIRMATION, component: CashAccountConfirmationComponent },
    ],
  },
];
