import { Injectable } from '@angular/core';
import { State, type ActionType, type Store } from '@ngxs/store';
import { flowStep, type FlowStepAction, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { BrokerageAccountDetailsState } from './brokerage-account-details.state';
import { FlowBrokerageAccountNext } from './brokerage-account-flow.actions';
import { BROKERAGE_ACCOUNT_STEPS, brokerageAccountFlowActions } from './brokerage-account-flow.state';
import { BrokerageAccountLocationState } from './brokerage-account-location.state';
import { BrokerageAccountStep } from './brokerage-account-step';
import {
  BrokerageAccountRequestBrokerageAccountDetails,
  BrokerageAccountRequestBrokerageAccountSummary,
  BrokerageAccountRequestBrokerageBankDetails,
  BrokerageAccountRequestTaxpayerDetails,
  BrokerageAccountSubmitBrokerageAccount,
} from './brokerage-account.actions';
import { BrokerageDetailsState } from './brokerage-details.state';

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
