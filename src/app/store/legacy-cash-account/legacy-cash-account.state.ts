import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { LegacyCashAccountBankDetailsState } from './legacy-cash-account-bank-details.state';
import { LegacyCashAccountConfirmationState } from './legacy-cash-account-confirmation.state';
import { LegacyCashAccountDetailsState } from './legacy-cash-account-details.state';
import { LegacyCashAccountNumberState } from './legacy-cash-account-number.state';
import { LegacyCashAccountSummaryState } from './legacy-cash-account-summary.state';

const legacyCashAccountStateChildren = [
  LegacyCashAccountNumberState,
  LegacyCashAccountDetailsState,
  LegacyCashAccountBankDetailsState,
  LegacyCashAccountSummaryState,
  LegacyCashAccountConfirmationState,
];

/** A cash account while it is entered in forms of the client's own, one child for each call of the server. */
@State({ name: 'legacyCashAccount', children: legacyCashAccountStateChildren })
@Injectable()
export class LegacyCashAccountState extends WizardDataState {}

/** The parent before its children. */
export const legacyCashAccountStates = [LegacyCashAccountState, ...legacyCashAccountStateChildren];
