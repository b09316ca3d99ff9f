import { getDisplayValue } from '@app/base/helpers';
import { joined } from '@app/base/formatting';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import {
  DistributionType,
  FixIssueOption,
  type DistributionAccount,
  type PendingDistribution,
  type PendingDistributionAnswer,
} from './transaction-details.types';

export function toPendingDistribution(
  distribution: PendingDistributionAnswer | null | undefined,
): PendingDistribution | null {
  return distribution
    ? {
        ...distribution,
        pendingPayment: distribution.type === DistributionType.PAYMENT,
        pendingTransfer: distribution.type === DistributionType.TRANSFER,
        actionListItems: buildActionListItems(distribution),
      }
    : null;
}

function buildActionListItems({ accounts, showEditOption }: PendingDistributionAnswer): LookupListItem[] {
  const entries = accounts?.entries ?? [];
  const allowNew = !!accounts?.allowNew;
  const items: LookupListItem[] = [];
  if (entries.length) {
    items.push(divider('transactions.label.SelectDifferentAccount'), ...entries.map(toAccountItem));
    if (showEditOption || allowNew) {
      items.push(divider('global.text.Or'));
    }
  }
  if (showEditOption) {
    items.push({
      code: FixIssueOption.EDIT,
      title: 'transactions.link.EditCurrentAccount',
      iconSrc: 'assets/icons/edit-icon.svg',
      type: ListItemType.ACTION,
    });
  }
  if (allowNew) {
    items.push({
      code: FixIssueOption.ADD,
      title: 'transactions.link.AddNewAccount',
      iconName: 'add-circle',
      type: ListItemType.ACTION,
    });
  }
  return items;
}

function divider(title: string): LookupListItem {
  return { code: title, title, type: ListItemType.DIVIDER };
}

function toAccountItem(account: DistributionAccount): LookupListItem {
  const { id, bankName, accountName, accountNumber, accountCurrency, selectable, presentableStatus } = account;
  return {
    code: id,
    title: bankName || getDisplayValue(accountName),
    subtitle: joined([accountNumber, accountCurrency], ' • '),
    disabled: selectable === false,
    message: presentableStatus ?? '',
  };
}
