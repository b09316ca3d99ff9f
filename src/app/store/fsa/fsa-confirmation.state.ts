import { inject, Injectable } from '@angular/core';
import { Action, State, type StateContext } from '@ngxs/store';
import { tap, type Observable } from 'rxjs';
import { handleRequestErrors } from '@app/server/errors/handle-request-errors';
import { onceAtATime } from '@app/server/errors/once-at-a-time';
import { refuseErrors } from '@app/server/errors/refuse-errors';
import { whenOutcomeUnknown } from '@app/server/errors/unknown-outcome';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { FsaFsaCompleted, FsaRefreshDetails, FsaSubmitFsaAccount } from './fsa.actions';
import { GermanTaxEndpoint as Endpoint } from './german-tax-endpoint';
import type { GermanTaxAnswer } from './german-tax.types';

/** Submits the request, which the server has put together from the steps before. */
@State({ name: 'fsaConfirmation' })
@Injectable()
export class FsaConfirmationState {
  private readonly webApi = inject(WebApiService);

  @Action(FsaSubmitFsaAccount)
  submitFsaAccount(context: StateContext<unknown>): Observable<unknown> {
    const fsaInfo = { $type: 'FsaInfo', termsAndConditionsAccepted: true, approved: true };
    return onceAtATime(this, 'submit', () =>
      this.webApi
        .post<GermanTaxAnswer | null>(Endpoint.CONTROLLER, Endpoint.SUBMIT, { $type: 'GermanTaxRequest', fsaInfo })
        .pipe(
          handleRequestErrors(context),
          refuseErrors(context),
          whenOutcomeUnknown(() => context.dispatch(new FsaFsaCompleted())),
          tap(() => context.dispatch(new FsaFsaCompleted())),
        ),
    );
  }

  @Action(FsaFsaCompleted)
  fsaCompleted(context: StateContext<unknown>): Observable<unknown> {
    return context.dispatch(new FsaRefreshDetails());
  }
}
