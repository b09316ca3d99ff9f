/*
 * Runs the real state and its selectors in a store whose web API is a mock, so that each test
 * decides what the server answers and when. Most tests go through show, which queues one answer,
 * dispatches the fetch and returns the resulting state. Tests about timing use a Subject instead
 * and answer by hand. Queued alerts are collected from the action stream, because a refusal is
 * judged by whether one was dispatched.
 */
import { TestBed } from '@angular/core/testing';
import { Actions, ofActionDispatched, provideStore, Store } from '@ngxs/store';
import { of, Subject, throwError } from 'rxjs';
import { AlertQueue, type AlertConfig } from '@app/server/actions/alert.actions';
import { WebApiService } from '@app/server/web-api/web-api.service';
import { LoadingState } from '@app/interaction/loading/loading.state';
import { accountSelectionAlerts } from './distribution-alerts';
import {
  TransactionDetailsFetchTransactionDetails,
  TransactionDetailsRefresh,
  TransactionDetailsRetryDistribution,
} from './transaction-details.actions';
import { TransactionDetailsSelectors } from './transaction-details.selectors';
import { TransactionDetailsState } from './transaction-details.state';
import type { TransactionDetails } from './transaction-details.types';

const cheque = { title: 'Sent', checkEventType: 'PRESENT' } as const;

describe('the details of a transaction', () => {
  const webApi = { post: vi.fn() };
  const alerts: AlertConfig[] = [];
  let store: Store;

  const record = () => store.selectSnapshot(TransactionDetailsState.getState);
  // The answer from of() arrives synchronously, so the state can be read right after the dispatch.
  // The id matches the one asked for unless the given transaction overrides it.
  const show = (transaction: Partial<TransactionDetails>) => {
    webApi.post.mockReturnValueOnce(of({ id: '1', ...transaction }));
    store.dispatch(new TransactionDetailsFetchTransactionDetails('1'));
    return record();
  };

  beforeEach(() => {
    // The mock is shared by all tests; the reset also discards answers that an earlier test queued
    // and did not use up.
    webApi.post.mockReset();
    // Emptied in place, since the subscription below pushes into this same array.
    alerts.length = 0;
    TestBed.configureTestingModule({
      providers: [{ provide: WebApiService, useValue: webApi }, provideStore([LoadingState, TransactionDetailsState])],
    });
    store = TestBed.inject(Store);
    // Has to be subscribed before a test dispatches anything, because the action stream does not
    // replay what has passed.
    TestBed.inject(Actions)
      .pipe(ofActionDispatched(AlertQueue))
      .subscribe(({ payload }: AlertQueue) => alerts.push(payload));
  });

  it('are those of the transaction asked for last, whichever answer comes first', () => {
    const [first, second] = [new Subject<unknown>(), new Subject<unknown>()];
    webApi.post.mockReturnValueOnce(first).mockReturnValueOnce(second);
    // No id is stored yet, so a refresh has nothing to ask for.
    store.dispatch(new TransactionDetailsRefresh());
    expect(webApi.post).not.toHaveBeenCalled();
    // The error handler keeps a failure of the overtaken request from surfacing as an unhandled
    // error; only the stored record matters here.
    store.dispatch(new TransactionDetailsFetchTransactionDetails('1')).subscribe({ error: () => undefined });
    store.dispatch(new TransactionDetailsFetchTransactionDetails('2'));
    // By now the state holds id 2, so this answer is stored. The answer for 1 comes afterwards, no
    // longer matches the stored id and must change nothing.
    second.next({ id: '2' });
    first.next({ id: '1' });
    expect(record().transaction?.id).toBe('2');
  });

  it('bear an answer in which everything is missing', () => {
    // Covers three kinds of gap: a field that is null, a null inside a list and an object without
    // its fields. Lists then have to be empty, while the document groups and the pending
    // distribution are null.
    expect(show({ pendingDistributions: null, paymentHistory: { payments: [null] }, summaryInfo: {} })).toMatchObject({
      pendingDistribution: null,
      transactionDocumentGroups: null,
      paymentHistory: [],
      transferHistory: [],
      summaryInfoDetails: [],
    });
  });

  it('offer accounts, and beside them what can be done about the current one', () => {
    const account = { id: '7', bankName: 'B', selectable: null };
    const currency = { $type: 'Currency', code: 'CHF', symbol: null };
    const codes = (accounts: object, showEditOption: boolean) =>
      show({
        pendingDistributions: [{ type: 'PAYMENT', transactionId: '1', accounts, showEditOption }],
      }).pendingDistribution?.actionListItems.map(({ code }) => code);
    const choose = 'transactions.label.SelectDifferentAccount';
    // The heading row carries its label as its code and stands before the accounts. It appears
    // only when there are accounts, and the separator only when accounts and the add row are both
    // there, as the next two expectations show.
    expect(codes({ entries: [account] }, false)).toEqual([choose, '7']);
    expect(codes({ allowNew: true }, true)).toEqual(['edit', 'add']);
    expect(codes({ entries: [account], allowNew: true }, false)).toEqual([choose, '7', 'global.text.Or', 'add']);

    const entries = [
      { ...account, accountNumber: { $type: 'AnonymizableOfString', displayValue: '••1' }, accountCurrency: currency },
      { ...account, bankName: null, accountName: { value: 'Anna' }, selectable: false },
    ];
    const accounts = { entries };
    const items = show({ pendingDistributions: [{ type: 'TRANSFER', transactionId: '1', accounts }] })
      .pendingDistribution?.actionListItems;
    // The slice skips the heading. A selectable of null leaves the account enabled and only false
    // disables it; the second account has no bank name, so its title comes from the account name.
    expect(items?.slice(1)).toMatchObject([
      { title: 'B', subtitle: '••1 • CHF', disabled: false },
      { title: 'Anna', subtitle: '', disabled: true },
    ]);
  });

  // Each case gives the histories, the end of the expected text key and the icons of the latest
  // rows. The second payment has no checkEventType and counts as cash, while the third has one and
  // counts as a check. In the last case both histories are filled, so the text speaks of proceeds
  // although the payment is cash, and there are two icons.
  it.each([
    [{ transferHistory: { events: [{ title: 'T', status: 'RETURNED' }] } }, 'ReceiveShares', ['feedback-warning']],
    [{ paymentHistory: { payments: [{ events: [{ status: 'PAID' }] }] } }, 'ReceiveCash', ['feedback-warning']],
    [{ paymentHistory: { payments: [{ events: [cheque] }] } }, 'ReceiveProceeds', ['feedback-success-complete']],
    [
      {
        transferHistory: { events: [{ status: 'PENDING' }] },
        paymentHistory: { payments: [{ events: [{ status: 'SENT' }] }] },
      },
      'ReceiveProceeds',
      ['feedback-success', 'feedback-success'],
    ],
  ] as [Partial<TransactionDetails>, string, string[]][])('name what is waited for: %o', (histories, label, icons) => {
    show(histories);
    expect(store.selectSnapshot(TransactionDetailsSelectors.getHistoryHelpLabel)).toBe(`transactions.tooltip.${label}`);
    const rows = store.selectSnapshot(TransactionDetailsSelectors.getLatestTransferAndPaymentHistory);
    expect(rows.map(({ icon }) => icon)).toEqual(icons);
  });

  it('group documents by type and name', () => {
    const paper = (id: string, documentType: string | null, name: string) => ({ id, documentType, name });
    const { transactionDocumentGroups: groups } = show({
      orderConfirmations: [
        paper('1', 'ORDER_CONFIRMATION', 'A'),
        paper('2', 'DIVIDENDS', 'C'),
        paper('3', 'ORDER_CONFIRMATION', 'B'),
        paper('4', 'ORDER_CONFIRMATION', 'A'),
        paper('5', null, 'D'),
      ],
    });
    // Reduces each group to its type followed by the ids under each name. Papers 1 and 4 share
    // type and name and end up together although 3 stands between them; paper 5 has no type and
    // appears nowhere.
    const ids = groups?.map(({ name, values }) => [name, ...values.map((entry) => entry.values.map(({ id }) => id))]);
    expect(ids).toEqual([
      ['ORDER_CONFIRMATION', ['1', '4'], ['3']],
      ['DIVIDENDS', ['2']],
    ]);
  });

  it('are not sent twice, and a refusal is left to the page', () => {
    // Stays open until the test answers, so the second retry starts while the first is still on
    // its way.
    const answer = new Subject<unknown>();
    webApi.post.mockReturnValueOnce(answer);
    const retry = () => store.dispatch(new TransactionDetailsRetryDistribution('7', '1', 'PAYMENT'));
    const outcomes: string[] = [];
    for (let time = 0; time < 2; time++) {
      retry().subscribe({ next: () => outcomes.push('sent'), error: () => outcomes.push('not sent') });
    }
    // Both dispatches wait for the one request, and its failure therefore has to reach both of
    // them.
    expect(webApi.post).toHaveBeenCalledOnce();
    const messages = [{ type: 'ERROR', text: 'Reason' }];
    answer.error({ StatusCode: 400, InnerException: { errorCode: 'INVALID_REQUEST', messages } });
    expect(outcomes).toEqual(['not sent', 'not sent']);

    // The failed request must not block a later one: a third retry gets its own answer. The count
    // of alerts covers both refusals, the one with messages and this one without, since the page
    // is to show them itself.
    webApi.post.mockReturnValueOnce(throwError(() => ({ Message: 'M' })));
    retry().subscribe({ error: () => outcomes.push('failed') });
    expect([outcomes.at(-1), alerts.length]).toEqual(['failed', 0]);
  });

  it('ask about an account only when nothing is said against it', () => {
    const message = { type: 'ERROR', text: 'Closed' } as const;
    const entries = [
      { id: 'good' },
      { id: 'bad', messages: { entries: [message] } },
      { id: 'odd', messages: { entries: [] } },
    ];
    const pending = show({
      pendingDistributions: [{ type: 'PAYMENT', transactionId: '1', accounts: { entries } }],
    }).pendingDistribution!;
    // The good account yields the question with the given text, the bad one its own message
    // instead. The odd one has a message list without entries and yields no alert, so three ids
    // lead to two alerts.
    const asked = ['good', 'bad', 'odd'].flatMap((id) => accountSelectionAlerts(pending, id, 'To B'));
    expect(asked.map((alert) => alert.message)).toEqual(['To B', 'Closed']);
  });
});
