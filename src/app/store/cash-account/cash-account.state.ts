import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { CashAccountConfirmationState } from './cash-account-confirmation.state';
import {
  CashAccountBankDetailsState,
  CashAccountBeneficiaryState,
  CashAccountDetailsState,
} from './cash-account-forms.states';
import { CashAccountLocationState } from './cash-account-location.state';
import { CashAccountSummaryState } from './cash-account-summary.state';

const cashAccountStateChildren = [
  CashAccountLocationState,
  CashAccountDetailsState,
  CashAccountBankDetailsState,
  CashAccountBeneficiaryState,
  CashAccountSummaryState,
  CashAccountConfirmationState,
];

/** A cash account while it is entered, one child for each call of the server. */
@State({ name: 'cashAccount', children: cashAccountStateChildren })
@Injectable()
export class CashAccountState extends WizardDataState {}

/** The parent before its children. */
export const cashAccountStates = [CashAccountState, ...cashAccountStateChildren];
