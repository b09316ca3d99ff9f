import { inject, Injectable } from '@angular/core';
import type { FormGroup } from '@angular/forms';
import { createModelSelector, createSelector, Store } from '@ngxs/store';
import { of, switchMap, tap, type Observable } from 'rxjs';
import { MessageSeverity } from '@app/base/enums';
import { Equals } from '@app/base/types';
import { ExceptionsSendFieldMessages, ExceptionsSendNonFieldMessages } from '@app/server/errors/exception.actions';
import { ExceptionState } from '@app/server/errors/exception.state';
import { FlowExit, FlowRequestCancellation } from '@app/interaction/flow/flow.actions';
import { FLOW_MAIN_TARGET } from '@app/interaction/flow/flow.facade';
import { LoadingService } from '@app/interaction/loading/loading.service';
import { OrderAccountSelectionState as State } from '@app/store/order-entry/order-account-selection.state';
import { OrderCalls } from '@app/store/order-entry/order-calls';
import { FlowOrderEntryNext } from '@app/store/order-entry/order-entry-flow.state';
import {
  OrderEntryCheckForAnyPreselectedAccounts,
  OrderEntryRequestOrderEntryDistribution,
  OrderEntryRequestOrderEntryReview,
  OrderEntryResetOrderAccountSelectionForm,
} from '@app/store/order-entry/order-entry.actions';
import { FieldFormControl } from '@app/shared/forms/model';

/** The fields show what is said about them; refusals of a call come on top of what the last answer says. */
const getMessages = createSelector([State.getMessages, ExceptionState.getNonFieldExceptions], (ofAnswer, ofRefusal) => [
  ...ofRefusal,
  ...(ofAnswer ?? []).filter(({ fieldPath }) => fieldPath == null),
]);

const getViewState = createModelSelector({
  cashAccountsForSelect: State.getCashAccountsForSelect,
  depotAccountsForSelect: State.getDepotAccountsForSelect,
  participantAddressWithParticipantName: State.getParticipantAddressWithParticipantName,
  messages: getMessages,
  allowCheckPayment: State.getAllowCheckPayment,
  checkPaymentOptions: State.getCheckPaymentOptions,
  isCheckOptionSelected: State.getIsCheckOptionSelected,
  paymentMethodOptions: State.getPaymentMethodOptions,
});

@Injectable({ providedIn: 'root' })
export class OrderEntryAccountSelectionFacade {
  private readonly store = inject(Store);
  private readonly loadingService = inject(LoadingService);
  private readonly calls = inject(OrderCalls);
  /** The choice that the server has answered to and holds; after calls that overlapped, nobody knows which one it holds. */
  private answeredChoice: unknown = null;

  readonly viewState$ = this.store.select(getViewState);
  readonly isStepDataValid$ = this.store.select(State.isStepDataValid);
  readonly info$ = this.store.select(State.getPaymentMethodInfo);

  isStepDataValid(): boolean {
    return this.store.selectSnapshot(State.isStepDataValid);
  }

  /** What was refused before was said of another choice. */
  requestOrderEntryDistribution(): Observable<unknown> {
    this.store.dispatch(new ExceptionsSendNonFieldMessages([]));
    const choice = this.getChoice();
    const isAlone = !this.calls.areRunning;
    this.answeredChoice = null;
    return this.store
      .dispatch(new OrderEntryRequestOrderEntryDistribution())
      .pipe(tap(() => (this.answeredChoice = isAlone && !this.calls.areRunning ? choice : null)));
  }

  checkPreselectedAccounts(): void {
    this.answeredChoice = null;
    this.store.dispatch(new OrderEntryCheckForAnyPreselectedAccounts());
  }

  /** Shows the loading from the press on: the server may have to hear of the last choice before it reviews the order. */
  startSubmit(): void {
    this.loadingService.startLoading({ target: FLOW_MAIN_TARGET, until: OrderEntryRequestOrderEntryReview });
  }

  /** Succeeds once the server has answered to what is chosen now, its own choice of a payment method included. */
  awaitAnswerToChoice(): Observable<unknown> {
    return this.calls
      .whenAnswered()
      .pipe(
        switchMap(() =>
          Equals(this.getChoice(), this.answeredChoice)
            ? of(undefined)
            : this.requestOrderEntryDistribution().pipe(switchMap(() => this.awaitAnswerToChoice())),
        ),
      );
  }

  submitStep(): void {
    this.store.dispatch(new FlowOrderEntryNext());
  }

  stopSubmit(): void {
    this.loadingService.stopLoading();
  }

  /** Leaves the order for the bank accounts, with the page that leads to them beneath. */
  addBankAccount(): void {
    const forwardPaths = ['/main/tabs/more', '/main/tabs/more/bank-accounts'];
    this.store.dispatch([new FlowRequestCancellation(), new FlowExit({ forwardPaths })]);
  }

  /** Says under the field what is wrong with the chosen account, or takes back what was said of another one. */
  sendCashAccountWarningAndDistribution(cashAccountId: string, form: FormGroup): void {
    const account = this.store
      .selectSnapshot(State.getCashAccounts)
      ?.find(({ id, presentableStatus }) => id === cashAccountId && presentableStatus);
    const control = form.get('cashAccountId');
    const warning = account?.messages?.entries?.[0];
    if (!(control instanceof FieldFormControl)) {
      return;
    }
    if (!warning) {
      control.clearServerMessage();
      return;
    }
    control.markAsDirty();
    control.markAsTouched();
    this.store.dispatch(
      new ExceptionsSendFieldMessages([
        { field: 'cashAccountId', fieldPath: null, type: MessageSeverity.WARNING, text: warning.text },
      ]),
    );
  }

  resetForm(): void {
    this.store.dispatch(new OrderEntryResetOrderAccountSelectionForm());
  }

  private getChoice(): unknown {
    return this.store.selectSnapshot(State.getAccountForm).model;
  }
}
