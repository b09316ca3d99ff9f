/*
 * Sets up the wizard for a cash account: what each step offers and does, and which states hold its
 * data. The steps go into the defaults of LegacyCashAccountFlowStepsState, while the data lives
 * under LegacyCashAccountState in one child per concern. From ACCOUNT_NUMBER to SUMMARY, the
 * action that a step names as loadableUntil is the resolverAction of the step after it, so the two
 * must be changed together.
 */
import { Injectable } from '@angular/core';
import { State, type ActionType } from '@ngxs/store';
import { flowStep, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import {
  LegacyCashAccountBankDetailsState,
  LegacyCashAccountRequestLegacyCashAccountBankDetails,
} from './legacy-cash-account-bank-details.state';
import {
  LegacyCashAccountConfirmationState,
  LegacyCashAccountSubmitLegacyCashAccount,
} from './legacy-cash-account-confirmation.state';
import {
  LegacyCashAccountDetailsState,
  LegacyCashAccountRequestLegacyCashAccountDetails,
} from './legacy-cash-account-details.state';
import {
  FlowLegacyCashAccountNext,
  LEGACY_CASH_ACCOUNT_STEPS,
  legacyCashAccountFlowActions,
} from './legacy-cash-account-flow.state';
import {
  LegacyCashAccountNumberState,
  LegacyCashAccountResetLegacyCashAccountNumber,
} from './legacy-cash-account-number.state';
import {
  LegacyCashAccountRequestLegacyCashAccountSummary,
  LegacyCashAccountSummaryState,
} from './legacy-cash-account-summary.state';
import { LegacyCashAccountStep } from './legacy-cash-account-wizard';

/**
 * Builds the single main button of a step: goOn('Next') gives the label key
 * 'bankAccounts.button.Next'. The button's action is the same for every step, so what a step loads
 * or submits belongs in a resolverAction. Without a second argument loadableUntil stays undefined,
 * as for START.
 */
const goOn = (label: string, loadableUntil?: ActionType) => ({
  main: { label: `bankAccounts.button.${label}`, stateAction: FlowLegacyCashAccountNext, loadableUntil },
});

/**
 * The submission is the resolverAction of CONFIRMATION, not the action of SUMMARY's button, which
 * goes on like the others. CONFIRMATION allows neither going back nor quitting and has no button
 * from goOn.
 */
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

/**
 * Used both for the parent's children option and for the exported list, because NGXS needs a child
 * state nested in its parent and registered as well. A child added here gets both.
 */
const children = [
  LegacyCashAccountNumberState,
  LegacyCashAccountDetailsState,
  LegacyCashAccountBankDetailsState,
  LegacyCashAccountSummaryState,
  LegacyCashAccountConfirmationState,
];

/** A cash account while it is entered in forms of the client's own, one child for each call of the server. */
@State({ name: 'legacyCashAccount', children })
@Injectable()
export class LegacyCashAccountState extends WizardDataState {}

/** The parent before its children. */
export const legacyCashAccountStates = [LegacyCashAccountState, ...children, LegacyCashAccountFlowStepsState];
