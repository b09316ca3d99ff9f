import { Injectable } from '@angular/core';
import { State, type ActionType, type Store } from '@ngxs/store';
import { flowStep, type FlowStepAction, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { WizardDataState } from '@app/interaction/flow/wizard-data.state';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import {
  BrokerageAccountConfirmationState,
  BrokerageAccountSubmitBrokerageAccount,
} from './brokerage-account-confirmation.state';
import {
  BrokerageAccountDetailsState,
  BrokerageAccountRequestBrokerageAccountDetails,
} from './brokerage-account-details.state';
import {
  BROKERAGE_ACCOUNT_STEPS,
  brokerageAccountFlowActions,
  FlowBrokerageAccountNext,
} from './brokerage-account-flow.state';
import { BrokerageAccountLocationState } from './brokerage-account-location.state';
import {
  BrokerageAccountRequestBrokerageAccountSummary,
  BrokerageAccountSummaryState,
} from './brokerage-account-summary.state';
import { BrokerageAccountStep } from './brokerage-account-wizard';
import { BrokerageAccountRequestBrokerageBankDetails, BrokerageDetailsState } from './brokerage-details.state';
import {
  BrokerageAccountRequestTaxpayerDetails,
  BrokerageTaxpayerDetailsState,
} from './brokerage-taxpayer-details.state';

const goOn = (label: string, loadableUntil?: FlowStepAction['loadableUntil']) => ({
  main: { label: `bankAccounts.button.${label}`, stateAction: FlowBrokerageAccountNext, loadableUntil },
});

const canSkipTaxpayerDetails = (store: Store): boolean =>
  store.selectSnapshot(BrokerageDetailsState.canSkipTaxpayerDetailsStep);

const steps = [
  flowStep(BrokerageAccountStep.START, { canGoBack: false, showProgressBar: false, actions: goOn('Start') }),
  flowStep(BrokerageAccountStep.ACCOUNT_LOCATION, {
    actions: goOn('Next', BrokerageAccountRequestBrokerageAccountDetails),
  }),
  flowStep(BrokerageAccountStep.ACCOUNT_TYPE, {
    resolverAction: BrokerageAccountRequestBrokerageAccountDetails,
    shouldSkip: (store) => store.selectSnapshot(BrokerageAccountLocationState.canSkipAccountTypeStep),
    actions: goOn('Next'),
  }),
  flowStep(BrokerageAccountStep.ACCOUNT_DETAILS, {
    actions: goOn('Next', BrokerageAccountRequestBrokerageBankDetails),
  }),
  flowStep(BrokerageAccountStep.BROKERAGE_DETAILS, {
    resolverAction: BrokerageAccountRequestBrokerageBankDetails,
    shouldSkip: (store) => store.selectSnapshot(BrokerageAccountDetailsState.canSkipBrokerageDetailsStep),
    actions: goOn('Next', (store: Store): ActionType =>
      canSkipTaxpayerDetails(store)
        ? BrokerageAccountRequestBrokerageAccountSummary
        : BrokerageAccountRequestTaxpayerDetails,
    ),
  }),
  flowStep(BrokerageAccountStep.TAXPAYER_DETAILS, {
    resolverAction: BrokerageAccountRequestTaxpayerDetails,
    shouldSkip: canSkipTaxpayerDetails,
    actions: goOn('Next', BrokerageAccountRequestBrokerageAccountSummary),
  }),
  flowStep(BrokerageAccountStep.SUMMARY, {
    resolverAction: BrokerageAccountRequestBrokerageAccountSummary,
    actions: goOn('ModifyAccount', BrokerageAccountSubmitBrokerageAccount),
  }),
  flowStep(BrokerageAccountStep.CONFIRMATION, {
    resolverAction: BrokerageAccountSubmitBrokerageAccount,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the wizard; one whose question the server has already settled is passed over. */
@State<FlowStepsStateModel>({
  name: BROKERAGE_ACCOUNT_STEPS,
  defaults: wizardStepsDefaults(brokerageAccountFlowActions, steps),
})
@Injectable()
export class BrokerageAccountFlowStepsState extends wizardStepsState(brokerageAccountFlowActions) {}

const children = [
  BrokerageAccountLocationState,
  BrokerageAccountDetailsState,
  BrokerageDetailsState,
  BrokerageTaxpayerDetailsState,
  BrokerageAccountSummaryState,
  BrokerageAccountConfirmationState,
];

/** A brokerage account while it is entered, one child for each call of the server. */
@State({ name: 'brokerageAccount', children })
@Injectable()
export class BrokerageAccountState extends WizardDataState {}

/** The parent before its children. */
export const brokerageAccountStates = [BrokerageAccountState, ...children, BrokerageAccountFlowStepsState];
