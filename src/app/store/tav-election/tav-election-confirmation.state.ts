import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { TavElectionRequestTavElectionConfirmation, TavElectionSummaryState } from './tav-election-summary.state';
import { TavElectionEndpoint } from './tav-election-wizard';
import type { ElectionConfirmationResponse } from './tav-election.types';

export interface TavElectionConfirmationStateModel {
  electionOpenUntil: Date | null;
  messages: readonly ServerMessage[] | null;
}

/** What is left to say once the election is made. */
@State<TavElectionConfirmationStateModel>({
  name: 'confirmation',
  defaults: { electionOpenUntil: null, messages: null },
})
@Injectable()
export class TavElectionConfirmationState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getElectionOpenUntil({ electionOpenUntil }: TavElectionConfirmationStateModel): Date | null {
    return electionOpenUntil;
  }

  @Selector()
  static getMessages({ messages }: TavElectionConfirmationStateModel): readonly ServerMessage[] | null {
    return messages;
  }

  /** The page opens even if this fails, silently then, and must not show the date of an earlier election. */
  @Action(TavElectionRequestTavElectionConfirmation)
  requestTavElectionConfirmation(context: StateContext<TavElectionConfirmationStateModel>): Observable<unknown> {
    const summary = this.store.selectSnapshot(TavElectionSummaryState.getElectionSummary);
    context.patchState({ electionOpenUntil: summary?.electionOpenUntil ?? null, messages: null });
    return this.webApi
      .post<ElectionConfirmationResponse>(TavElectionEndpoint.CONTROLLER, TavElectionEndpoint.CONFIRMATION, {})
      .pipe(
        loadInto(
          this,
          context,
          ({ electionOpenUntil, messages }) => ({
            electionOpenUntil: electionOpenUntil ?? null,
            messages: messages?.entries ?? null,
          }),
          { displayAlert: false },
        ),
      );
  }
}
