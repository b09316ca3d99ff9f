/*
 * Tests the order states together in a real NGXS store, with the server replaced by a fake that
 * records the calls and answers only when a test says so. The tests dispatch an action, answer its
 * calls in the order they want to try, and then read selectors, the counters or the body that was
 * sent. That way overlapping requests, late answers and refusals can be played through without
 * timers. Calls and counters are shared by the whole file and start anew before each test.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { UpdateFormValue, withNgxsFormPlugin } from '@ngxs/form-plugin';
import { Actions, ofActionDispatched, provideStore, State, Store } from '@ngxs/store';
import { Subject } from 'rxjs';
import { ErrorCode } from '@app/base/enums';
import { ExceptionServerException } from '@app/server/errors/exception.actions';
import { leavePage } from '@app/server/errors/page-on-screen';
import { UserState } from '@app/server/session/user.state';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { ToastService } from '@app/interaction/toast/toast.service';
import { GroupListState } from './group-list.state';
import { OrderAccountSelectionState } from './order-account-selection.state';
import { FlowOrderEntryNext, ORDER_ENTRY_FLOW } from './order-entry-flow.state';
import {
  OrderEntryAcceptIndividualQuantities,
  OrderEntryDropUnacceptedQuantities,
  OrderEntryRequestOrderEntryDetails,
  OrderEntryRequestOrderEntryDistribution,
  OrderEntryRequestOrderEntryGroups,
  OrderEntryRequestOrderEntryReview,
  OrderEntryRequestOrderEntrySimulation,
  OrderEntryRequestOrderEntryVerification,
  OrderEntryRequestOrderTypeSimulation,
  OrderEntrySelectGroupTotal,
  OrderEntrySetDetailForOrderResponse,
  OrderEntrySubmitOrderEntry,
  OrderEntrySubmitOrderEntryCompleted,
} from './order-entry.actions';
import { orderEntryStates } from './order-entry.state';
import type { OrderEntryAccountList, OrderEntryGroup, OrderEntryResponse } from './order-entry.types';
import { ACCOUNTS_FORM, ORDER_INDIVIDUAL_FORM, ORDER_QUANTITY_FORM } from './order-forms';
import { OrderQuantitySelectors } from './order-quantity.selectors';
import { OrderSubmissionState } from './order-submission.state';
import { toAllocationTableItems } from './trade-groups';

/**
 * A call as the fake server received it. The subject stays open until the test answers it, so
 * several calls can be on their way at the same time.
 */
interface SentCall {
  action: string;
  body: Record<string, unknown>;
  answer: Subject<unknown>;
}

/** Knows only which wizard runs. */
@State({ name: 'flow', defaults: { currentFlow: ORDER_ENTRY_FLOW, run: 1 } })
@Injectable()
class RunningWizard {}

let store: Store;
let calls: SentCall[];
let moves: number;
let refreshes: number;

/**
 * The newest call of that name, since a test may send the same one several times. Where none was
 * sent this is undefined despite the exclamation mark, and the test breaks at its first use.
 */
const lastCall = (action: string) => calls.findLast((call) => call.action === action)!;
const countOf = (action: string) => calls.filter((call) => call.action === action).length;
/**
 * Emits one value and completes, as an HTTP request does. Tests that call next on the subject
 * themselves leave it open.
 */
const answer = (action: string, body: unknown) => {
  const call = lastCall(action);
  call.answer.next(body);
  call.answer.complete();
};
/**
 * The list is returned at once and filled later: it is empty while the action is still running, so
 * a test can keep it and look at it again after an answer.
 */
const outcomeOf = (action: object) => {
  const outcome: string[] = [];
  store.dispatch(action).subscribe({
    next: () => outcome.push('done'),
    error: () => outcome.push('failed'),
  });
  return outcome;
};
/**
 * Swaps the flow slice alone and leaves the other states as they are. A reset dispatches no
 * action, so nothing but the changed state tells of the new wizard.
 */
const runs = (flow: object) => store.reset({ ...store.snapshot(), flow });
/**
 * The value replaces the whole model of that form, so fields that are to be kept have to be given
 * again.
 */
const fill = (path: string, value: object) => store.dispatch(new UpdateFormValue({ path, value }));
const error = { entries: [{ type: 'ERROR' as const, text: 'No' }] };

beforeEach(() => {
  [calls, moves, refreshes] = [[], 0, 0];
  // Serves as both post and get; a call without a body is recorded with an empty one, so tests can
  // read its members.
  const send = (_controller: string, action: string, body: Record<string, unknown> = {}) => {
    calls.push({ action, body, answer: new Subject() });
    return calls.at(-1)!.answer;
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: WebApiService, useValue: { post: send, get: send } },
      { provide: ToastService, useValue: {} },
      { provide: TranslateService, useValue: { instant: (key: string) => key } },
      provideStore([LoadingState, UserState, RunningWizard, ...orderEntryStates], withNgxsFormPlugin()),
    ],
  });
  store = TestBed.inject(Store);
  const actions = TestBed.inject(Actions);
  // The stream tells only of what is dispatched after subscribing, so both counters have to be
  // connected before the first action of a test.
  actions.pipe(ofActionDispatched(FlowOrderEntryNext)).subscribe(() => moves++);
  actions.pipe(ofActionDispatched(OrderEntrySubmitOrderEntryCompleted)).subscribe(() => refreshes++);
});

describe('submitting an order', () => {
  it('sends it once, however often it is asked for', () => {
    // Both are dispatched before any answer, as a double click would do. The second fails and
    // sends nothing.
    const [first, second] = [new OrderEntrySubmitOrderEntry(), new OrderEntrySubmitOrderEntry()].map(outcomeOf);
    expect(countOf('submit')).toBe(1);
    answer('submit', { summary: { orderReference: '1' } });
    expect([moves, countOf('confirmation')]).toEqual([1, 1]);
    answer('confirmation', { confirmation: { title: 'Done' } });
    expect([first, second]).toEqual([['done'], ['failed']]);
    expect(refreshes).toBe(1);

    // Whatever brings the participant back to the button: this order is with the server.
    outcomeOf(new OrderEntrySubmitOrderEntry());
    // The third dispatch sends nothing, so submit stays at 1, but it moves the wizard on and moves
    // goes from 1 to 2.
    expect([countOf('submit'), moves]).toEqual([1, 2]);
    // After a new review the next submission is no longer taken for the order already sent, and a
    // second submit call goes out.
    outcomeOf(new OrderEntryRequestOrderEntryReview());
    answer('confirmation', {});
    outcomeOf(new OrderEntrySubmitOrderEntry());
    expect(countOf('submit')).toBe(2);
  });

  it('stays when the order is refused, says why, and can be tried again', () => {
    const refused = outcomeOf(new OrderEntrySubmitOrderEntry());
    expect(refused).toEqual([]);
    // The call itself succeeds; the refusal lies in the error message of the group.
    answer('submit', { group: { messages: error } });
    expect(refused).toEqual(['failed']);
    expect([moves, countOf('confirmation'), refreshes]).toEqual([0, 0, 0]);
    expect(store.selectSnapshot(OrderSubmissionState.getMessages)).toEqual(error.entries);
    outcomeOf(new OrderEntrySubmitOrderEntry());
    lastCall('submit').answer.error({ StatusCode: 400, InnerException: {} });
    outcomeOf(new OrderEntrySubmitOrderEntry());
    // Three calls: the refused one, the one that failed with status 400 and the last. Neither
    // failure may keep the order locked.
    expect(countOf('submit')).toBe(3);
  });

  // The account changes just before the named answer, so both gaps are covered: while the review
  // is awaited and while the agreement is.
  it.each(['review', 'agreement'])('is not reached with another account than the one reviewed: %s', (late) => {
    const review = (change: () => void) => {
      const outcome = outcomeOf(new OrderEntryRequestOrderEntryReview());
      ['review', 'agreement'].forEach((action) => {
        if (action === late) {
          change();
        }
        answer(action, action === 'review' ? { summary: {} } : {});
      });
      return outcome;
    };
    fill(ACCOUNTS_FORM, { cashAccountId: '1' });
    expect(review(() => fill(ACCOUNTS_FORM, { cashAccountId: '2' }))).toEqual(['failed']);
    expect(review(() => undefined)).toEqual(['done']);
  });

  it('tells of a refusal by an alert only whoever has left the order meanwhile', () => {
    const alerts: string[] = [];
    const told$ = TestBed.inject(Actions).pipe(ofActionDispatched(ExceptionServerException));
    told$.subscribe(({ payload }) => alerts.push(payload[0].Message));
    const refuse = (isLeft: boolean, body: object | null, failure?: object) => {
      runs({ currentFlow: ORDER_ENTRY_FLOW, run: 1 });
      outcomeOf(new OrderEntrySubmitOrderEntry());
      if (isLeft) {
        runs({ currentFlow: null, run: 1 });
        leavePage();
      }
      // A refusal can come as an answer with messages or as a failed call, and both have to lead
      // to an alert.
      return failure ? lastCall('submit').answer.error(failure) : answer('submit', body);
    };
    refuse(false, { messages: error });
    expect(alerts).toEqual([]);
    refuse(true, { messages: error });
    const messages = [{ type: 'ERROR', text: 'Closed', field: 'depotAccountId' }];
    const InnerException = { errorCode: ErrorCode.INVALID_REQUEST, messages };
    refuse(true, null, { StatusCode: 400, InnerException });
    // One alert for each refusal after leaving and none for the first, which came while the wizard
    // was still open. 'Closed' is told though it belongs to a field.
    expect(alerts).toEqual(['No', 'Closed']);
  });

  it('keeps an order on its way apart from the one that is entered after it', () => {
    outcomeOf(new OrderEntrySubmitOrderEntry());
    const former = lastCall('submit').answer;
    // The same wizard in its second run: its name alone would not tell the two orders apart.
    runs({ currentFlow: ORDER_ENTRY_FLOW, run: 2 });
    former.next({ summary: { orderReference: '1' } });
    former.complete();
    // The former order was accepted, so the data is refreshed, but the wizard now holds another
    // order and must not move.
    expect([moves, refreshes]).toEqual([0, 1]);
    outcomeOf(new OrderEntrySubmitOrderEntry());
    expect([countOf('submit'), moves]).toEqual([2, 0]);
    answer('submit', { summary: { orderReference: '2' } });
    expect(store.selectSnapshot(OrderSubmissionState.getOrderEntrySubmissionDetails)).toMatchObject({
      summary: { orderReference: '2' },
    });
    expect(moves).toBe(1);
  });

  it('shows the new order everywhere though its confirmation fails', () => {
    const outcome = outcomeOf(new OrderEntrySubmitOrderEntry());
    answer('submit', {});
    lastCall('confirmation').answer.error({});
    expect([outcome, refreshes, moves]).toEqual([['done'], 1, 1]);
  });
});

describe('accounts of an order', () => {
  const account = (id: string, more = {}) => ({ id, accountType: 'CASH' as const, bankName: `Bank ${id}`, ...more });
  const list = (more: Partial<OrderEntryAccountList>) => ({ entries: [account('1')], selectedId: '1', ...more });

  it('follow the newest choice only, which a submit then sends', () => {
    fill(ACCOUNTS_FORM, { cashAccountId: '1' });
    const former = outcomeOf(new OrderEntryRequestOrderEntryDistribution());
    fill(ACCOUNTS_FORM, { cashAccountId: '2' });
    outcomeOf(new OrderEntryRequestOrderEntryDistribution());
    // The answers come in reverse: the newer first, then the older one with account 1 and WIRE,
    // which must not change the form any more.
    const [older, newer] = calls;
    const methods = ['WIRE', 'SEPA'].map((paymentMethod) => ({ paymentMethod, displayPaymentMethod: paymentMethod }));
    const entries = [account('1'), account('2')];
    newer.answer.next({
      cashAccounts: list({ entries, selectedId: '2' }),
      allowedPaymentMethods: methods,
      paymentMethod: 'SEPA',
    });
    older.answer.next({ cashAccounts: list({ entries }), allowedPaymentMethods: methods, paymentMethod: 'WIRE' });
    expect(former).toEqual(['failed']);
    expect(store.selectSnapshot(OrderAccountSelectionState.getAccountForm).model).toEqual({
      cashAccountId: '2',
      paymentMethodOption: 'SEPA',
    });
    outcomeOf(new OrderEntrySubmitOrderEntry());
    expect(lastCall('submit').body).toMatchObject({ cashAccountId: '2', paymentMethod: 'SEPA' });
  });

  it('keep a payment method that was chosen while the server still answered', () => {
    fill(ACCOUNTS_FORM, { cashAccountId: '1' });
    outcomeOf(new OrderEntryRequestOrderEntryDistribution());
    fill(ACCOUNTS_FORM, { cashAccountId: '1', paymentMethodOption: 'WIRE' });
    const allowedPaymentMethods = [{ paymentMethod: 'SEPA', displayPaymentMethod: 'SEPA' }];
    answer('distribution', { cashAccounts: list({}), allowedPaymentMethods, paymentMethod: 'SEPA' });
    // WIRE stays although the answer allows only SEPA and proposes it, because the choice was made
    // after the request had gone out.
    expect(store.selectSnapshot(OrderAccountSelectionState.getAccountForm).model?.paymentMethodOption).toBe('WIRE');
  });

  // The last value tells whether the step is passed over. In these cases that takes an allowNew of
  // false and nothing to read; payment by check leaves a choice even without accounts.
  it.each<[string, Partial<OrderEntryResponse>, boolean]>([
    ['a choice of accounts', { cashAccounts: list({ allowNew: true }) }, false],
    ['no new account', { cashAccounts: list({ allowNew: false }) }, true],
    ['a transfer with new accounts', { depotAccounts: list({ allowNew: true }) }, false],
    ['a transfer without', { depotAccounts: list({ allowNew: false }) }, true],
    ['a message', { cashAccounts: list({ allowNew: false }), messages: error }, false],
    ['payment by check', { cashAccounts: { entries: [], allowCheckPayment: true } }, false],
  ])('are asked for or passed over: %s', (_, distribution, isSkipped) => {
    outcomeOf(new OrderEntryRequestOrderEntryDistribution());
    answer('distribution', distribution);
    expect(store.selectSnapshot(OrderAccountSelectionState.canSkipAccountSelectionStep)).toBe(isSkipped);
  });

  // A missing list and an empty one mean the same, so an account is enough to make the step valid.
  it.each([undefined, []])('need no payment method where none is offered', (allowedPaymentMethods) => {
    fill(ACCOUNTS_FORM, { cashAccountId: '1' });
    outcomeOf(new OrderEntryRequestOrderEntryDistribution());
    answer('distribution', { cashAccounts: list({}), allowedPaymentMethods });
    expect(store.selectSnapshot(OrderAccountSelectionState.isStepDataValid)).toBe(true);
  });
});

// The last two values are chosen and skipped. One allowed holding is chosen by itself, but the
// step is skipped only when nothing needs to be seen: a missing account, a message or even an
// empty record of messages keeps it.
it.each<[string, Partial<OrderEntryGroup>[], object | null, boolean, boolean]>([
  ['a single one', [{ transactionAllowed: true }], null, true, true],
  ['a single one with an empty record of messages', [{ transactionAllowed: true, messages: {} }], null, true, false],
  ['a single one without an account', [{ transactionAllowed: true, missingCashAccount: true }], null, true, false],
  ['a single one that is barred', [{ transactionAllowed: false }], null, false, false],
  ['a single one with something to read', [{ transactionAllowed: true }], error, true, false],
  ['several', [{ transactionAllowed: true }, { transactionAllowed: true }], null, false, false],
])('holdings to choose from: %s', (_, groups, messages, isChosen, isSkipped) => {
  outcomeOf(new OrderEntryRequestOrderEntryGroups());
  answer('groups', { transactionAllowed: true, messages, entries: groups.map((group, id) => ({ id, ...group })) });
  expect(store.selectSnapshot(GroupListState.isGroupStepValid)).toBe(isChosen);
  expect(store.selectSnapshot(GroupListState.canSkipGroupSelection)).toBe(isSkipped);
});

it('a row of positions shows its columns, the last as its quantity', () => {
  const column = (attributeName: string, visible = true) => ({ attributeName, displayName: attributeName, visible });
  const columns = [column('hidden', false), column('plan'), column('day'), column('price'), column('left')];
  const rows = [{ id: '1', hidden: 0, plan: 'A', day: null, price: 5, left: 7, transactionAllowed: false }];
  const [item] = toAllocationTableItems(rows, { columns });
  // The hidden column drops out, and so does day, which is null. The last visible column gives the
  // 7 and comes second, ahead of the price of 5.
  expect(item.entries?.map((entry) => entry?.value)).toEqual(['A', 7, 5]);
  expect(item.disabled).toBe(true);
  expect(toAllocationTableItems(rows, { columns: [columns[0]] })).toEqual([]);
});

describe('the quantity of an order', () => {
  const row = (id: string, kind: string, entered = 0) => ({
    id,
    kind: { type: kind },
    inputQuantity: { amount: entered },
    actionableQuantity: { amount: 50 },
  });
  // Rows 1 and 3 are of kind A, row 2 is of kind B with 5 already entered; three times 50 makes
  // the 150 that can be ordered.
  const group = (more: Partial<OrderEntryGroup> = {}): OrderEntryGroup => ({
    id: '1',
    transactionAllowed: true,
    inputQuantity: 0,
    inputQuantityLevels: { ORDER: true, POSITION: true },
    actionableQuantity: { amount: 150 },
    totalQuantity: { amount: 150, precision: 1 },
    tableMetaData: { columns: [{ attributeName: 'id', visible: true }], groupBy: 'kind' },
    groupTotals: ['A', 'B'].map((type) => ({ type, name: type, amount: 75, inputAmount: type === 'B' ? 5 : 0 })),
    entries: [row('1', 'A'), row('2', 'B', 5), row('3', 'A')],
    ...more,
  });
  const enter = (answered: Partial<OrderEntryResponse> = {}) => {
    outcomeOf(new OrderEntryRequestOrderEntryDetails('1'));
    answer('details', { transactionAllowed: true, group: group(), ...answered });
    store.dispatch(new OrderEntrySetDetailForOrderResponse());
  };
  const openGroupTotal = (position: number) =>
    store.dispatch(
      new OrderEntrySelectGroupTotal(store.selectSnapshot(OrderQuantitySelectors.getGroupTotals)![position]),
    );
  // Shows what would be sent and leaves the call unanswered. A list that is not in use stays null,
  // which is not the same as an empty one.
  const simulated = () => {
    outcomeOf(new OrderEntryRequestOrderEntrySimulation());
    const { totalQuantity, allocationQuantities, groupQuantities } = lastCall('simulate').body;
    const amounts = (list: unknown) => (list as { amount: number }[] | null)?.map(({ amount }) => amount) ?? null;
    return [totalQuantity, amounts(allocationQuantities), amounts(groupQuantities)];
  };

  it('is sent as it was entered: a total, by position or by kind', () => {
    enter();
    fill(ORDER_QUANTITY_FORM, { totalQuantity: '12' });
    expect(simulated()).toEqual([12, null, null]);
    openGroupTotal(0);
    expect(simulated()).toEqual([12, null, null]);
    fill(ORDER_INDIVIDUAL_FORM, { allocationQuantities: { groups: ['7', ''] } });
    // The entries '7' and '' belong to rows 1 and 3, and row 2 keeps its 5, so the list in the
    // order of the rows is 7, 5, 0 and the typed total of 12 gives way to null.
    expect(simulated()).toEqual([null, [7, 5, 0], null]);

    enter({ group: group({ inputQuantityLevels: { ORDER: true, GROUP: true } }) });
    openGroupTotal(0);
    fill(ORDER_INDIVIDUAL_FORM, { allocationQuantities: { groups: [0, 0] }, groupQuantity: '9' });
    expect(simulated()).toEqual([null, null, [9, 5]]);
  });

  it.each([
    ['7', '', 12],
    // Such decimals have no exact sum in binary.
    ['0.1', '3.3', 8.4],
  ])('is what was accepted position by position, though nobody can tell its value: %s and %s', (one, other, total) => {
    enter();
    fill(ORDER_QUANTITY_FORM, { totalQuantity: '12' });
    openGroupTotal(0);
    fill(ORDER_INDIVIDUAL_FORM, { allocationQuantities: { groups: [one, other] } });
    outcomeOf(new OrderEntryRequestOrderEntrySimulation(true));
    // The simulation fails, so the total has to come from the positions themselves: 7 + 5 + 0 =
    // 12, or 0.1 + 5 + 3.3 = 8.4.
    lastCall('simulate').answer.error({});
    store.dispatch(new OrderEntryAcceptIndividualQuantities());
    // This 9 is not accepted, so dropping it brings back the values from before.
    fill(ORDER_INDIVIDUAL_FORM, { allocationQuantities: { groups: ['9', ''] } });
    store.dispatch(new OrderEntryDropUnacceptedQuantities());
    expect(store.selectSnapshot(OrderQuantitySelectors.getTotalQuantity)).toBe(total);
    expect(simulated()).toEqual([null, [Number(one), 5, Number(other)], null]);
  });

  it('is shown by the newest answer only', () => {
    enter();
    const former = outcomeOf(new OrderEntryRequestOrderEntrySimulation());
    outcomeOf(new OrderEntryRequestOrderEntrySimulation(true));
    const [older, newer] = calls.filter(({ action }) => action === 'simulate');
    older.answer.next({ group: group({ inputQuantity: 1 }) });
    // The older answer must not end the loading, as the newer one is still awaited.
    expect(store.selectSnapshot(OrderQuantitySelectors.isLoading)).toBe(true);
    newer.answer.next({ group: group({ inputQuantity: 2 }) });
    expect(former).toEqual(['failed']);
    expect(store.selectSnapshot(OrderQuantitySelectors.isLoading)).toBe(false);
    expect(store.selectSnapshot(OrderQuantitySelectors.getTotalQuantity)).toBe(2);
  });

  it('is verified once no other quantity is on its way to the server, and shown as it was verified', () => {
    enter();
    fill(ORDER_QUANTITY_FORM, { totalQuantity: 1 });
    outcomeOf(new OrderEntryRequestOrderEntrySimulation());
    fill(ORDER_QUANTITY_FORM, { totalQuantity: 5 });
    outcomeOf(new OrderEntryRequestOrderEntryVerification());
    // The open simulation is about 1 and the verification about 5, so the latter is held back.
    // Once the simulation is answered it goes out with the 5 that was entered, not with the 1 from
    // the answer.
    expect(countOf('verify')).toBe(0);
    answer('simulate', { group: group({ inputQuantity: 1 }) });
    expect(lastCall('verify').body).toMatchObject({ totalQuantity: 5 });
    answer('verify', { transactionAllowed: true, group: group({ inputQuantity: 5, groupTotals: null }) });
    // The verified group comes without group totals, and the selector then gives a single one that
    // holds the quantity of 5.
    expect(store.selectSnapshot(OrderQuantitySelectors.getGroupTotals)).toMatchObject([
      { inputQuantity: { amount: 5 } },
    ]);
  });

  it.each<[string, Partial<OrderEntryResponse>, boolean]>([
    ['allowed', {}, true],
    ['refused', { transactionAllowed: false }, false],
    ['refused for the group', { group: group({ messages: error }) }, false],
    [
      'allowed with a message about a field',
      { messages: { entries: [{ type: 'ERROR', text: 'No', field: 'x', fieldPath: 'x' }] } },
      true,
    ],
  ])('moves the wizard on once it is verified: %s', (_, verified, movesOn) => {
    enter();
    // This simulation is left unanswered, yet the verification goes out at once because both say
    // the same; OrderCalls.whenAnswered lets such a pair through. Loading has to end all the same.
    outcomeOf(new OrderEntryRequestOrderEntrySimulation());
    const outcome = outcomeOf(new OrderEntryRequestOrderEntryVerification());
    answer('verify', { transactionAllowed: true, group: group(), ...verified });
    expect([outcome, moves]).toEqual(movesOn ? [['done'], 1] : [['failed'], 0]);
    expect(store.selectSnapshot(OrderQuantitySelectors.isLoading)).toBe(false);
  });

  it('is settled where only everything can be ordered, unless there is something to read', () => {
    const whole = group({ totalQtyDistribution: true });
    const isSkipped = () => store.selectSnapshot(OrderQuantitySelectors.canSkipQuantityStep);
    enter({ group: whole, companyTransactionForm: { sections: {} } });
    expect(isSkipped()).toBe(false);
    outcomeOf(new OrderEntryRequestOrderTypeSimulation());
    answer('simulate', { group: whole });
    store.dispatch(new OrderEntrySetDetailForOrderResponse());
    // The second answer has no form, but the one that came with the details of this order still
    // has to be read, so the step stays.
    expect(isSkipped()).toBe(false);
    // The notice of one order says nothing about the next.
    enter({ group: whole });
    expect(isSkipped()).toBe(true);
  });
});
