import { Injectable } from '@angular/core';
import { State } from '@ngxs/store';
import { TavElectionConfirmationState } from './tav-election-confirmation.state';
import { TavElectionEstimatesState } from './tav-election-estimates.state';
import { TavElectionInstrumentsState } from './tav-election-instruments.state';
import { TavElectionIntroductionState } from './tav-election-introduction.state';
import { TavElectionPaymentMethodsState } from './tav-election-payment-methods.state';
import { TavElectionReviewState } from './tav-election-review.state';
import { TavElectionSummaryState } from './tav-election-summary.state';

const tavElectionStateChildren = [
  TavElectionIntroductionState,
  TavElectionReviewState,
  TavElectionInstrumentsState,
  TavElectionPaymentMethodsState,
  TavElectionSummaryState,
  TavElectionEstimatesState,
  TavElectionConfirmationState,
];

/** The data of an election, one child for each step. */
@State({ name: 'tavElection', children: tavElectionStateChildren })
@Injectable()
export class TavElectionState {}

/** The parent before its children. */
export const tavElectionStates = [TavElectionState, ...tavElectionStateChildren];
