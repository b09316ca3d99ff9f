import { Injectable } from '@angular/core';
import { State, type ActionType } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { FlowLegacyCashAccountNext } from './legacy-cash-account-flow.actions';
import { LEGACY_CASH_ACCOUNT_STEPS, legacyCashAccountFlowActions } from './legacy-cash-account-flow.state';
import { LegacyCashAccountStep } from './legacy-cash-account-step';
import {
  LegacyCashAccountRequestLegacyCashAccountBankDetails,
  LegacyCashAccountRequestLegacyCashAccountDetails,
  LegacyCashAccountRequestLegacyCashAccountSummary,
  LegacyCashAccountResetLegacyCashAccountNumber,
  LegacyCashAccountSubmitLegacyCashAccount,
} from './legacy-cash-account.actions';

const goOn = (label: string, loadableUntil?: ActionType) => ({
  main: { label: `bankAccounts.button.${label}`, stateAction: FlowLegacyCashAccountNext, loadableUntil },
});

const steps = [
  flowStep(LegacyCashAccountStep.START, { canGoBack: false, showProgressBar: false, actions: goOn('Start') }),
  flowStep(LegacyCashAccountStep.ACCOUNT_NUMBER, {
    resolverAction: LegacyCashAccountResetLegacyCashAccountNumber,
    actions: goOn('Next', LegacyCashAccountRequestLegacyCashAccountDetails),
  }),
  flowStep(LegacyCashAccountStep.ACCOUNT_DETAILS, {
    resolverAction: LegacyCashAccountRequestLegacyCashAccountDetails,
    actions: goOn('Next', LegacyCashAccountRequestLegacyCashAccountBankDetails),
  }),
  flowStep(LegacyCashAccountStep.BANK_DETAILS, {
    resolverAction: LegacyCashAccountRequestLegacyCashAccountBankDetails,
    actions: goOn('Next', LegacyCashAccountRequestLegacyCashAccountSummary),
  }),
  flowStep(LegacyCashAccountStep.SUMMARY, {
    resolverAction: LegacyCashAccountRequestLegacyCashAccountSummary,
    actions: goOn('ModifyAccount', LegacyCashAccountSubmitLegacyCashAccount),
  }),
  flowStep(LegacyCashAccountStep.CONFIRMATION, {
    resolverAction: LegacyCashAccountSubmitLegacyCashAccount,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the wizard. */
@State<FlowStepsStateModel>({
  name: LEGACY_CASH_ACCOUNT_STEPS,
  defaults: wizardStepsDefaults(legacyCashAccountFlowActions, steps),
})
@Injectable()
export class LegacyCashAccountFlowStepsState extends wizardStepsState(legacyCashAccountFlowActions) {}
