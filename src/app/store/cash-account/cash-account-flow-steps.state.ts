import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { FlowCashAccountNext } from './cash-account-flow.actions';
import { CASH_ACCOUNT_STEPS, cashAccountFlowActions } from './cash-account-flow.state';
import { CashAccountBankDetailsState } from './cash-account-forms.states';
import { CashAccountStep } from './cash-account-step';
import { CashAccountRequestCashAccountDetails, CashAccountSubmitCashAccount } from './cash-account.actions';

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
