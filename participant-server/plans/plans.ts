import { refusal } from '../answers.ts';
import { displayTexts } from '../participants/display-texts.ts';
import type { Award, Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import {
  awardsOf,
  planModuleIdOf,
  quantityOf,
  reportingCurrency,
  shareOf,
  typeOf,
  unitName,
  worthOf,
} from '../participants/valuation.ts';
import type { Services } from '../services.ts';
import { vehicle } from '../share-price/share-price.ts';
import { money, quantity } from '../values.ts';
import { isRunning, savingsLine } from './contributions.ts';
import { holdingLine } from './holding-line.ts';
import { strategyLine, type PerformanceRequest } from './pension.ts';
import { timeline } from './timeline.ts';

export function register(services: Services): void {
  services.post<PerformanceRequest>(
    'planDetails',
    'get',
    ({ participant, body }) => planDetails(participant, findPlan(participant, body.id), body),
    { types: ['Object', 'PlanPerformanceOption'] },
  );
  services.post<{ id: string }>(
    'events',
    'timeline',
    ({ participant, body }) => ({ events: timeline(participant, findPlan(participant, body.id)) }),
    { types: ['ITimelineRequest'] },
  );
}

function findPlan({ holdings }: Participant, id: string): Plan {
  const plan = holdings.plans.find((candidate) => candidate.id === id);
  if (!plan) {
    throw refusal(404, 'NOT_FOUND', 'You do not take part in this plan.');
  }
  return plan;
}

function planDetails(participant: Participant, plan: Plan, request: PerformanceRequest) {
  const { say } = displayTexts(participant);
  const awards = awardsOf(participant, plan);
  const isPension = typeOf(plan) === 'PENSION';
  const shares = [...new Set(awards.map(({ shareId }) => shareId))].map((id) => shareOf(participant, id));
  return {
    name: plan.name,
    category: typeOf(plan),
    planModuleId: planModuleIdOf(plan),
    description: isPension
      ? null
      : `<info>${say(
          'What you hold in this plan follows the price of the share. It can rise and fall.',
          'Was Sie in diesem Plan besitzen, folgt dem Kurs der Aktie. Er kann steigen und fallen.',
        )}</info>`,
    estimationType: null,
    entries: isPension ? [pensionGroup(participant, plan, awards, request)] : groupsOf(participant, plan, awards),
    vehiclePrices: shares.filter(({ stockMarket }) => stockMarket).map((share) => vehicle(participant, share)),
    messages: { entries: [] },
    planActions: isPension ? [{ title: say('Switch strategy', 'Strategie wechseln') }] : [],
  };
}

function groupsOf(participant: Participant, plan: Plan, awards: Award[]) {
  const names = [...new Set(awards.map(({ group }) => group ?? plan.name))];
  const byName = names.map((name) => ({ name, awards: awards.filter(({ group }) => (group ?? plan.name) === name) }));
  const groups = byName.map(({ name, awards: held }, index) => ({
    ...group(participant, plan, name, held, index + 1),
    chart: {
      // The client shows the parts of the whole plan, which it takes from the first group.
      series: byName.map((part) => ({
        item1: part.name,
        item2: { value: money(worthOf(participant, part.awards), reportingCurrency(participant)) },
      })),
    },
    entries: held.map((award) => holdingLine(participant, plan, award)),
  }));
  const saved = savingsLine(participant, plan);
  const savingGroup = isRunning(plan) ? groups.at(-1) : groups[0];
  return groups.map((each) => (saved && each === savingGroup ? { ...each, entries: [...each.entries, saved] } : each));
}

function pensionGroup(participant: Participant, plan: Plan, awards: Award[], request: PerformanceRequest) {
  return {
    ...group(participant, plan, plan.name, awards, 1),
    entries: awards.map((award) => strategyLine(participant, award, request)),
  };
}

function group(participant: Participant, plan: Plan, name: string, awards: Award[], number: number) {
  return {
    id: `${plan.id}-${number}`,
    planGroupId: `savings-${plan.id}-${number}`,
    name,
    archived: false,
    info: null,
    totals: [
      {
        type: 'TOTAL',
        value: money(worthOf(participant, awards), reportingCurrency(participant)),
        quantity: quantity(quantityOf(awards), unitName(participant, plan)),
        units: null,
      },
    ],
  };
}
