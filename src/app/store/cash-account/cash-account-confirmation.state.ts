import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { pipe, tap, type Observable } from 'rxjs';
import { AccountType, type AccountEditOutcome } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { handleChangeErrors } from '@app/server/errors/handle-change-errors';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import { accountRefreshes } from '../bank-accounts/account-refreshes';
import { CashAccountSummaryState } from './cash-account-summary.state';
import { CashAccountEndpoint as Endpoint } from './cash-account-wizard';

export class CashAccountSubmitCashAccount {
  static readonly type = '[Cash Account] Submit Cash Account';
}

export class CashAccountCashAccountCompleted {
  static readonly type = '[Cash Account] Cash Account Completed';
}

interface SavedCashAccountAnswer {
  outcome?: AccountEditOutcome | null;
  messages?: { entries?: ServerMessage[] | null } | null;
}

export interface CashAccountConfirmationStateModel {
  accountStatus: AccountEditOutcome | null;
  messages: ServerMessage[] | null;
}

type Model = CashAccountConfirmationStateModel;

/** Saves the account, which the server has put together from the steps before. */
@State<Model>({ name: 'cashAccountConfirmation', defaults: { accountStatus: null, messages: null } })
@Injectable()
export class CashAccountConfirmationState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static getAccountStatus({ accountStatus }: Model): AccountEditOutcome | null {
    return accountStatus;
  }

  @Action(CashAccountSubmitCashAccount)
  submitCashAccount(context: StateContext<Model>): Observable<unknown> {
    const { country, currency } =
      this.store.selectSnapshot(CashAccountSummaryState.getCashAccountDetails)?.bankAccount ?? {};
    const bankAccount = { accountType: AccountType.CASH, country, currency, fields: null };
    const request = { $type: 'CashAccountRequest', bankAccount };
    return this.lastingChanges.make(this, 'submit', {
      send: () => this.webApi.post<SavedCashAccountAnswer | null>(Endpoint.CONTROLLER, Endpoint.SUBMIT, request),
      receive: pipe(
        handleChangeErrors(context),
        tap((answer) => {
          context.patchState({ accountStatus: answer?.outcome ?? null, messages: answer?.messages?.entries ?? null });
          context.dispatch(new CashAccountCashAccountCompleted());
        }),
      ),
      fetchAnew: () => context.dispatch(new CashAccountCashAccountCompleted()),
    });
  }

  @Action(CashAccountCashAccountCompleted)
  cashAccountCompleted(context: StateContext<Model>): Observable<unknown> {
    return context.dispatch(accountRefreshes());
  }
}
