/*
 * Posts the collected data twice, first to the summary endpoint and then to the submit endpoint.
 * The request is built from the discrepancies, personal details and identity states, and the
 * second action carries it on unchanged. Once the submit is answered, the completed action
 * refreshes the tasks and the held identifier details. The only thing kept here is the list of
 * messages from the first answer.
 */
import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { pipe, switchMap, tap, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { TasksRefresh } from '../tasks/tasks.actions';
import { NpiDetailsRefreshNpiDetail } from '../npi-details/npi-details.actions';
import { toNpiRequest } from './npi-entry';
import { NpiEntryDiscrepanciesState } from './npi-entry-discrepancies.state';
import { NpiEntryIdentityState } from './npi-entry-identity.state';
import { NpiEntryPersonalDetailsState } from './npi-entry-personal-details.state';
import { NPI_CONTROLLER, NpiEntryEndpoint } from './npi-entry-wizard';
import { NpiEntryCompleted, NpiEntryRequestNpiEntrySubmission, NpiEntrySubmitNpiEntry } from './npi-entry.actions';

/**
 * Replaced with each summary answer, and undefined when that answer brings no messages.
 */
export interface NpiEntrySummaryStateModel {
  /** What the server says about what was entered. */
  messages?: ServerMessage[] | null;
}

type SummaryContext = StateContext<NpiEntrySummaryStateModel>;

/** Sends what was entered: first to be checked, then for good. */
@State<NpiEntrySummaryStateModel>({ name: 'npiEntrySummary', defaults: { messages: null } })
@Injectable()
export class NpiEntrySummaryState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Selector()
  static getMessages({ messages }: NpiEntrySummaryStateModel): ServerMessage[] | null | undefined {
    return messages;
  }

  @Action(NpiEntryRequestNpiEntrySubmission)
  requestNpiEntrySubmission(context: SummaryContext): Observable<unknown> {
    // Read from the store once. Both posts use this object, so what was checked is also what is
    // submitted.
    const request = toNpiRequest({
      id: this.store.selectSnapshot(NpiEntryDiscrepanciesState.getUserDetails)?.id ?? '',
      dateOfBirth: this.store.selectSnapshot(NpiEntryPersonalDetailsState.getConfirmedDateOfBirth),
      citizenships: this.store.selectSnapshot(NpiEntryIdentityState.getConfirmedCitizenships),
    });
    // The submit follows once an answer has come, whatever its messages say. Because switchMap
    // waits for that dispatch, the whole action ends only after the submit has ended.
    return onceAtATime(this, 'submission', () =>
      this.webApi
        .post<{ messages?: { entries?: ServerMessage[] } | null } | null>(
          NPI_CONTROLLER,
          NpiEntryEndpoint.SUMMARY,
          request,
        )
        .pipe(
          handleRequestErrors(context),
          tap((answer) => context.patchState({ messages: answer?.messages?.entries })),
          switchMap(() => context.dispatch(new NpiEntrySubmitNpiEntry(request))),
        ),
    );
  }

  @Action(NpiEntrySubmitNpiEntry)
  submitNpiEntry(context: SummaryContext, { request }: NpiEntrySubmitNpiEntry): Observable<unknown> {
    // On receipt the refresh gets a subscription of its own, so the submit neither waits for it
    // nor fails with it.
    return this.lastingChanges.make(this, 'submit', {
      send: () => this.webApi.post(NPI_CONTROLLER, NpiEntryEndpoint.SUBMIT, request),
      receive: pipe(
        handleRequestErrors(context),
        // What is submitted is submitted, whatever becomes of the refreshes.
        tap(() => context.dispatch(new NpiEntryCompleted()).subscribe({ error: () => undefined })),
      ),
      // Here the refresh is returned instead, so its end and its errors reach the caller.
      fetchAnew: () => context.dispatch(new NpiEntryCompleted()),
    });
  }

  @Action(NpiEntryCompleted)
  completed(context: SummaryContext): Observable<unknown> {
    // Dispatched as an array, the two refreshes run side by side, and the action completes when
    // both have.
    return context.dispatch([new TasksRefresh(), new NpiDetailsRefreshNpiDetail()]);
  }
}
