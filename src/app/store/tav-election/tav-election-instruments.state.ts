import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { TavElectionEndpoint } from './tav-election-wizard';
import { tellsOfElection } from './to-election-summary';
import type { ElectionInstrument, ElectionInstrumentsResponse, FinancialInstitution } from './tav-election.types';

export class TavElectionRequestTavElectionInstruments {
  static readonly type = '[TAV Election] Request TAV Election Instruments';
}

export interface TavElectionInstrumentsStateModel {
  instruments: readonly ElectionInstrument[] | null;
  planName: string | null;
  financialInstitution: FinancialInstitution | null;
  messages: readonly ServerMessage[] | null;
}

/** The shares that the election is about. */
@State<TavElectionInstrumentsStateModel>({
  name: 'instruments',
  defaults: {
    instruments: null,
    planName: null,
    financialInstitution: null,
    messages: null,
  },
})
@Injectable()
export class TavElectionInstrumentsState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getInstruments({ instruments }: TavElectionInstrumentsStateModel): readonly ElectionInstrument[] | null {
    return instruments;
  }

  @Selector()
  static getPlanName({ planName }: TavElectionInstrumentsStateModel): string | null {
    return planName;
  }

  @Selector()
  static getFinancialInstitution({
    financialInstitution,
  }: TavElectionInstrumentsStateModel): FinancialInstitution | null {
    return financialInstitution;
  }

  @Selector()
  static getMessages({ messages }: TavElectionInstrumentsStateModel): readonly ServerMessage[] | null {
    return messages;
  }

  @Action(TavElectionRequestTavElectionInstruments)
  requestTavElectionInstruments(context: StateContext<TavElectionInstrumentsStateModel>): Observable<unknown> {
    return this.webApi
      .post<ElectionInstrumentsResponse>(TavElectionEndpoint.CONTROLLER, TavElectionEndpoint.INSTRUMENTS, {})
      .pipe(
        loadInto(
          this,
          context,
          ({ instruments, planName, financialInstitution, messages }) => ({
            instruments: instruments ?? null,
            planName: planName ?? null,
            financialInstitution: financialInstitution ?? null,
            messages: messages?.entries ?? null,
          }),
          { expects: tellsOfElection },
        ),
      );
  }
}
