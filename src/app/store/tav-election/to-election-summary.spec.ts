import type { BankAccount } from '../bank-accounts/bank-account';
import type { OrderEntryAccountList } from '../order-entry/order-entry.types';
import { getMissingAccountAlert } from './missing-account-alert';
import { toAllocationsTableView, toElectionAccountChoice, toElectionSummary } from './to-election-summary';

describe('an election', () => {
  it.each([
    [{ electionStatus: 'OPEN' }, true, 'OPEN'],
    [{ electionStatus: 'NEW' }, true, 'NEW'],
    [{ electionStatus: 'NEW', preElected: true }, true, 1],
    [{}, true, null],
    [{ electionStatus: 'DONE', preElected: true }, false, 'DONE'],
    [{ electionStatus: 4 }, false, 4],
  ] as const)('%o is open: %s', (answer, electionOpen, electionStatus) => {
    expect(toElectionSummary(answer, false)).toMatchObject({ electionOpen, electionStatus });
  });

  const a: BankAccount = { id: 'a' };
  const b: BankAccount = { id: 'b', preferred: true };
  const barred: BankAccount = { id: 'x', selectable: false };
  it.each<[BankAccount | null, OrderEntryAccountList | null, boolean, [string | null, number, boolean] | null]>([
    [null, { entries: [a, b] }, false, ['b', 2, false]],
    [a, { entries: [a, b] }, false, ['a', 2, false]],
    [null, { entries: [a] }, false, ['a', 1, true]],
    [null, { entries: [a], allowNew: true }, false, ['a', 2, false]],
    [null, { entries: [a], allowNew: true }, true, ['a', 1, true]],
    [null, { entries: [barred] }, false, [null, 1, false]],
    [a, { entries: [] }, false, null],
    [a, null, true, ['a', 1, true]],
    [null, null, true, null],
  ])('offers for %o and %o (review: %s) %o', (account, accounts, isReview, expected) => {
    const choice = toElectionAccountChoice(account, accounts, isReview);
    expect(choice && [choice.selectedId, choice.accountList.length, choice.disabled]).toEqual(expected);
  });

  it('adds up its allocations by column, also where a row has gaps', () => {
    const value = (amount: number) => ({ $type: 'Value', amount, precision: 100, unit: { code: 'CHF' } });
    const rows = toAllocationsTableView({
      allocations: [
        { instrument: 'A', quantity: { amount: 2 }, estimatedValue: value(10.1) },
        { quantity: { amount: 3 }, estimatedValue: value(20.2), releaseDate: new Date(2030, 1, 1) },
      ],
    });
    expect(rows).toHaveLength(3);
    expect(rows[2].entries?.[1]?.value).toBe(5);
    expect(rows[2].entries?.[2]?.value).toMatchObject({ amount: 30.3 });
    expect(toAllocationsTableView({ allocations: [{ instrument: 'A', quantity: { amount: 2 } }] })).toHaveLength(1);
  });

  it.each([
    [true, true, true, 'missing-cash-depot-account-alert', 2],
    [true, false, true, 'missing-cash-account-check-enabled-alert', 3],
    [true, false, false, 'missing-cash-account-alert', 2],
    [false, true, true, 'missing-depot-account-alert', 2],
    [false, false, false, undefined, undefined],
  ])('asks for missing accounts (cash %s, depot %s, check %s)', (cash, depot, check, id, buttons) => {
    const method = { name: '', transactionType: '', missingCashAccount: cash, missingDepotAccount: depot };
    const alert = getMissingAccountAlert(method, check);
    expect([alert?.id, alert?.actions.length]).toEqual([id, buttons]);
  });
});
