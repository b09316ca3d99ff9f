import { quantityOf } from './group-totals';
import type { IdentifiedQuantity, OrderEntryOrderRequest } from './order-entry-requests';
import { QuantityDistribution } from './order-entry.types';
import { toNumber } from './order-forms';
import type { OrderQuantityDetailsStateModel } from './order-quantity-details.state';

/**
 * What an order request says about quantities: those of every position or group total once the participant has
 * distributed any of them, else the total.
 */
export function toQuantityRequest(
  state: OrderQuantityDetailsStateModel,
): Pick<OrderEntryOrderRequest, 'showDetails' | 'totalQuantity' | 'allocationQuantities' | 'groupQuantities'> {
  const { details, orderQuantityForm, quantityDistribution } = state;
  const isByGroup = quantityDistribution === QuantityDistribution.GROUP_LEVEL_DISTRIBUTION;
  const isDistributed = hasDistribution(state, isByGroup);
  const allocationQuantities = isDistributed && !isByGroup ? toAllocationQuantities(state) : null;
  const groupQuantities = isDistributed && isByGroup ? toGroupQuantities(state) : null;
  const isTotalGiven = !(allocationQuantities?.length || groupQuantities?.length);
  return {
    showDetails: details?.group?.showDetails,
    totalQuantity:
      isTotalGiven || details?.group?.automaticQtyDistribution
        ? (toNumber(orderQuantityForm?.model?.totalQuantity) ?? 0)
        : null,
    allocationQuantities,
    groupQuantities,
  };
}

/** Positions that were only looked at hold zeros, which would take the place of the total. */
function hasDistribution({ orderIndividualForm }: OrderQuantityDetailsStateModel, isByGroup: boolean): boolean {
  const { allocationQuantities, groupQuantity } = orderIndividualForm?.model ?? {};
  const amounts = allocationQuantities?.groups ?? [];
  const isAnyGiven = (isByGroup ? [groupQuantity, ...amounts] : amounts).some((amount) => !!toNumber(amount));
  return amounts.length > 0 && (isAnyGiven || !!orderIndividualForm?.dirty);
}

function toAllocationQuantities(state: OrderQuantityDetailsStateModel): IdentifiedQuantity[] {
  const { individualEntries, selectedEntries, orderIndividualForm } = state;
  const amounts = orderIndividualForm?.model?.allocationQuantities?.groups ?? [];
  return individualEntries.map((entry) => {
    const position = selectedEntries.findIndex(({ id }) => id === entry.id);
    const amount = position < 0 ? quantityOf(entry) : (toNumber(amounts[position]) ?? 0);
    return { $type: 'id', id: entry.id, amount };
  });
}

function toGroupQuantities(state: OrderQuantityDetailsStateModel): IdentifiedQuantity[] {
  const { groupTotals, selectedGroupTotal, orderIndividualForm } = state;
  return (groupTotals ?? []).map(({ groupType, inputQuantity }) => ({
    $type: 'id',
    id: groupType,
    amount:
      groupType === selectedGroupTotal?.groupType
        ? (toNumber(orderIndividualForm?.model?.groupQuantity) ?? 0)
        : inputQuantity.amount,
  }));
}
