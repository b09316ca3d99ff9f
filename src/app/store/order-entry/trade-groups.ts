import type { TableViewEntry, TableViewItem } from '@app/interaction/display/table-view-item';
import type {
  AllocationRow,
  MessageRecord,
  OrderEntryGroup,
  OrderEntryGroupsResponse,
  TableMetaData,
} from './order-entry.types';

const groupMembers = [
  'actionableQuantity',
  'currentPrice',
  'distributionRule',
  'financialInstitution',
  'id',
  'marketInstrument',
  'messages',
  'planModules',
  'productType',
  'totalQtyDistribution',
  'totalQuantity',
  'transactionAllowed',
  'vehicle',
  'missingCashAccount',
  'missingDepotAccount',
  'automaticQtyDistribution',
  'checkPaymentInfo',
] as const;

/** A holding as the participant chooses it, with its positions as the rows of a table. */
export type TradeGroup = Pick<OrderEntryGroup, (typeof groupMembers)[number]> & { allocationItems: TableViewItem[] };

export interface OrderEntryGroupList {
  transactionAllowed?: boolean | null;
  messages?: MessageRecord | null;
  entries: TradeGroup[];
}

export const QUANTITY_UNIT = 'global.unit.GenericUnit_UNIT_MANY';

export function toTradeGroups({
  transactionAllowed,
  messages,
  entries,
}: OrderEntryGroupsResponse): OrderEntryGroupList {
  return { transactionAllowed, messages, entries: (entries ?? []).map(toTradeGroup) };
}

export function toTradeGroup(group: OrderEntryGroup): TradeGroup {
  const members = Object.fromEntries(groupMembers.map((name) => [name, group[name]]));
  return {
    ...(members as Pick<OrderEntryGroup, (typeof groupMembers)[number]>),
    allocationItems: toAllocationTableItems(group.entries, group.tableMetaData),
  };
}

/** The first visible column is the title of a row, the last one its quantity; empty ones between them are left out. */
export function toAllocationTableItems(
  rows: readonly AllocationRow[] | null | undefined,
  tableMetaData: TableMetaData | null | undefined,
): TableViewItem[] {
  const columns = (tableMetaData?.columns ?? []).filter(({ visible }) => visible);
  const quantityColumn = columns.at(-1);
  if (!rows || !quantityColumn) {
    return [];
  }
  return rows.map((row, index) => ({
    index,
    entries: [
      { value: row[columns[0].attributeName] },
      { value: row[quantityColumn.attributeName], label: QUANTITY_UNIT },
      ...columns
        .slice(1, -1)
        .map(({ attributeName, displayName }): TableViewEntry => ({ value: row[attributeName], label: displayName }))
        .filter(({ value }) => value != null),
    ],
    disabled: row.transactionAllowed === false,
    messages: row.messages?.entries ?? null,
  }));
}
