import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, concat, defer, ignoreElements, of, type Observable } from 'rxjs';
import type { ServerMessage } from '@app/base/types';
import { loadInto } from '@app/server/errors/load-into';
import { stillEntered } from '@app/server/errors/still-entered';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { SummarySection } from '../bank-accounts/summary-section';
import { LegacyCashAccountBankDetailsState } from './legacy-cash-account-bank-details.state';
import { getLegacyCashAccountSummaryDetails } from './legacy-cash-account-summary';
import { LegacyCashAccountEndpoint as Endpoint, type LegacyCashAccountAnswer } from './legacy-cash-account-wizard';

export class LegacyCashAccountRequestLegacyCashAccountSummary {
  static readonly type = '[Legacy Cash Account] Request Legacy Cash Account Summary';
}

export interface LegacyCashAccountSummaryStateModel {
  twoFaRequired: boolean;
  details: SummarySection[] | null;
  messages: ServerMessage[];
  ibanCountry: boolean;
}

type Model = LegacyCashAccountSummaryStateModel;

/** The account as the server has understood it. */
@State<Model>({
  name: 'legacyCashAccountSummary',
  defaults: { twoFaRequired: false, details: null, messages: [], ibanCountry: false },
})
@Injectable()
export class LegacyCashAccountSummaryState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly bankDetails = inject(LegacyCashAccountBankDetailsState);

  @Selector()
  static getMessages({ messages }: Model): ServerMessage[] {
    return messages;
  }

  @Selector()
  static getTwoFaRequired({ twoFaRequired }: Model): boolean {
    return twoFaRequired;
  }

  @Selector()
  static getDetails({ details }: Model): SummarySection[] | null {
    return details;
  }

  /** A bank that is still being looked up belongs to the form; a search that fails leaves it as it stands. */
  @Action(LegacyCashAccountRequestLegacyCashAccountSummary)
  requestLegacyCashAccountSummary(context: StateContext<Model>): Observable<unknown> {
    const search = (this.bankDetails.runningSearch ?? of(null)).pipe(
      catchError(() => of(null)),
      ignoreElements(),
    );
    return concat(
      search,
      defer(() => this.verify(context)),
    );
  }

  private verify(context: StateContext<Model>): Observable<unknown> {
    const getRequest = () => this.store.selectSnapshot(LegacyCashAccountBankDetailsState.getRequestPayload);
    return this.webApi.post<LegacyCashAccountAnswer>(Endpoint.CONTROLLER, Endpoint.VERIFY, getRequest()).pipe(
      loadInto(
        this,
        context,
        (answer) => ({
          twoFaRequired: !!answer.twoFaRequired,
          details: getLegacyCashAccountSummaryDetails(answer),
          messages: answer.messages?.entries ?? [],
          ibanCountry: !!answer.ibanCountry,
        }),
        { expects: 'bankAccount', isStillWanted: stillEntered(getRequest) },
      ),
    );
  }
}
