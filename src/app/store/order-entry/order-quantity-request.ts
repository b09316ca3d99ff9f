import { Add } from '@app/base/formatting';
import type { Quantity } from '@app/base/types';
import { quantityOf } from './group-totals';
import type { IdentifiedQuantity, OrderEntryOrderRequest } from './order-entry-requests';
import { QuantityDistribution, type OrderEntryResponse } from './order-entry.types';
import { toNumber } from './order-forms';
import { toOrderAnswer } from './order-messages';
import type { OrderQuantityDetailsStateModel } from './order-quantity-details.state';

type QuantityRequest = Pick<
  OrderEntryOrderRequest,
  'showDetails' | 'totalQuantity' | 'allocationQuantities' | 'groupQuantities'
>;

/**
 * What an order request says about quantities: those of every position or group total once the participant has
 * distributed any of them, else the total.
 */
export function toQuantityRequest(state: OrderQuantityDetailsStateModel): QuantityRequest {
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

/** An answer to something else, a limit for one, or to an earlier entry, with the quantities that are entered now. */
export function withEnteredQuantities(
  answer: OrderEntryResponse,
  { totalQuantity, allocationQuantities, groupQuantities }: QuantityRequest,
): OrderEntryResponse {
  const { group } = answer;
  const distributed = allocationQuantities ?? groupQuantities;
  if (!group || !distributed) {
    return group ? { ...answer, group: { ...group, inputQuantity: totalQuantity } } : answer;
  }
  const amounts = new Map(distributed.map(({ id, amount }) => [id, amount]));
  const sumOf = (ids: readonly (string | null)[]) =>
    Add(
      0,
      ids.map((id) => amounts.get(id)),
    ) ?? 0;
  const { entries, groupTotals, tableMetaData } = group;
  const rowsOf = (type: string) =>
    (entries ?? []).filter((row) => (row[tableMetaData?.groupBy ?? ''] as { type?: string } | null)?.type === type);
  return {
    ...answer,
    group: {
      ...group,
      inputQuantity: sumOf([...amounts.keys()]),
      entries: allocationQuantities
        ? entries?.map((row) => ({
            ...row,
            inputQuantity: { ...(row.inputQuantity ?? row.actionableQuantity), amount: sumOf([row.id]) } as Quantity,
          }))
        : entries,
      groupTotals: groupTotals?.map((total) => ({
        ...total,
        inputAmount: sumOf(allocationQuantities ? rowsOf(total.type).map(({ id }) => id) : [total.type]),
      })),
    },
  };
}

/** An answer that names no shares is about those entered now. */
export function toAnswerAboutEntries(
  state: OrderQuantityDetailsStateModel,
  answer: OrderEntryResponse | null,
): OrderEntryResponse | null {
  return toOrderAnswer(answer, state.details && withEnteredQuantities(state.details, toQuantityRequest(state)).group);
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
