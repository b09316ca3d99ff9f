import { createSelector, StateToken } from '@ngxs/store';
import { Add } from '@app/base/formatting';
import type { Quantity } from '@app/base/types';
import type { LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';
import { decimalsOfPrecision, type GroupTotalItem } from './group-totals';
import { FoldingInstruction, type OrderEntryGroup, type OrderEntryResponse } from './order-entry.types';
import { toNumber } from './order-forms';
import { getPageMessages } from './order-messages';
import type { OrderQuantityDetailsStateModel } from './order-quantity-details.state';

export const ORDER_QUANTITY_STATE = new StateToken<OrderQuantityDetailsStateModel>('orderQuantityDetails');

const select = <Value>(project: (state: OrderQuantityDetailsStateModel) => Value) =>
  createSelector([ORDER_QUANTITY_STATE], (state) => project(state));

/** What the pages read of the quantity step. */
export const OrderQuantitySelectors = {
  getDetails: select(({ details }) => details),
  getTradeGroup: select(({ details }) => details?.group ?? null),
  getGroupTotals: select(({ groupTotals }) => groupTotals),
  getSelectedGroupTotal: select(({ selectedGroupTotal }) => selectedGroupTotal),
  getSelectedGroupEntries: select(({ selectedEntries }) => selectedEntries),
  getCompanyInjectedForm: select(({ companyInjectedForm }) => companyInjectedForm),
  getQuantityDistributionType: select(({ quantityDistribution }) => quantityDistribution),
  isLoading: select(({ isLoading }) => isLoading),
  hasFailedLoading: select(({ failed }) => failed),
  getMessages: select(({ details }) => getPageMessages(details)),

  getSelectedGroupTotalMessages: select(({ selectedGroupTotal, details }) =>
    [...(selectedGroupTotal?.messages ?? []), details?.group?.totalQuantityDisclaimer].filter(
      (message) => message != null,
    ),
  ),

  getAllValueEstimationMessages: select(({ details }) => [
    ...(details?.summary?.costs ?? []).flatMap(({ message }) => message ?? []),
    ...(details?.summary?.messages?.entries ?? []),
  ]),

  getActionableGroupItems: select(({ groupTotals, details }) => toCumulativeItems(groupTotals ?? [], details?.group)),
  getGroupActionableQuantity: select(({ details }) => details?.group?.actionableQuantity ?? null),
  getGroupInputQuantity: select(({ details }) => details?.group?.inputQuantity ?? null),
  getMaxOrderQuantityDecimals: select(({ details }) => decimalsOfPrecision(details?.group?.totalQuantity?.precision)),

  getTradeGroupEntriesFlags: select(({ details }) => {
    const group = details?.group;
    return group
      ? {
          visible:
            !!group.entries?.length &&
            group.tableMetaData?.foldingInstruction !== FoldingInstruction.COLLAPSED_NO_EXPAND,
          editable: !group.automaticQtyDistribution,
          emphasized: !!group.showDetails && !group.automaticQtyDistribution,
        }
      : null;
  }),

  isOrderAllowed: select(({ details }) => isOrderAllowed(details)),

  isQuantityStepValid: select(
    ({ details, orderQuantityForm }) =>
      isOrderAllowed(details) &&
      orderQuantityForm?.status !== 'INVALID' &&
      (toNumber(orderQuantityForm?.model?.totalQuantity) ?? 0) > 0,
  ),

  isGroupQuantityDisabled: select(({ selectedGroupTotal }) => !selectedGroupTotal?.actionableQuantity.amount),

  /** A group that only goes as a whole leaves nothing to enter. */
  canSkipQuantityStep: select(
    ({ details, companyInjectedForm }) =>
      !!details?.group?.totalQtyDistribution &&
      !details.messages?.entries?.length &&
      !details.group.messages?.entries?.length &&
      !companyInjectedForm,
  ),

  getTotalQuantity: select(({ orderQuantityForm }) => orderQuantityForm?.model?.totalQuantity || 0),

  shouldShowEstimates: select(
    ({ isLoading, failed, details }) =>
      isLoading ||
      failed ||
      ((details?.group?.inputQuantity ?? 0) > 0 && !!(details?.summary?.netValue || details?.summary?.cashProceeds)),
  ),
};

const isOrderAllowed = (details: OrderEntryResponse | null): boolean =>
  !!details?.transactionAllowed && !!details.group?.transactionAllowed;

/** The first group total, the first two together, and so on to all of them. */
function toCumulativeItems(totals: GroupTotalItem[], group: OrderEntryGroup | null | undefined): LookupListItem[] {
  const items: LookupListItem[] = [];
  let sum: Quantity | null = null;
  let labels = '';
  totals.forEach(({ groupType, label, actionableQuantity }, index) => {
    sum = Add(actionableQuantity, sum?.amount);
    labels = labels ? `${labels} + ${label}` : label;
    const isLast = index === totals.length - 1;
    items.push({
      code: groupType ?? '',
      title: isLast ? 'orderEntry.button.QuantityGroupAll' : labels,
      primaryValue: { ...(sum ?? actionableQuantity), unit: group?.groupTotals?.[index]?.unit ?? null },
    });
  });
  return items;
}
