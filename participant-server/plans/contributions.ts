/*
 * Derives the monthly contributions of a savings plan from its awards and sums them up for
 * display. Each award counts as one purchase and is spread back over twelve months; a plan that
 * still runs also gets the months being collected for the next purchase. The plan's summary line
 * is built on that list, with one row for each contribution. A contribution without a purchase is
 * money still waiting, and the totals rest on this distinction.
 */
import { displayTexts } from '../participants/display-texts.ts';
import type { Award, Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { convert, shareOf, typeOf } from '../participants/valuation.ts';
import { day, money, percent, quantity } from '../values.ts';

/** What the participant paid in one month, and the shares that it bought. */
export interface Contribution {
  date: string;
  /** In the currency of the salary. */
  paid: number;
  /**
   * Differs from investedIn when the salary was paid in another currency; only then does a row
   * show the exchange.
   */
  paidIn: string;
  invested: number;
  investedIn: string;
  /** None while the money is being collected. */
  purchase: { shares: number; price: number; date: string } | null;
}

const months = 12;
const monthly = 400;
const monthsOfCycle = 6;
const monthsCollected = 3;
const savingTypes = ['ESPP', 'SIP', 'US_423'];

/** Whether the participant still pays in. */
export function isRunning(plan: Plan): boolean {
  return typeOf(plan) !== 'US_423';
}

/** The latest first: what is being collected, then a year of contributions before each purchase. */
export function contributionsOf(participant: Participant, plan: Plan): Contribution[] {
  if (!savingTypes.includes(typeOf(plan))) {
    return [];
  }
  const awards = participant.holdings.awards.filter(({ planId }) => planId === plan.id);
  // The dates are compared as text, which puts them in order of time as long as they are written
  // year first.
  const purchases = awards.toSorted((one, other) => other.awardedOn.localeCompare(one.awardedOn));
  const [latest] = purchases;
  // The currency comes from the share bought last. A plan without awards has none, so nothing is
  // collected and the whole list is empty.
  const collected = latest && isRunning(plan) ? collectedNow(shareOf(participant, latest.shareId).currency) : [];
  return [...collected, ...purchases.flatMap((award, index) => towards(participant, award, index))];
}

function collectedNow(currency: string): Contribution[] {
  // The ages 0, 1 and 2 give day offsets of -5, -35 and -65, the latest month first.
  return Array.from({ length: monthsCollected }, (_, age) => ({
    date: day(-5 - 30 * age),
    paid: monthly,
    paidIn: currency,
    invested: monthly,
    investedIn: currency,
    purchase: null,
  }));
}

/** The shares of a purchase are spread over its months; the earliest purchase was paid from a salary in euros. */
function towards(participant: Participant, award: Award, index: number): Contribution[] {
  const { currency } = shareOf(participant, award.shareId);
  const bought = award.awarded ?? award.quantity;
  // The index counts from the latest purchase, so euros apply from the third latest backwards;
  // with two purchases or fewer there are none.
  const paidIn = index > 1 ? 'EUR' : currency;
  return Array.from({ length: months }, (_, age) => {
    // The difference of two running totals hands out whole shares without losing any. For 100
    // shares the totals are 8, 16 and 25, so the first months get 8, 8 and 9, and all twelve add
    // up to 100. Rounding each month by itself would give 96.
    const shares = Math.floor((bought * (age + 1)) / months) - Math.floor((bought * age) / months);
    const invested = Math.round(shares * award.price * 100) / 100;
    return {
      date: daysBefore(award.awardedOn, 5 + 30 * age),
      paid: convert(invested, currency, paidIn),
      paidIn,
      invested,
      investedIn: currency,
      purchase: { shares, price: award.price, date: award.awardedOn },
    };
  });
}

function daysBefore(dateTime: string, days: number): string {
  // Turns the date into an offset from today, as day expects. An award 100 days ago with 35 days
  // to go back gives -135. Rounding keeps the offset whole when the texts differ by part of a day.
  return day(Math.round((Date.parse(dateTime) - Date.parse(day())) / 86_400_000) - days);
}

/** The line that stands for the money on its way into shares. */
export function savingsLine(participant: Participant, plan: Plan) {
  const contributions = contributionsOf(participant, plan);
  const collecting = contributions.filter(({ purchase }) => !purchase);
  // Must precede the reads of contributions[0] below, which take the currency from the first
  // entry.
  if (!contributions.length) {
    return null;
  }
  // Three months at 400 make 1200. For a plan that no longer runs the sum is 0, and the totals are
  // left out below.
  const total = money(sum(collecting), contributions[0].investedIn);
  const isCycle = typeOf(plan) === 'ESPP';
  // Three of the six months are still to come, at 30 days each, so the purchase is expected in 90
  // days.
  const expectedPurchaseDate = day(30 * (monthsOfCycle - monthsCollected));
  return {
    vestingPeriod: isCycle ? 'PURCHASE_CYCLES' : 'AWAITING_INVESTMENT',
    ...(isRunning(plan) && {
      totals: {
        FUNDS_COLLECTED_TOTAL: total,
        ALL_PARTICIPANT_CONTRIBUTION: total,
        ...(isCycle && { DISCOUNT: percent(plan.discount ?? 15, 1) }),
        ...(!isCycle && { MATCH_CONTRIBUTION: money(sum(collecting) / 4, contributions[0].investedIn) }),
      },
      expectedPurchaseDate,
    }),
    contributionStatus: 'COLLECTING_FUNDS',
    fundInformation: isCycle ? {} : null,
    productContribution: isRunning(plan)
      ? {
          contributions: collecting.length,
          totalContributions: monthsOfCycle,
          missedContributions: 0,
          purchaseDate: expectedPurchaseDate,
          frequency: everyMonth(participant, monthly, contributions[0].investedIn),
        }
      : null,
    entries: contributions.map((contribution) => row(participant, plan, contribution)),
    entriesConfig: Object.fromEntries(
      ['CONTRIBUTION_DATE', 'INVESTED_AMOUNT', 'PURCHASE_DATE', 'PURCHASE_PRICE'].map((name) => [
        name,
        { visible: true },
      ]),
    ),
  };
}

/** How far a savings contract has come that ends with the right to buy. */
export function savingsProgress(participant: Participant, { shareId, lockedUntil }: Award) {
  const { currency } = shareOf(participant, shareId);
  return {
    contributions: 10,
    totalContributions: 36,
    missedContributions: 1,
    total: money(10 * monthly, currency),
    frequency: everyMonth(participant, monthly, currency),
    endDate: lockedUntil,
  };
}

function everyMonth(participant: Participant, amount: number, currency: string) {
  const { say } = displayTexts(participant);
  const unit = { $type: 'TimeUnit', code: 'MONTH', name: say('month', 'Monat') };
  const frequency = { $type: 'TimeRange', amount: 1, precision: 1, unit };
  // The type comes after the spread so that it replaces whatever type the amount brings along.
  return { ...money(amount, currency), $type: 'RecurringValue', frequency };
}

function row(participant: Participant, plan: Plan, contribution: Contribution) {
  const { say } = displayTexts(participant);
  const { paid, paidIn, investedIn, purchase } = contribution;
  return {
    CONTRIBUTION_DATE: contribution.date,
    CONTRIBUTION_TYPE: say('Salary deduction', 'Lohnabzug'),
    CONTRIBUTION_AMOUNT: money(paid, paidIn),
    STATUS: purchase ? say('Shares purchased', 'Aktien gekauft') : say('Being collected', 'Wird gesammelt'),
    STATUS_ICON: purchase ? 'COMPLETED' : 'IN_PROGRESS',
    NUMBER_OF_SHARES: purchase ? quantity(purchase.shares, say('shares', 'Aktien')) : null,
    INVESTED_AMOUNT: paidIn === investedIn ? null : exchanged(contribution),
    PURCHASE_DATE: purchase?.date ?? null,
    PURCHASE_PRICE: purchase && discounted(purchase.price, investedIn, plan.discount ?? 0),
  };
}

const named = (name: string, value: object) => ({ ...value, $type: 'NamedValue', name: `planDetails.title.${name}` });

function exchanged({ paid, paidIn, invested, investedIn }: Contribution) {
  const total = money(invested, investedIn);
  // convert rounds to cents, so 100 units are converted and then divided to get four decimals: EUR
  // to USD gives 107.95 and a rate of 1.0795, where a single unit would give 1.08.
  const rate = money(convert(100, paidIn, investedIn) / 100, investedIn, 10_000);
  return {
    ...total,
    details: [
      named('PARTICIPANT_CONTRIBUTION', money(paid, paidIn)),
      named('EXCHANGE_RATE', rate),
      named('INVESTED_AMOUNT', total),
    ],
  };
}

function discounted(price: number, currency: string, discount: number) {
  const total = money(price, currency);
  // The price paid already has the discount taken off, so the market price is worked out
  // backwards: 85 at 15 percent gives 100, and the reduction shows as -15. The discount must stay
  // below 100, or this divides by zero.
  const marketPrice = Math.round((price / (1 - discount / 100)) * 100) / 100;
  const reduction = Math.round((price - marketPrice) * 100) / 100;
  return {
    ...total,
    details: discount
      ? [
          named('MARKET_PRICE', money(marketPrice, currency)),
          named('DISCOUNT', money(reduction, currency)),
          named('PURCHASE_PRICE', total),
        ]
      : [],
  };
}

function sum(contributions: Contribution[]): number {
  // Adds the invested amounts, not the paid ones, since they share one currency in the list of
  // collecting months. An empty list gives 0.
  return contributions.reduce((total, { invested }) => total + invested, 0);
}
