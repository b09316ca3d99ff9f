import { inject, Injectable } from '@angular/core';
import { Action, State, type StateContext } from '@ngxs/store';
import { tap, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { refuseErrors } from '@app/server/errors/refuse-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/ui/lasting-changes/lasting-changes';
import { accountRefreshes } from '../bank-accounts/account-refreshes';
import { BrokerageAccountEndpoint as Endpoint } from './brokerage-account-endpoint';
import {
  BrokerageAccountBrokerageAccountCompleted,
  BrokerageAccountSubmitBrokerageAccount,
} from './brokerage-account.actions';
import type { BrokerageAccountAnswer } from './brokerage-account.types';

export interface BrokerageAccountConfirmationStateModel {
  messages: ServerMessage[] | null;
  isLoading: boolean;
  failed: boolean;
}

type ConfirmationContext = StateContext<BrokerageAccountConfirmationStateModel>;

/** Saves the account, which the server has put together from the steps before. */
@State<BrokerageAccountConfirmationStateModel>({
  name: 'brokerageAccountConfirmation',
  defaults: { messages: null, isLoading: false, failed: false },
})
@Injectable()
export class BrokerageAccountConfirmationState {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Action(BrokerageAccountSubmitBrokerageAccount)
  submitBrokerageAccount(context: ConfirmationContext): Observable<unknown> {
    const request = { $type: 'bankAccount', bankAccount: { $type: 'participantApproved', participantApproved: true } };
    return this.lastingChanges.make(this, 'submit', {
      send: () => this.webApi.post<BrokerageAccountAnswer | null>(Endpoint.CONTROLLER, Endpoint.SUBMIT, request),
      receive: (answer$) =>
        answer$.pipe(
          loadInto(this, context, (answer) => ({ messages: answer?.messages?.entries ?? null }), {
            displayAlert: true,
            expects: false,
          }),
          refuseErrors(context),
          tap(() => context.dispatch(new BrokerageAccountBrokerageAccountCompleted())),
        ),
      fetchAnew: () => context.dispatch(new BrokerageAccountBrokerageAccountCompleted()),
    });
  }

  @Action(BrokerageAccountBrokerageAccountCompleted)
  brokerageAccountCompleted(context: ConfirmationContext): Observable<unknown> {
    return context.dispatch(accountRefreshes());
  }
}
