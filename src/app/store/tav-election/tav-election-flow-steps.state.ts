import { Injectable } from '@angular/core';
import { State, type Store } from '@ngxs/store';
import { flowStep, type FlowStepAction, type FlowStepsStateModel } from '@app/interaction/flow/flow.types';
import { wizardStepsDefaults, wizardStepsState } from '@app/interaction/flow/wizard-states';
import { TavElectionIntroductionState } from './tav-election-introduction.state';
import { TavElectionReviewState } from './tav-election-review.state';
import { FlowTavElectionNext } from './tav-election-flow.actions';
import { TAV_ELECTION_STEPS, tavElectionFlowActions } from './tav-election-flow.state';
import { TavElectionStep } from './tav-election-step';
import {
  TavElectionRequestTavElectionInstruments,
  TavElectionRequestTavElectionPaymentMethods,
  TavElectionRequestTavElectionReview,
  TavElectionRequestTavElectionSummary,
  TavElectionSubmitTavElection,
  TavElectionValidateAndSubmitPaymentMethod,
} from './tav-election.actions';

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
