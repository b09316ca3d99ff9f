import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { SummarySection } from '../bank-accounts/summary-section';
import { CashAccountEndpoint as Endpoint } from './cash-account-endpoint';
import { toCashAccountFieldset } from './cash-account-fieldset';
import { getCashAccountSummary } from './cash-account-summary';
import { CashAccountRequestCashAccountSummary } from './cash-account.actions';
import type { CashAccountAnswer } from './cash-account.types';

export interface CashAccountSummaryStateModel {
  details: SummarySection[] | null;
  /** The whole answer; saving names its country and currency once more. */
  bankAccount: CashAccountAnswer | null;
  messages: ServerMessage[] | null;
}

type Model = CashAccountSummaryStateModel;

/** The cash account as the server has understood it. */
@State<Model>({ name: 'cashAccountSummary', defaults: { details: null, bankAccount: null, messages: null } })
@Injectable()
export class CashAccountSummaryState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static getSummaryDetails({ details }: Model): SummarySection[] | null {
    return details;
  }

  @Selector()
  static getCashAccountDetails({ bankAccount }: Model): CashAccountAnswer | null {
    return bankAccount;
  }

  @Action(CashAccountRequestCashAccountSummary)
  requestCashAccountSummary(
    context: StateContext<Model>,
    { data }: CashAccountRequestCashAccountSummary,
  ): Observable<unknown> {
    const payload = toCashAccountFieldset(data);
    return this.webApi.post<CashAccountAnswer>(Endpoint.CONTROLLER, Endpoint.SUMMARY, payload).pipe(
      loadInto(
        this,
        context,
        (bankAccount) => ({
          bankAccount,
          details: getCashAccountSummary(bankAccount),
          messages: bankAccount.messages?.entries ?? null,
        }),
        { expects: 'bankAccount' },
      ),
    );
  }
}
