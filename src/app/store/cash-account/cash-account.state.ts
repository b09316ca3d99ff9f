import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { CashAccountConfirmationState, CashAccountSubmitCashAccount } from './cash-account-confirmation.state';
import { CASH_ACCOUNT_STEPS, cashAccountFlowActions, FlowCashAccountNext } from './cash-account-flow.state';
import {
  CashAccountBankDetailsState,
  CashAccountBeneficiaryState,
  CashAccountDetailsState,
  CashAccountRequestCashAccountDetails,
} from './cash-account-forms.states';
import { CashAccountLocationState } from './cash-account-location.state';
import { CashAccountSummaryState } from './cash-account-summary.state';
import { CashAccountStep } from './cash-account-wizard';

/** Answered by the page, which first sends its form. */
const sendForm = { main: { label: 'bankAccounts.button.Next' } };

const steps = [
  flowStep(CashAccountStep.START, {
    canGoBack: false,
    showProgressBar: false,
    actions: { main: { label: 'bankAccounts.button.Start', stateAction: FlowCashAccountNext } },
  }),
  flowStep(CashAccountStep.ACCOUNT_LOCATION, {
    actions: { main: { label: 'bankAccounts.button.Next', stateAction: FlowCashAccountNext } },
  }),
  flowStep(CashAccountStep.ACCOUNT_DETAILS, {
    resolverAction: CashAccountRequestCashAccountDetails,
    actions: sendForm,
  }),
  flowStep(CashAccountStep.BANK_DETAILS, {
    shouldSkip: (store) => store.selectSnapshot(CashAccountBankDetailsState.canSkipBankDetailsStep),
    actions: sendForm,
  }),
  flowStep(CashAccountStep.BENEFICIARY, { actions: sendForm }),
  flowStep(CashAccountStep.SUMMARY),
  flowStep(CashAccountStep.CONFIRMATION, {
    resolverAction: CashAccountSubmitCashAccount,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the wizard; without a question about the bank that step is passed over. */
@State<FlowStepsStateModel>({
  name: CASH_ACCOUNT_STEPS,
  defaults: wizardStepsDefaults(cashAccountFlowActions, steps),
})
@Injectable()
export class CashAccountFlowStepsState extends wizardStepsState(cashAccountFlowActions) {}

const children = [
  CashAccountLocationState,
  CashAccountDetailsState,
  CashAccountBankDetailsState,
  CashAccountBeneficiaryState,
  CashAccountSummaryState,
  CashAccountConfirmationState,
];

/** A cash account while it is entered, one child for each call of the server. */
@State({ name: 'cashAccount', children })
@Injectable()
export class CashAccountState extends WizardDataState {}

/** The parent before its children. */
export const cashAccountStates = [CashAccountState, ...children, CashAccountFlowStepsState];
