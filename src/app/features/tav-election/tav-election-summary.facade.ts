/*
 * Supplies the summary and review pages with their views and carries the summary's actions to the
 * store. Two selectors, one per state, build the same view type, so the page can switch between
 * them without knowing which it has. The review facade only reads; the summary facade also
 * dispatches. Actions with a wait go through the loading service, which is told the target
 * concerned.
 */
import { inject, Injectable } from '@angular/core';
import { createSelector, Store } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import type { AlertConfig } from '@app/server/actions/alert.actions';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { FlowExitWithConfirmation } from '@app/interaction/flow/flow.actions';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { FormUpdateFormValidation } from '@app/interaction/form/form.actions';
import { LoadingService } from '@app/interaction/loading/loading.service';
import type { AccountsForSelect } from '@app/interaction/lookup-list/accounts-for-select';
import { TavElectionEstimateTaxes } from '@app/store/tav-election/tav-election-estimates.state';
import { FlowTavElectionNext, GO_TO_ACCOUNTS } from '@app/store/tav-election/tav-election-flow.state';
import { TavElectionReviewState as Review } from '@app/store/tav-election/tav-election-review.state';
import {
  TAV_ELECTION_SUMMARY_FORM,
  TavElectionSavePreference,
  TavElectionSummaryState as Summary,
} from '@app/store/tav-election/tav-election-summary.state';
import type { ElectionSummary } from '@app/store/tav-election/tav-election.types';
import { ADD_ACCOUNT } from '@app/store/tav-election/to-election-summary';

/** What the page shows; the members that are not always there belong to one of its two steps. */
export interface ElectionSummaryViewState {
  /**
   * A function and not a list: the page calls it with an instrument's index when that instrument
   * has allocations.
   */
  allocations: (instrumentIndex: number) => TableViewItem[];
  /**
   * While this is null the page shows no instruments and uses the title for details.
   */
  electionSummary: ElectionSummary | null;
  messages: readonly ServerMessage[] | null;
  participantAddressWithParticipantName: string;
  /**
   * Filled by the review selector only.
   */
  transactionWithCheck?: boolean | null;
  /**
   * This and the two members below are filled by the summary selector only, so they are undefined
   * on the review page.
   */
  allowCheckPayment?: boolean | null;
  checkPaymentOptions?: AccountsForSelect | null;
  isCheckOptionSelected?: boolean;
}

/**
 * The page compares the alert's answer with this value. Any other answer that isn't empty counts
 * as a no.
 */
export const SAVE_PREFERENCE = 'tav-election-save-preference';

/** Either answer submits the election. */
export const savePreferenceAlert: AlertConfig = {
  id: 'save-preference-alert',
  headerNlsKey: 'tavElections.label.SavePrevious',
  message: 'tavElections.label.SavePreviousDescription',
  actions: [
    { action: SAVE_PREFERENCE, textKey: 'tavElections.button.SavePrevious' },
    { action: 'tav-election-skip-preference', textKey: 'tavElections.button.DoNotSavePrevious' },
  ],
};

/**
 * The function's parameters receive the selected values by position, not by name, so both lists
 * must keep the same order.
 */
const getReviewViewState = createSelector(
  [
    Review.getAllocationsToTableView,
    Review.getElectionSummary,
    Review.getMessages,
    Review.isTransactionWithCheck,
    Review.getParticipantAddressWithParticipantName,
  ],
  (
    allocations,
    electionSummary,
    messages,
    transactionWithCheck,
    participantAddressWithParticipantName,
  ): ElectionSummaryViewState => ({
    allocations,
    electionSummary,
    messages,
    transactionWithCheck,
    participantAddressWithParticipantName,
  }),
);

/**
 * Differs from the review view in its source state and in the check payment members. Here too a
 * new selector needs its parameter at the same position.
 */
const getSummaryViewState = createSelector(
  [
    Summary.getAllocationsToTableView,
    Summary.getElectionSummary,
    Summary.getMessages,
    Summary.getAllowCheckPayment,
    Summary.getCheckPaymentOptions,
    Summary.getIsCheckOptionSelected,
    Summary.getParticipantAddressWithParticipantName,
  ],
  (
    allocations,
    electionSummary,
    messages,
    allowCheckPayment,
    checkPaymentOptions,
    isCheckOptionSelected,
    participantAddressWithParticipantName,
  ): ElectionSummaryViewState => ({
    allocations,
    electionSummary,
    messages,
    allowCheckPayment,
    checkPaymentOptions,
    isCheckOptionSelected,
    participantAddressWithParticipantName,
  }),
);

@Injectable({ providedIn: 'root' })
export class TavElectionReviewFacade {
  readonly viewState$ = inject(Store).select(getReviewViewState);
}

@Injectable({ providedIn: 'root' })
export class TavElectionSummaryFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);

  readonly viewState$ = this.store.select(getSummaryViewState);
  readonly isStepValid$ = this.store.select(Summary.isSummaryStepValid);

  /**
   * Returns the observable, unlike the other methods here, because the page waits for it before
   * opening the estimates.
   */
  estimateTaxes(): Observable<void> {
    return this.loadingService.dispatch(new TavElectionEstimateTaxes(), { target: 'estimate' });
  }

  /**
   * The form's validation is dispatched before the wizard is asked for the next step, so that step
   * is requested with the validation already updated. The loading target is that of the whole
   * flow, not of a single button.
   */
  submitStep(): void {
    this.store.dispatch(new FormUpdateFormValidation(TAV_ELECTION_SUMMARY_FORM));
    this.loadingService.dispatch(new FlowTavElectionNext(), { target: FLOW_MAIN_TARGET });
  }

  /**
   * Only dispatches the wish; submitting is a separate call that the page makes afterwards.
   */
  savePreference(isWanted: boolean): void {
    this.store.dispatch(new TavElectionSavePreference(isWanted));
  }

  /**
   * Adding an account means leaving the wizard, so the participant is asked first. A code other
   * than ADD_ACCOUNT does nothing.
   */
  runAccountAction(code: string): void {
    if (code !== ADD_ACCOUNT) {
      return;
    }
    // GO_TO_ACCOUNTS is the answer that quits; the other one carries an action name for staying.
    const actions = [
      { action: GO_TO_ACCOUNTS, textKey: 'tavElections.button.Quit', cssClass: 'destructive' },
      { action: 'cancel-quit', textKey: 'tavElections.button.QuitCancel' },
    ];
    this.store.dispatch(new FlowExitWithConfirmation({ actions }));
  }
}
