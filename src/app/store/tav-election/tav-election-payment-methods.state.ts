import { inject, Injectable } from '@angular/core';
import { Action, Selector, State, type StateContext } from '@ngxs/store';
import type { Observable } from 'rxjs';
import { ToString } from '@app/base/formatting';
import type { ServerMessage } from '@app/base/types';
import { AlertQueue } from '@app/server/actions/alert.actions';
import { loadInto } from '@app/server/errors/load-into';
import { WebApiService } from '@app/server/web-api/web-api.service';
import type { CheckPaymentInfo } from '../order-entry/order-entry.types';
import { getMissingAccountAlert } from './missing-account-alert';
import { FlowTavElectionNext } from './tav-election-flow.state';
import { TavElectionRequestTavElectionIntroduction } from './tav-election-introduction.state';
import { TavElectionEndpoint } from './tav-election-wizard';
import type { ElectionPaymentMethodsResponse, TaxWithholdingMethod } from './tav-election.types';

export class TavElectionRequestTavElectionPaymentMethods {
  static readonly type = '[TAV Election] Request TAV Election Payment Methods';
}

export class TavElectionSelectTransactionType {
  static readonly type = '[TAV Election] Select Transaction Type';
  constructor(public readonly transactionType: string) {}
}

/** Goes on with the chosen method, or asks for the accounts that it needs. */
export class TavElectionValidateAndSubmitPaymentMethod {
  static readonly type = '[TAV Election] Validate and Submit Payment Method';
}

/** The methods explained. */
export interface PaymentMethodInfo {
  title: string;
  sections: { name: string; details?: string[] }[];
}

export interface TavElectionPaymentMethodsStateModel {
  paymentMethods: readonly TaxWithholdingMethod[] | null;
  paymentMethodInfo: PaymentMethodInfo | null;
  selectedTransactionType: string | null;
  /** What the participant has chosen in this election; until then the selected method is a proposal. */
  chosenTransactionType: string | null;
  checkPaymentInfo: CheckPaymentInfo | null;
  messages: readonly ServerMessage[] | null;
}

type PaymentMethodsContext = StateContext<TavElectionPaymentMethodsStateModel>;

/** The ways to settle the tax, and the chosen one. */
@State<TavElectionPaymentMethodsStateModel>({
  name: 'paymentMethods',
  defaults: {
    paymentMethods: null,
    paymentMethodInfo: null,
    selectedTransactionType: null,
    chosenTransactionType: null,
    checkPaymentInfo: null,
    messages: null,
  },
})
@Injectable()
export class TavElectionPaymentMethodsState {
  private readonly webApi = inject(WebApiService);

  @Selector()
  static getPaymentMethods({
    paymentMethods,
  }: TavElectionPaymentMethodsStateModel): readonly TaxWithholdingMethod[] | null {
    return paymentMethods;
  }

  @Selector()
  static getPaymentMethodInfo({ paymentMethodInfo }: TavElectionPaymentMethodsStateModel): PaymentMethodInfo | null {
    return paymentMethodInfo;
  }

  @Selector()
  static getSelectedTransactionType({ selectedTransactionType }: TavElectionPaymentMethodsStateModel): string | null {
    return selectedTransactionType;
  }

  @Selector()
  static getMessages({ messages }: TavElectionPaymentMethodsStateModel): readonly ServerMessage[] | null {
    return messages;
  }

  @Selector()
  static isPaymentMethodListStepValid({ selectedTransactionType }: TavElectionPaymentMethodsStateModel): boolean {
    return selectedTransactionType !== null;
  }

  @Action(TavElectionRequestTavElectionIntroduction)
  beginElection(context: PaymentMethodsContext): void {
    context.patchState({ chosenTransactionType: null });
  }

  @Action(TavElectionRequestTavElectionPaymentMethods)
  requestTavElectionPaymentMethods(context: PaymentMethodsContext): Observable<unknown> {
    return this.webApi
      .post<ElectionPaymentMethodsResponse>(TavElectionEndpoint.CONTROLLER, TavElectionEndpoint.PAYMENT_METHODS, {})
      .pipe(
        loadInto(this, context, (answer) => ({
          paymentMethods: answer.paymentMethods ?? null,
          paymentMethodInfo: toPaymentMethodInfo(answer.paymentMethods ?? []),
          selectedTransactionType: findSelected(answer, context.getState())?.transactionType ?? null,
          checkPaymentInfo: answer.checkPaymentInfo ?? null,
          messages: answer.messages?.entries ?? null,
        })),
      );
  }

  @Action(TavElectionSelectTransactionType)
  selectPaymentMethod(context: PaymentMethodsContext, { transactionType }: TavElectionSelectTransactionType): void {
    context.patchState({ selectedTransactionType: transactionType, chosenTransactionType: transactionType });
  }

  @Action(TavElectionValidateAndSubmitPaymentMethod)
  validateAndSubmitPaymentMethod(context: PaymentMethodsContext): Observable<unknown> | void {
    const { paymentMethods, selectedTransactionType, checkPaymentInfo } = context.getState();
    const method = paymentMethods?.find(({ transactionType }) => transactionType === selectedTransactionType);
    if (!method) {
      return;
    }
    const alert = getMissingAccountAlert(method, !!checkPaymentInfo?.supported);
    return context.dispatch(alert ? new AlertQueue(alert) : new FlowTavElectionNext());
  }
}

/** A method that is in force but no longer offered leaves the choice to the participant. */
function findSelected(
  { paymentMethods, paymentMethod }: ElectionPaymentMethodsResponse,
  { chosenTransactionType }: TavElectionPaymentMethodsStateModel,
): TaxWithholdingMethod | undefined {
  return (
    paymentMethods?.find(({ transactionType }) => transactionType && transactionType === chosenTransactionType) ??
    paymentMethods?.find(({ name, companyDefault }) =>
      paymentMethod == null ? companyDefault : name === paymentMethod,
    )
  );
}

function toPaymentMethodInfo(methods: readonly TaxWithholdingMethod[]): PaymentMethodInfo {
  return {
    title: 'tavElections.title.TaxWithholdingMethods',
    sections: methods.map(({ name, details }) => ({ name, details: details?.map((detail) => ToString(detail)) })),
  };
}
