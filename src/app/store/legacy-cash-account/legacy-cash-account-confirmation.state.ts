import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import { pipe, tap, type Observable } from 'rxjs';
import type { AccountEditOutcome } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { handleChangeErrors } from '@app/server/errors/handle-change-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { accountRefreshes } from '../bank-accounts/account-refreshes';
import { LegacyCashAccountEndpoint as Endpoint, type LegacyCashAccountAnswer } from './legacy-cash-account-wizard';

export class LegacyCashAccountSubmitLegacyCashAccount {
  static readonly type = '[Legacy Cash Account] Submit Legacy Cash Account';
}

export class LegacyCashAccountLegacyCashAccountCompleted {
  static readonly type = '[Legacy Cash Account] Legacy Cash Account Completed';
}

export interface LegacyCashAccountConfirmationStateModel {
  accountStatus: AccountEditOutcome | null;
  messages: ServerMessage[];
}

type Model = LegacyCashAccountConfirmationStateModel;

/** Saves the account, which the server has put together from the steps before. */
@State<Model>({ name: 'legacyCashAccountConfirmation', defaults: { accountStatus: null, messages: [] } })
@Injectable()
export class LegacyCashAccountConfirmationState {
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] {
    return messages;
  }

  @Selector()
  static getAccountStatus({ accountStatus }: Model): AccountEditOutcome | null {
    return accountStatus;
  }

  @Action(LegacyCashAccountSubmitLegacyCashAccount)
  submitLegacyCashAccount(context: StateContext<Model>): Observable<unknown> {
    const request = { $type: 'bankAccount', bankAccount: { participantApproved: true } };
    return this.lastingChanges.make(this, 'submit', {
      send: () => this.webApi.post<LegacyCashAccountAnswer | null>(Endpoint.CONTROLLER, Endpoint.SUBMIT, request),
      receive: pipe(
        handleChangeErrors(context),
        tap((answer) => {
          context.patchState({ accountStatus: answer?.outcome ?? null, messages: answer?.messages?.entries ?? [] });
          context.dispatch(new LegacyCashAccountLegacyCashAccountCompleted());
        }),
      ),
      fetchAnew: () => context.dispatch(new LegacyCashAccountLegacyCashAccountCompleted()),
    });
  }

  @Action(LegacyCashAccountLegacyCashAccountCompleted)
  legacyCashAccountCompleted(context: StateContext<Model>): Observable<unknown> {
    return context.dispatch(accountRefreshes());
  }
}
