import type { Quantity, ServerMessage } from '@app/base/types';
import type { TableViewEntry, TableViewInputField, TableViewItem } from '@app/interaction/display/table-view-item';
import { type OrderEntryGroup, QuantityDistribution } from './order-entry.types';
import { toNumber } from './order-forms';
import { QUANTITY_UNIT } from './trade-groups';

/** What can be ordered of one kind of positions, or of the whole group when it knows no kinds. */
export interface GroupTotalItem {
  groupType: string | null;
  productType: string;
  messages?: readonly ServerMessage[] | null;
  /** A text of the server or a translation key. */
  label: string;
  inputQuantity: Quantity;
  actionableQuantity: Quantity;
}

/** One position of a group as a row in which its quantity is entered. */
export interface IndividualAllocationEntry extends TableViewItem {
  id: string;
  controlName: string;
  groupId: string | null;
  inputField: TableViewInputField & { maxValue?: number | null };
}

type Group = OrderEntryGroup | null | undefined;

/** The decimals that 10 to their power stands for. */
export function decimalsOfPrecision(precision: number | null | undefined): number {
  return precision && precision > 0 ? Math.round(Math.log10(Math.trunc(precision) || 1)) : 0;
}

export function getQuantityDistribution(group: Group): QuantityDistribution {
  const { POSITION, GROUP, ORDER } = group?.inputQuantityLevels ?? {};
  if (POSITION) {
    return QuantityDistribution.DISTRIBUTION_NOT_ENFORCED;
  }
  if (GROUP) {
    return QuantityDistribution.GROUP_LEVEL_DISTRIBUTION;
  }
  return ORDER ? QuantityDistribution.FIFO_DISTRIBUTION : QuantityDistribution.TOTAL_QUANTITY_DISTRIBUTION;
}

export function toGroupTotalItems(group: Group): GroupTotalItem[] | null {
  if (!group) {
    return null;
  }
  const { groupTotals, tableMetaData, actionableQuantity, inputQuantity, productType } = group;
  // What is not known is not none.
  const toQuantity = (amount?: number | null): Quantity => ({
    $type: 'Quantity',
    amount: (amount ?? null) as number,
    precision: actionableQuantity?.precision,
    unit: null,
  });
  if (groupTotals && tableMetaData?.groupBy) {
    return groupTotals.map(({ type, name, unit, amount, inputAmount, messages }) => ({
      groupType: type,
      productType: unit?.code ?? '',
      messages,
      label: name,
      inputQuantity: toQuantity(inputAmount ?? 0),
      actionableQuantity: toQuantity(amount),
    }));
  }
  const actionable = actionableQuantity ?? toQuantity();
  return [
    {
      groupType: null,
      productType: productType ?? '',
      label: 'orderEntry.label.GroupAvailableQuantity',
      inputQuantity: { ...actionable, amount: inputQuantity ?? 0 },
      actionableQuantity: actionable,
    },
  ];
}

export function toIndividualEntries(group: Group): IndividualAllocationEntry[] {
  const { entries, tableMetaData, totalQuantity, inputQuantityLevels } = group ?? {};
  const columns = (tableMetaData?.columns ?? []).filter(({ visible }) => visible);
  if (!entries || !columns.length) {
    return [];
  }
  const [{ attributeName: titleMember }] = columns;
  const ownMembers = [titleMember, 'inputQuantity', 'actionableQuantity'];
  const detailColumns = columns.filter(({ attributeName }) => !ownMembers.includes(attributeName));
  const groupBy = tableMetaData?.groupBy;
  return entries.map((row, index) => {
    const selected = (row.inputQuantity?.amount ?? 0) > 0;
    return {
      id: row.id,
      controlName: String(row.id),
      index,
      entries: [
        { value: row[titleMember] },
        { value: row.actionableQuantity, label: QUANTITY_UNIT },
        ...detailColumns
          .map(({ attributeName, displayName }): TableViewEntry => ({ value: row[attributeName], label: displayName }))
          .filter(({ value }) => value != null),
      ],
      groupId: (groupBy && (row[groupBy] as { type?: string } | null)?.type) || null,
      disabled: row.transactionAllowed === false,
      messages: row.messages?.entries ?? null,
      selectable: !inputQuantityLevels?.GROUP,
      selected,
      inputField: {
        type: 'input',
        inputType: 'number',
        label: 'orderEntry.label.SellQuantity',
        value: row.inputQuantity?.amount,
        maxDecimals: decimalsOfPrecision(totalQuantity?.precision),
        visible: selected,
        disabled: !inputQuantityLevels?.POSITION || !!inputQuantityLevels.GROUP,
        maxValue: row.actionableQuantity?.amount,
        updateOn: 'blur',
      },
    };
  });
}

/** The rows of one group total, numbered anew; without a kind all of them. */
export function filterEntriesByGroup(
  entries: IndividualAllocationEntry[],
  groupType: string | null | undefined,
): IndividualAllocationEntry[] {
  return groupType
    ? entries.filter(({ groupId }) => groupId === groupType).map((entry, index) => ({ ...entry, index }))
    : entries;
}

export function quantityOf({ inputField }: IndividualAllocationEntry): number {
  return toNumber(inputField.value) ?? 0;
}
