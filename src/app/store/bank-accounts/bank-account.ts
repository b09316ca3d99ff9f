import type { AccountType, BankAccountStatus } from '@app/base/enums';
import { joined } from '@app/base/formatting';
import { getDisplayValue } from '@app/base/helpers';
import type { AnonymizableOfString, Country, Currency, ServerMessage, ServerRecord } from '@app/base/types';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';

/** One cash or brokerage account of the participant. */
export interface BankAccount extends ServerRecord {
  id: string;
  accountType?: AccountType;
  bankName?: string | null;
  accountName?: AnonymizableOfString | null;
  accountNumber?: AnonymizableOfString | null;
  accountCurrency?: Currency | null;
  country?: Country | null;
  status?: BankAccountStatus | null;
  /** The server's wording of the status. */
  presentableStatus?: string | null;
  /** Only `false` bars the account from being chosen. */
  selectable?: boolean | null;
  /** The participant's default account of its kind. */
  preferred?: boolean | null;
  messages?: { entries?: readonly ServerMessage[] | null } | null;
}

export function toAccountListItem(account: BankAccount): LookupListItem {
  const { id, bankName, accountName, accountNumber, accountCurrency, presentableStatus, accountType } = account;
  const number = accountNumber && getDisplayValue(accountNumber);
  return {
    code: id,
    title: bankName ?? getDisplayValue(accountName),
    subtitle: number ? joined([number, accountCurrency?.code], ' • ') : null,
    message: presentableStatus,
    type: ListItemType.SELECTABLE,
    data: accountType,
    disabled: account.selectable === false,
  };
}
