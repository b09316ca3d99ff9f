import type { TranslateService } from '@ngx-translate/core';
import { ElectionStatus, enumToString, PaymentMethod } from '@app/base/enums';
import type { TableViewEntry, TableViewItem } from '@app/interaction/display/table-view-item';
import { createTotalItem } from '@app/interaction/display/total-item';
import type { AccountsForSelect } from '@app/interaction/lookup-list/accounts-for-select';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import type { BankAccount } from '../bank-accounts/bank-account';
import { toAccountListItem } from '../bank-accounts/bank-account';
import type { AllowedPaymentMethod, OrderEntryAccountList } from '../order-entry/order-entry.types';
import { allowsCheckPayment, getPaymentMethodText } from '../order-entry/payment-methods';
import type { ElectionInstrument, ElectionResponse, ElectionStatusValue, ElectionSummary } from './tav-election.types';

/** Leaves the election for the bank accounts. */
export const ADD_ACCOUNT = 'ADD_ACCOUNT';

/** Without a status an election counts as open. */
export function isElectionOpen(status: ElectionStatusValue | null | undefined): boolean {
  const name = enumToString(ElectionStatus, status);
  return name !== 'CLOSED' && name !== 'DONE';
}

/** A page without the shares or the method would ask for a choice about nothing. */
export function tellsOfElection({ instruments, paymentMethod, messages }: ElectionResponse): boolean {
  return !!instruments?.length || !!paymentMethod || !!messages?.entries?.length;
}

export function toElectionSummary(answer: ElectionResponse, isReview: boolean): ElectionSummary {
  const electionOpen = isElectionOpen(answer.electionStatus);
  return {
    instruments: answer.instruments ?? [],
    paymentMethod: answer.paymentMethod ?? null,
    electionStatus: answer.preElected && electionOpen ? ElectionStatus.ACTIVE : (answer.electionStatus ?? null),
    electionOpen,
    taxEstimatesSupported: answer.supportedEstimates === 'TAXES',
    electionOpenUntil: answer.electionOpenUntil ?? null,
    allowSavePreference: !!answer.allowSavePreference,
    cashAccount: toElectionAccountChoice(answer.cashAccount, answer.cashAccounts, isReview),
    depotAccount: toElectionAccountChoice(answer.depotAccount, answer.depotAccounts, isReview),
  };
}

/** The accounts to choose from; a review only shows the one in force. */
export function toElectionAccountChoice(
  account: BankAccount | null | undefined,
  accounts: OrderEntryAccountList | null | undefined,
  isReview: boolean,
): AccountsForSelect | null {
  const candidates = accounts?.entries ?? (account ? [account] : []);
  if (!candidates.length) {
    return null;
  }
  const chosen =
    account ?? (candidates.length === 1 ? candidates[0] : candidates.find(({ preferred }) => preferred)) ?? null;
  const selectedId = chosen && chosen.selectable !== false ? chosen.id : null;
  const accountList = candidates.map(toAccountListItem);
  if (accounts?.allowNew && !isReview) {
    accountList.push(addAccountRow('tavElections.button.AddAccount'));
  }
  return { selectedId, accountList, disabled: isReview || (selectedId !== null && accountList.length <= 1) };
}

/** How money gets to somebody without a cash account. */
export function generateCheckPaymentOptions(
  methods: readonly AllowedPaymentMethod[] | null | undefined,
  cashAccounts: OrderEntryAccountList | null | undefined,
  translate: TranslateService,
): AccountsForSelect | null {
  if (!methods || !allowsCheckPayment(cashAccounts)) {
    return null;
  }
  const choices = methods.map((method): LookupListItem => {
    const needsAccount = method.paymentMethod === PaymentMethod.DEPOSIT;
    return {
      code: method.paymentMethod,
      title: method.displayPaymentMethod,
      subtitle: getPaymentMethodText(method, translate),
      disabled: needsAccount,
      message: needsAccount ? 'tavElections.text.BankAccountRequired' : null,
    };
  });
  return { accountList: [...choices, addAccountRow('tavElections.button.MissingAccountAdd')], disabled: false };
}

function addAccountRow(title: string): LookupListItem {
  return { type: ListItemType.ACTION, code: ADD_ACCOUNT, title, iconName: 'add-circle' };
}

/** Every row has the same columns, also where it has nothing to show in one: they are summed up by their place. */
export function toAllocationsTableView({ allocations, showVestingDate }: ElectionInstrument): TableViewItem[] {
  const rows = (allocations ?? []).map((allocation): TableViewItem => ({
    entries: [
      entry(allocation.instrument),
      entry(allocation.quantity?.amount, 'global.unit.GenericUnit_UNIT_MANY'),
      entry(allocation.estimatedValue, 'tavElections.title.EstimatedValue'),
      entry(allocation.performanceRate, 'tavElections.title.PerformanceRate'),
      entry(allocation.allocationDate, 'tavElections.title.AllocationDate'),
      entry(showVestingDate ? allocation.vestingDate : null, 'tavElections.title.VestingDate'),
      entry(allocation.releaseDate, 'tavElections.title.ReleaseDate'),
    ],
  }));
  const total = rows.length > 1 ? createTotalItem(rows, [1, 2], 0) : null;
  return total ? [...rows, total] : rows;
}

function entry(value: unknown, label?: string): TableViewEntry | null {
  return value == null ? null : { value, label };
}

/** The allocations of an instrument by its place among the instruments. */
export function allocationTablesOf(summary: ElectionSummary | null): (instrumentIndex: number) => TableViewItem[] {
  return (instrumentIndex) => {
    const instrument = summary?.instruments[instrumentIndex];
    return instrument ? toAllocationsTableView(instrument) : [];
  };
}
