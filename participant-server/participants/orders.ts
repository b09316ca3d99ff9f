import type { Participant } from './participants.ts';

/** The quantity that an order takes from one award. */
export interface OrderedQuantity {
  awardId: string;
  quantity: number;
}

/** An order as it was submitted. Its figures stay as the participant confirmed them. */
export interface SubmittedOrder {
  /** The confirmation number. */
  id: string;
  transactionType: 'SELL' | 'EXERCISE_AND_SELL' | 'TRANSFER';
  status: 'SENT' | 'CANCELLED';
  /** A local date-time. */
  submittedAt: string;
  /** Of the plan that most of the quantity comes from. */
  planId: string;
  planName: string;
  shareId: string;
  shareName: string;
  allocations: OrderedQuantity[];
  /** The sum of the allocations. */
  quantity: number;
  /** The currency of the share, of its price and of the values down to the net value. */
  currency: string;
  /** At which the values were estimated: the market's, or the limit. */
  price: number;
  limitPrice: number | null;
  /** A local date-time; only with a limit. */
  goodTillDate: string | null;
  tradingLocation: string;
  grossValue: number;
  /** What is taken off the gross value, one by one. */
  costs: { name: string; amount: number }[];
  /** The gross value less the costs. */
  netValue: number;
  /** The net value in the currency of the account it goes to; null when shares are delivered. */
  proceeds: { amount: number; currency: string } | null;
  cashAccountId: string | null;
  depotAccountId: string | null;
  paymentMethod: string | null;
}

/** What is ordered is no longer held. */
export function placeOrder(participant: Participant, order: SubmittedOrder): void {
  moveQuantities(participant, order, -1);
  participant.orders = [order, ...participant.orders];
}

/** Gives back what was ordered. */
export function cancelOrder(participant: Participant, id: string): void {
  const order = participant.orders.find((candidate) => candidate.id === id);
  if (order?.status === 'SENT') {
    order.status = 'CANCELLED';
    moveQuantities(participant, order, 1);
  }
}

function moveQuantities({ holdings }: Participant, { allocations }: SubmittedOrder, direction: 1 | -1): void {
  for (const { awardId, quantity } of allocations) {
    const award = holdings.awards.find(({ id }) => id === awardId);
    if (award) {
      award.quantity += direction * quantity;
    }
  }
}
