import { Injectable } from '@angular/core';
import { State, type Store } from '@ngxs/store';
import { flowStep, type FlowStepAction, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { TavElectionConfirmationState } from './tav-election-confirmation.state';
import { TavElectionEstimatesState } from './tav-election-estimates.state';
import { FlowTavElectionNext, TAV_ELECTION_STEPS, tavElectionFlowActions } from './tav-election-flow.state';
import {
  TavElectionInstrumentsState,
  TavElectionRequestTavElectionInstruments,
} from './tav-election-instruments.state';
import { TavElectionIntroductionState, TavElectionRequestTavElectionReview } from './tav-election-introduction.state';
import {
  TavElectionPaymentMethodsState,
  TavElectionRequestTavElectionPaymentMethods,
  TavElectionValidateAndSubmitPaymentMethod,
} from './tav-election-payment-methods.state';
import { TavElectionReviewState } from './tav-election-review.state';
import {
  TavElectionRequestTavElectionSummary,
  TavElectionSubmitTavElection,
  TavElectionSummaryState,
} from './tav-election-summary.state';
import { TavElectionStep } from './tav-election-wizard';

/** The button that opens the next step, loading until that step's data are there. */
function next(label: string, loadableUntil?: FlowStepAction['loadableUntil']): { main: FlowStepAction } {
  return { main: { label: `tavElections.button.${label}`, stateAction: FlowTavElectionNext, loadableUntil } };
}

const steps = [
  flowStep(TavElectionStep.START, { canGoBack: false, showProgressBar: false, actions: next('StartElection') }),
  flowStep(TavElectionStep.INTRODUCTION, {
    shouldSkip: (store: Store) => store.selectSnapshot(TavElectionIntroductionState.canSkipIntroduction),
    actions: next('Next', TavElectionRequestTavElectionReview),
  }),
  flowStep(TavElectionStep.REVIEW, {
    resolverAction: TavElectionRequestTavElectionReview,
    shouldSkip: (store: Store) => store.selectSnapshot(TavElectionReviewState.canSkipReview),
    actions: next('Edit', TavElectionRequestTavElectionInstruments),
  }),
  flowStep(TavElectionStep.INSTRUMENT, {
    resolverAction: TavElectionRequestTavElectionInstruments,
    actions: next('Next', TavElectionRequestTavElectionPaymentMethods),
  }),
  flowStep(TavElectionStep.PAYMENT_METHOD, {
    resolverAction: TavElectionRequestTavElectionPaymentMethods,
    actions: {
      main: {
        label: 'tavElections.button.Next',
        stateAction: TavElectionValidateAndSubmitPaymentMethod,
        loadableUntil: TavElectionRequestTavElectionSummary,
      },
    },
  }),
  flowStep(TavElectionStep.SUMMARY, {
    resolverAction: TavElectionRequestTavElectionSummary,
    actions: { main: { label: 'tavElections.button.Submit' } },
  }),
  flowStep(TavElectionStep.CONFIRMATION, {
    resolverAction: TavElectionSubmitTavElection,
    canGoBack: false,
    canQuit: false,
    showProgressBar: false,
  }),
];

/** The steps of the election. */
@State<FlowStepsStateModel>({ name: TAV_ELECTION_STEPS, defaults: wizardStepsDefaults(tavElectionFlowActions, steps) })
@Injectable()
export class TavElectionFlowStepsState extends wizardStepsState(tavElectionFlowActions) {}

const children = [
  TavElectionIntroductionState,
  TavElectionReviewState,
  TavElectionInstrumentsState,
  TavElectionPaymentMethodsState,
  TavElectionSummaryState,
  TavElectionEstimatesState,
  TavElectionConfirmationState,
];

/** The data of an election, one child for each step. */
@State({ name: 'tavElection', children })
@Injectable()
export class TavElectionState {}

/** The parent before its children. */
export const tavElectionStates = [TavElectionState, ...children, TavElectionFlowStepsState];
