import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { TavElectionEndpoint } from './tav-election-wizard';
import type { TaxEstimatesResponse } from './tav-election.types';

export class TavElectionEstimateTaxes {
  static readonly type = '[TAV Election] Estimate Taxes';
}

export interface TavElectionEstimatesStateModel {
  estimates: TaxEstimatesResponse | null;
}

/** What the taxes may come to. */
@State<TavElectionEstimatesStateModel>({
  name: 'estimates',
  defaults: { estimates: null },
})
@Injectable()
export class TavElectionEstimatesState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getEstimates({ estimates }: TavElectionEstimatesStateModel): TaxEstimatesResponse | null {
    return estimates;
  }

  @Action(TavElectionEstimateTaxes)
  estimateTaxes(context: StateContext<TavElectionEstimatesStateModel>): Observable<unknown> {
    return this.webApi
      .get<TaxEstimatesResponse>(TavElectionEndpoint.CONTROLLER, TavElectionEndpoint.ESTIMATES)
      .pipe(loadInto(this, context, (estimates) => ({ estimates })));
  }
}
