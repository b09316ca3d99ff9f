import type { Award, Plan, Share } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { isLocked, planModuleIdOf, quantityOf, shareOf } from '../participants/valuation.ts';
import type { Session } from '../visitors.ts';

export type TransactionType = 'SELL' | 'EXERCISE_AND_SELL' | 'TRANSFER';

/** An order between its first step and its submission. */
export interface Draft {
  /** What the order was started from: a plan, or a kind of holding. */
  planId: string | null;
  category: Plan['category'] | null;
  productType: ProductType;
  transactionType: TransactionType;
  shareId: string | null;
  limitPrice: number | null;
  goodTillDate: string | null;
  tradingLocation: string | null;
  /** By the ids of the awards. */
  quantities: Map<string, number>;
  cashAccountId: string | null;
  depotAccountId: string | null;
  paymentMethod: string | null;
  /** The participant has seen the order as it is now. */
  isReviewed: boolean;
  submittedId: string | null;
}

export const productTypes = { SHARES: 'SHARE', OPTIONS: 'OPTION' } as const;
export type ProductType = (typeof productTypes)[keyof typeof productTypes];

const drafts = new WeakMap<Session, Draft>();

export function startDraft(session: Session, from: Pick<Draft, 'planId' | 'category'>): Draft {
  const draft: Draft = {
    ...from,
    productType: 'SHARE',
    transactionType: 'SELL',
    shareId: null,
    limitPrice: null,
    goodTillDate: null,
    tradingLocation: null,
    quantities: new Map(),
    cashAccountId: null,
    depotAccountId: null,
    paymentMethod: null,
    isReviewed: false,
    submittedId: null,
  };
  drafts.set(session, draft);
  return draft;
}

export function draftOf(session: Session): Draft {
  return drafts.get(session) ?? startDraft(session, { planId: null, category: null });
}

/** What the order may be about, by what it was started from. */
export function tradablePlans({ holdings }: Participant, { planId, category }: Draft): Plan[] {
  return holdings.plans.filter(
    (plan) =>
      plan.category !== 'PENSION' &&
      (!planId || planId === plan.id || planId === planModuleIdOf(plan)) &&
      (!category || plan.category === category),
  );
}

export const planOf = ({ holdings }: Participant, award: Award): Plan =>
  holdings.plans.find(({ id }) => id === award.planId)!;

/** One share and all that the participant holds of it in the chosen kind of plans. */
export interface Position {
  share: Share;
  awards: Award[];
  available: Award[];
}

export function positionsOf(participant: Participant, draft: Draft): Position[] {
  const plans = tradablePlans(participant, draft)
    .filter(({ category }) => productTypes[category as keyof typeof productTypes] === draft.productType)
    .map(({ id }) => id);
  const awards = participant.holdings.awards.filter(({ planId, quantity }) => plans.includes(planId) && quantity > 0);
  return [...new Set(awards.map(({ shareId }) => shareId))].map((shareId) => {
    const ofShare = awards.filter((award) => award.shareId === shareId);
    return {
      share: shareOf(participant, shareId),
      awards: ofShare,
      available: ofShare.filter((award) => !isLocked(award)),
    };
  });
}

export function chosenPosition(participant: Participant, draft: Draft): Position | undefined {
  return positionsOf(participant, draft).find(({ share }) => share.id === draft.shareId);
}

/** Awards by what the participant gave for them: the second of the two ways to enter quantities by kind. */
export const kindOf = ({ price }: Award): 'PURCHASED' | 'GRANTED' => (price > 0 ? 'PURCHASED' : 'GRANTED');

/** Takes a quantity from the oldest awards first; what is too much stays with the last one, so that it shows. */
export function distribute(awards: Award[], quantity: number): [awardId: string, quantity: number][] {
  const oldestFirst = [...awards].sort((one, other) => one.awardedOn.localeCompare(other.awardedOn));
  let rest = quantity;
  return oldestFirst.map((award, index) => {
    const taken = index === oldestFirst.length - 1 ? rest : Math.min(rest, award.quantity);
    rest -= taken;
    return [award.id, taken];
  });
}

export function orderedQuantity({ quantities }: Draft): number {
  return [...quantities.values()].reduce((sum, quantity) => sum + quantity, 0);
}

export const availableQuantity = ({ available }: Position): number => quantityOf(available);
