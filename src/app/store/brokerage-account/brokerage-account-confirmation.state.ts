import { inject, Injectable } from '@angular/core';
import { Action, State, type StateContext } from '@ngxs/store';
import { pipe, tap, type Observable } from 'rxjs';
import { handleChangeErrors } from '@app/server/errors/handle-change-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { accountRefreshes } from '../bank-accounts/account-refreshes';
import { type BrokerageAccountAnswer, BrokerageAccountEndpoint as Endpoint } from './brokerage-account-wizard';

export class BrokerageAccountSubmitBrokerageAccount {
  static readonly type = '[Brokerage Account] Submit Brokerage Account';
}

export class BrokerageAccountBrokerageAccountCompleted {
  static readonly type = '[Brokerage Account] Brokerage Account Completed';
}

/** Saves the account, which the server has put together from the steps before. */
@State({ name: 'brokerageAccountConfirmation' })
@Injectable()
export class BrokerageAccountConfirmationState {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Action(BrokerageAccountSubmitBrokerageAccount)
  submitBrokerageAccount(context: StateContext<unknown>): Observable<unknown> {
    const request = { $type: 'bankAccount', bankAccount: { $type: 'participantApproved', participantApproved: true } };
    const complete = () => context.dispatch(new BrokerageAccountBrokerageAccountCompleted());
    return this.lastingChanges.make(this, 'submit', {
      send: () => this.webApi.post<BrokerageAccountAnswer | null>(Endpoint.CONTROLLER, Endpoint.SUBMIT, request),
      receive: pipe(handleChangeErrors(context), tap(complete)),
      fetchAnew: complete,
    });
  }

  @Action(BrokerageAccountBrokerageAccountCompleted)
  brokerageAccountCompleted(context: StateContext<unknown>): Observable<unknown> {
    return context.dispatch(accountRefreshes());
  }
}
