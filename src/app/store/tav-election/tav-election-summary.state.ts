import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { UpdateFormValue } from '@ngxs/form-plugin';
import { Action, Selector, State, Store, type StateContext } from '@ngxs/store';
import { catchError, defaultIfEmpty, forkJoin, of, pipe, switchMap, tap, type Observable } from 'rxjs';
import { PaymentMethod } from '@app/base/enums';
import type { ServerMessage } from '@app/base/types';
import { handleChangeErrors } from '@app/server/errors/handle-change-errors';
import { loadInto } from '@app/server/errors/load-into';
import { UserState } from '@app/server/session/user.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { TableViewItem } from '@app/interaction/display/table-view-item';
import { LastingChanges } from '@app/interaction/lasting-changes/lasting-changes';
import type { AccountsForSelect } from '@app/interaction/lookup-list/accounts-for-select';
import type { CheckPaymentInfo, MessageRecord } from '../order-entry/order-entry.types';
import { allowsCheckPayment, getCheckAddress } from '../order-entry/payment-methods';
import { PlanSummaryFetch } from '../plan-summary/plan-summary.actions';
import { TasksRefreshLibraryTasks } from '../tasks/library-tasks.actions';
import { TasksRefresh } from '../tasks/tasks.actions';
import { TavElectionPaymentMethodsState } from './tav-election-payment-methods.state';
import { TavElectionEndpoint } from './tav-election-wizard';
import type { ElectionFormSlot, ElectionResponse, ElectionSummary } from './tav-election.types';
import {
  allocationTablesOf,
  generateCheckPaymentOptions,
  tellsOfElection,
  toElectionSummary,
} from './to-election-summary';

export class TavElectionRequestTavElectionSummary {
  static readonly type = '[TAV Election] Request TAV Election Summary';
}

/** Whether the choice is to be preselected in later elections. */
export class TavElectionSavePreference {
  static readonly type = '[TAV Election] Save Preference';
  constructor(public readonly save: boolean) {}
}

export class TavElectionSubmitTavElection {
  static readonly type = '[TAV Election] Submit TAV Election';
}

/** Stands with its sender: the state that answers it reads this one. */
export class TavElectionRequestTavElectionConfirmation {
  static readonly type = '[TAV Election] Request TAV Election Confirmation';
}

/** Loads again what a submitted election changes. */
export class TavElectionCompleted {
  static readonly type = '[TAV Election] Completed';
}

export const TAV_ELECTION_SUMMARY_FORM = 'tavElection.summary.form';

export interface TavElectionSummaryStateModel {
  electionSummary: ElectionSummary | null;
  /** Whether to remember the choice; null where the participant was not asked. */
  savePreference: boolean | null;
  form: ElectionFormSlot | null;
  allowCheckPayment: boolean | null;
  checkPaymentOptions: AccountsForSelect | null;
  checkPaymentInfo: CheckPaymentInfo | null;
  messages: readonly ServerMessage[] | null;
}

type SummaryContext = StateContext<TavElectionSummaryStateModel>;

interface SubmitAnswer {
  messages?: MessageRecord | null;
}

const { CONTROLLER, SUMMARY, SUBMIT } = TavElectionEndpoint;

/** The election about to be made: its accounts, and its way to the server. */
@State<TavElectionSummaryStateModel>({
  name: 'summary',
  defaults: {
    electionSummary: null,
    savePreference: null,
    form: null,
    allowCheckPayment: null,
    checkPaymentOptions: null,
    checkPaymentInfo: null,
    messages: null,
  },
})
@Injectable()
export class TavElectionSummaryState {
  private readonly store = inject(Store);
  private readonly webApi = inject(WebApiService);
  private readonly lastingChanges = inject(LastingChanges);
  private readonly translateService = inject(TranslateService);

  @Selector()
  static getElectionSummary({ electionSummary }: TavElectionSummaryStateModel): ElectionSummary | null {
    return electionSummary;
  }

  @Selector()
  static getMessages({ messages }: TavElectionSummaryStateModel): readonly ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static getAllowCheckPayment({ allowCheckPayment }: TavElectionSummaryStateModel): boolean | null {
    return allowCheckPayment;
  }

  @Selector()
  static getCheckPaymentOptions({ checkPaymentOptions }: TavElectionSummaryStateModel): AccountsForSelect | null {
    return checkPaymentOptions;
  }

  @Selector()
  static getIsCheckOptionSelected({ form }: TavElectionSummaryStateModel): boolean {
    return form?.model?.checkPaymentOption === PaymentMethod.CHECK;
  }

  @Selector()
  static getAllocationsToTableView({
    electionSummary,
  }: TavElectionSummaryStateModel): (instrumentIndex: number) => TableViewItem[] {
    return allocationTablesOf(electionSummary);
  }

  @Selector([TavElectionSummaryState, UserState.getUnmaskedParticipantFullName])
  static getParticipantAddressWithParticipantName(
    { checkPaymentInfo }: TavElectionSummaryStateModel,
    fullName: string | null,
  ): string {
    return getCheckAddress(fullName, checkPaymentInfo);
  }

  /** An empty text counts as a choice. Nobody can have checked an election that came without its shares and method. */
  @Selector()
  static isSummaryStepValid({ electionSummary, form, allowCheckPayment }: TavElectionSummaryStateModel): boolean {
    const model = form?.model;
    return (
      !!(electionSummary?.instruments.length || electionSummary?.paymentMethod) &&
      !!model &&
      (!electionSummary.cashAccount || model.cashAccountId != null) &&
      (!electionSummary.depotAccount || model.depotAccountId != null) &&
      (!allowCheckPayment || model.checkPaymentOption != null)
    );
  }

  @Action(TavElectionRequestTavElectionSummary)
  requestTavElectionSummary(context: SummaryContext): Observable<unknown> {
    const transactionType = this.store.selectSnapshot(TavElectionPaymentMethodsState.getSelectedTransactionType);
    return this.webApi.post<ElectionResponse>(CONTROLLER, SUMMARY, { transactionType }).pipe(
      loadInto(this, context, (answer) => this.toSummary(answer), { expects: tellsOfElection }),
      switchMap(() => {
        const { cashAccount, depotAccount } = context.getState().electionSummary ?? {};
        const value = {
          cashAccountId: cashAccount?.selectedId ?? null,
          depotAccountId: depotAccount?.selectedId ?? null,
          checkPaymentOption: null,
        };
        return context.dispatch(new UpdateFormValue({ path: TAV_ELECTION_SUMMARY_FORM, value }));
      }),
    );
  }

  @Action(TavElectionSavePreference)
  savePreference(context: SummaryContext, { save }: TavElectionSavePreference): void {
    context.patchState({ savePreference: save });
  }

  /** Fails unless the server has accepted: the wizard takes a success for a submitted election. */
  @Action(TavElectionSubmitTavElection)
  submitTavElection(context: SummaryContext): Observable<unknown> {
    return this.lastingChanges.make(this, SUBMIT, {
      send: () => {
        const { form, savePreference } = context.getState();
        const { cashAccountId, depotAccountId, checkPaymentOption } = form?.model ?? {};
        const request = { cashAccountId, depotAccountId, checkPaymentOption, savePreference };
        return this.webApi.post<SubmitAnswer | null>(CONTROLLER, SUBMIT, request);
      },
      receive: pipe(
        handleChangeErrors(context),
        tap((answer) => {
          context.patchState({ messages: answer?.messages?.entries ?? [] });
          dispatchAll(context, [
            new TavElectionRequestTavElectionConfirmation(),
            new TavElectionCompleted(),
          ]).subscribe();
        }),
      ),
      fetchAnew: () => context.dispatch(new TavElectionCompleted()),
    });
  }

  /** The election is made whatever becomes of these. */
  @Action(TavElectionCompleted)
  tavElectionCompleted(context: SummaryContext): Observable<unknown> {
    return dispatchAll(context, [new TasksRefresh(), new TasksRefreshLibraryTasks(), new PlanSummaryFetch()]);
  }

  private toSummary(answer: ElectionResponse): Partial<TavElectionSummaryStateModel> {
    return {
      electionSummary: toElectionSummary(answer, false),
      savePreference: null,
      allowCheckPayment: allowsCheckPayment(answer.cashAccounts),
      checkPaymentOptions: generateCheckPaymentOptions(
        answer.allowedPaymentMethods,
        answer.cashAccounts,
        this.translateService,
      ),
      checkPaymentInfo: answer.checkPaymentInfo ?? null,
      messages: answer.messages?.entries ?? null,
    };
  }
}

/** Completes when each action has ended, well or not. */
function dispatchAll(context: SummaryContext, actions: object[]): Observable<unknown> {
  return forkJoin(
    actions.map((action) =>
      context.dispatch(action).pipe(
        catchError(() => of(undefined)),
        defaultIfEmpty(undefined),
      ),
    ),
  );
}
