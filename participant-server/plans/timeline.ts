import { displayTexts } from '../participants/display-texts.ts';
import type { Award, Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { unitName } from '../participants/valuation.ts';
import { day } from '../values.ts';
import { contributionsOf, isRunning } from './contributions.ts';

interface TimelineEvent {
  date: string;
  title: string;
  description: string | null;
  legacyEvent: { eventType: string; message: string | null; numSort: number };
}

const monthsAhead = 30;

/** Everything that happened in a plan or is due, in no particular order. */
export function timeline(participant: Participant, plan: Plan): TimelineEvent[] {
  const awards = participant.holdings.awards.filter(({ planId }) => planId === plan.id);
  return [
    ...awards.flatMap((award) => eventsOfAward(participant, plan, award)),
    ...contributionEvents(participant, plan),
    ...dividends(participant, plan),
  ];
}

function eventsOfAward(participant: Participant, plan: Plan, award: Award): TimelineEvent[] {
  const { say, whole } = displayTexts(participant);
  const amount = `${whole(award.awarded ?? award.quantity)} ${unitName(participant, plan)}`;
  const allocated = event(award.awardedOn, say('Allocation', 'Zuteilung'), 'ALLOCATION', amount);
  const released = award.lockedUntil
    ? [event(award.lockedUntil, say('Release', 'Freigabe'), 'ACTIONABILITY', amount)]
    : [];
  const expiry =
    plan.category === 'OPTIONS'
      ? [event(yearsLater(award.awardedOn, 10), say('Expiry', 'Verfall'), 'EXPIRY', amount)]
      : [];
  return [allocated, ...released, ...expiry];
}

function contributionEvents(participant: Participant, plan: Plan): TimelineEvent[] {
  const { say } = displayTexts(participant);
  const title = say('Contribution', 'Beitrag');
  const made = contributionsOf(participant, plan);
  const due = made.length && isRunning(plan) ? Array.from({ length: monthsAhead }, (_, month) => month) : [];
  return [
    ...made.map(({ date, paid, paidIn }) => event(date, title, 'ACTIONABILITY', `${paidIn} ${paid.toFixed(2)}`)),
    ...due.map((month) => event(day(25 + 30 * month), title, 'ACTIONABILITY')),
  ];
}

function dividends(participant: Participant, { dividendDays = 0 }: Plan): TimelineEvent[] {
  const { say } = displayTexts(participant);
  return Array.from({ length: dividendDays }, (_, age) =>
    event(
      day(-age),
      age % 2 ? say('Dividend', 'Dividende') : say('Dividend invested', 'Dividende angelegt'),
      'ALLOCATION',
      null,
      age,
    ),
  );
}

function event(
  date: string,
  title: string,
  eventType: string,
  message: string | null = null,
  numSort = 0,
): TimelineEvent {
  return { date, title, description: null, legacyEvent: { eventType, message, numSort } };
}

function yearsLater(dateTime: string, years: number): string {
  return `${Number(dateTime.slice(0, 4)) + years}${dateTime.slice(4)}`.replace('-02-29', '-02-28');
}
