import { inject, Injectable } from '@angular/core';
import { Action, State, type StateContext } from '@ngxs/store';
import { pipe, tap, type Observable } from 'rxjs';
import { handleChangeErrors } from '@app/server/errors/handle-change-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { FsaRefreshDetails } from './fsa-entry-details.state';
import { GermanTaxEndpoint as Endpoint } from './fsa-wizard';
import type { GermanTaxAnswer } from './german-tax.types';

export class FsaSubmitFsaAccount {
  static readonly type = '[FSA] Submit FSA Account';
}

export class FsaFsaCompleted {
  static readonly type = '[FSA] FSA Completed';
}

/** Submits the request, which the server has put together from the steps before. */
@State({ name: 'fsaConfirmation' })
@Injectable()
export class FsaConfirmationState {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Action(FsaSubmitFsaAccount)
  submitFsaAccount(context: StateContext<unknown>): Observable<unknown> {
    const fsaInfo = { $type: 'FsaInfo', termsAndConditionsAccepted: true, approved: true };
    const request = { $type: 'GermanTaxRequest', fsaInfo };
    const complete = () => context.dispatch(new FsaFsaCompleted());
    return this.lastingChanges.make(this, 'submit', {
      send: () => this.webApi.post<GermanTaxAnswer | null>(Endpoint.CONTROLLER, Endpoint.SUBMIT, request),
      receive: pipe(handleChangeErrors(context), tap(complete)),
      fetchAnew: complete,
    });
  }

  @Action(FsaFsaCompleted)
  fsaCompleted(context: StateContext<unknown>): Observable<unknown> {
    return context.dispatch(new FsaRefreshDetails());
  }
}
