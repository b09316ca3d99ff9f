/*
 * Prices awards from the participant's holdings and derives the words and codes that a plan goes
 * by. An award leads to its share and its plan by id, its price is taken in the share's currency,
 * and the result is converted into the reporting currency. Nothing is stored here, so every figure
 * follows the holdings and preferences as they are at the call.
 */
import { displayTexts } from './display-texts.ts';
import type { Award, Plan, PlanType, Share } from './holdings.ts';
import { type Participant, preference } from './participants.ts';
import { day } from '../values.ts';

const francsFor: Record<string, number> = { CHF: 1, EUR: 0.95, GBP: 1.12, USD: 0.88 };

const inCents = (amount: number) => Math.round(amount * 100) / 100;

export const reportingCurrency = (participant: Participant) => preference(participant, 'REPORTING_CURRENCY');

export function convert(amount: number, from: string, to: string): number {
  // The amount goes through francs: 100 USD are 88 francs, and these divided by 0.95 make 92.63
  // EUR. A code that the table lacks turns the result into NaN.
  return inCents((amount * francsFor[from]) / francsFor[to]);
}

/**
 * The id must be among the participant's shares, as callers read the result without a check for
 * undefined.
 */
export function shareOf({ holdings }: Participant, shareId: string): Share {
  return holdings.shares.find(({ id }) => id === shareId)!;
}

/** In the reporting currency; an option is worth what the share costs more than its exercise price. */
export function valueOf(participant: Participant, award: Award): number {
  const share = shareOf(participant, award.shareId);
  const plan = participant.holdings.plans.find(({ id }) => id === award.planId);
  // The floor of 0 keeps an option from counting as a loss: with an exercise price of 50 and a
  // share at 40 it is worth 0, not -10.
  const price = plan?.category === 'OPTIONS' ? Math.max(0, share.price - award.price) : share.price;
  return convert(award.quantity * price, share.currency, reportingCurrency(participant));
}

export function isLocked({ lockedUntil }: Award): boolean {
  return lockedUntil !== null && lockedUntil > day();
}

export function awardsOf({ holdings }: Participant, plan: Plan): Award[] {
  return holdings.awards.filter(({ planId, quantity }) => planId === plan.id && quantity > 0);
}

/** The sum of what is shown, so that totals add up to the cent. */
export function worthOf(participant: Participant, awards: Award[]): number {
  // Each value is already rounded; rounding the sum again only removes the binary remainder of
  // adding decimals.
  return inCents(awards.reduce((sum, award) => sum + valueOf(participant, award), 0));
}

export function quantityOf(awards: Award[]): number {
  return awards.reduce((sum, { quantity }) => sum + quantity, 0);
}

export function typeOf({ type, category }: Plan): PlanType {
  return type ?? (category === 'PENSION' ? 'PENSION' : 'GENERIC');
}

/** The name by which orders know a plan. */
export const planModuleIdOf = ({ id }: Pick<Plan, 'id'>): string => `module-${id}`;

export function unitName(participant: Participant, { category }: Plan): string {
  const { say } = displayTexts(participant);
  if (category === 'OPTIONS') {
    return say('options', 'Optionen');
  }
  return category === 'PENSION' ? say('fund units', 'Fondsanteile') : say('shares', 'Aktien');
}
