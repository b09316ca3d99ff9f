import { displayTexts } from '../participants/display-texts.ts';
import type { SubmittedOrder } from '../participants/orders.ts';
import type { Participant } from '../participants/participants.ts';
import { convert } from '../participants/valuation.ts';
import { accountWithId } from './accounts.ts';
import { chosenPosition, type Draft, orderedQuantity } from './draft.ts';

const inCents = (amount: number) => Math.round(amount * 100) / 100;

export interface Estimation extends Pick<SubmittedOrder, 'grossValue' | 'costs' | 'netValue' | 'currency' | 'price'> {
  totalCosts: number;
  /** Only where the money changes its currency. */
  exchange: { rate: number; costs: number; currency: string } | null;
  proceeds: SubmittedOrder['proceeds'];
}

/** What the order would bring: every sum is the sum of the amounts that are shown. */
export function estimate(participant: Participant, draft: Draft): Estimation | null {
  const position = chosenPosition(participant, draft);
  const quantity = orderedQuantity(draft);
  if (!position || quantity <= 0) {
    return null;
  }
  const { say } = displayTexts(participant);
  const { currency } = position.share;
  const price = draft.limitPrice ?? position.share.price;
  const isSale = draft.transactionType !== 'TRANSFER';
  const grossValue = inCents(quantity * price);
  const exercise = position.available.reduce(
    (sum, award) => sum + inCents((draft.quantities.get(award.id) ?? 0) * award.price),
    0,
  );
  const costs = [
    ...(draft.transactionType === 'EXERCISE_AND_SELL'
      ? [{ name: say('Exercise price', 'Ausübungspreis'), amount: inCents(exercise) }]
      : []),
    ...(isSale
      ? [
          { name: say('Brokerage fee', 'Courtage'), amount: Math.max(20, inCents(grossValue * 0.005)) },
          { name: say('Stamp duty', 'Stempelsteuer'), amount: inCents(grossValue * 0.00075) },
        ]
      : [{ name: say('Transfer fee', 'Übertragungsgebühr'), amount: 50 }]),
  ];
  const totalCosts = inCents(costs.reduce((sum, { amount }) => sum + amount, 0));
  const netValue = inCents(grossValue - totalCosts);
  return {
    grossValue,
    costs,
    totalCosts,
    netValue,
    currency,
    price,
    ...payOut(participant, draft, netValue, currency),
  };
}

/** Money goes to an account in that account's currency. */
function payOut(
  participant: Participant,
  draft: Draft,
  netValue: number,
  currency: string,
): Pick<Estimation, 'exchange' | 'proceeds'> {
  if (draft.transactionType === 'TRANSFER') {
    return { exchange: null, proceeds: null };
  }
  const account = accountWithId(participant, 'CASH', draft.cashAccountId);
  if (!account?.currency || account.currency === currency) {
    return { exchange: null, proceeds: { amount: netValue, currency } };
  }
  const rate = convert(10_000, currency, account.currency) / 10_000;
  const exchanged = inCents(netValue * rate);
  const costs = inCents(Math.abs(exchanged) * 0.002);
  const amount = inCents(exchanged - costs);
  return {
    exchange: { rate, costs, currency: account.currency },
    proceeds: { amount, currency: account.currency },
  };
}
