import { FormatDate } from '@app/base/formatting';
import type { NamedType, Quantity, ServerMessage } from '@app/base/types';
import type { TableViewItem } from '@app/interaction/display/table-view-item';

/** One transaction as the server lists it. */
export interface TransactionEntry {
  id: string | number;
  transactionType?: NamedType | null;
  instrument?: string | null;
  quantity?: Quantity | null;
  date?: Date | null;
  /** When the order was entered. */
  orderEntryDate?: Date | null;
  /** "pending" and "error", in any letter case, are marked on the page. */
  status?: string | null;
  /** The server's wording of the status. */
  orderStatus?: string | null;
  details?: readonly { label: string; value: unknown }[] | null;
  messages?: { entries?: readonly ServerMessage[] | null } | null;
}

/** An open order shows its quantity above everything else that the server tells of it. */
export function addQuantityDetail(transaction: TransactionEntry): TransactionEntry {
  const { quantity, details } = transaction;
  return quantity
    ? {
        ...transaction,
        details: [{ label: 'transactions.title.Quantity', value: quantity.amount }, ...(details ?? [])],
      }
    : transaction;
}

export function toTransactionTableItem(transaction: TransactionEntry, index: number): TableViewItem {
  const { id, transactionType, quantity, date, orderStatus } = transaction;
  return {
    entries: [
      { value: transactionType?.name },
      { value: quantity?.amount },
      { value: FormatDate(date), label: orderStatus },
    ],
    clickable: true,
    id,
    index,
  };
}
