/*
 * Ties the steps of the wizard to their pages, as children of the frame component, which stays in
 * place while the steps change. The paths are the step values themselves, the same ones that the
 * start and summary pages hand to their templates, so address and step can't drift apart.
 */
import type { Routes } from '@angular/router';
import { LegacyCashAccountStep } from '@app/store/legacy-cash-account/legacy-cash-account-wizard';
import { LegacyCashAccountBankDetailsComponent } from './legacy-cash-account-bank-details.component';
import { LegacyCashAccountConfirmationComponent } from './legacy-cash-account-confirmation.component';
import { LegacyCashAccountDetailsComponent } from './legacy-cash-account-details.component';
import { LegacyCashAccountNumberComponent } from './legacy-cash-account-number.component';
import { LegacyCashAccountStartComponent } from './legacy-cash-account-start.component';
import { LegacyCashAccountSummaryComponent } from './legacy-cash-account-summary.component';
import { LegacyCashAccountComponent } from './legacy-cash-account.component';

/**
 * The empty parent path adds no segment to the address: a step is reached by the mount path
 * followed by the step's value. A new step needs an entry here before the router can open it.
 */
export const legacyCashAccountRoutes: Routes = [
  {
    path: '',
    component: LegacyCashAccountComponent,
    children: [
      { path: LegacyCashAccountStep.START, component: LegacyCashAccountStartComponent },
      { path: LegacyCashAccountStep.ACCOUNT_NUMBER, component: LegacyCashAccountNumberComponent },
      { path: LegacyCashAccountStep.ACCOUNT_DETAILS, component: LegacyCashAccountDetailsComponent },
      { path: LegacyCashAccountStep.BANK_DETAILS, component: LegacyCashAccountBankDetailsComponent },
      { path: LegacyCashAccountStep.SUMMARY, component: LegacyCashAccountSummaryComponent },
      { path: LegacyCashAccountStep.CONFIRMATION, component: LegacyCashAccountConfirmationComponent },
    ],
  },
];
