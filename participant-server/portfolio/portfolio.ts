import { displayTexts } from '../participants/display-texts.ts';
import type { Award, Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import {
  awardsOf,
  isLocked,
  quantityOf,
  reportingCurrency,
  shareOf,
  typeOf,
  unitName,
  valueOf,
  worthOf,
} from '../participants/valuation.ts';
import { planActionEvents } from '../plans/plan-action-events.ts';
import type { Services } from '../services.ts';
import { money, percent, quantity } from '../values.ts';

export function register(services: Services): void {
  services.get('portfolioSummary', 'get', ({ participant }) => portfolioSummary(participant));
  services.get('planSummary', 'get', ({ participant }) => ({
    entries: participant.holdings.plans.map((plan, index) => planSummary(participant, plan, index + 1)),
  }));
}

function portfolioSummary(participant: Participant) {
  const { plans } = participant.holdings;
  const pension = plans.filter(({ category }) => category === 'PENSION');
  const compensation = plans.filter((plan) => !pension.includes(plan));
  return {
    portfolioGroups: {
      COMPENSATION_PLAN: portfolio(participant, compensation),
      ...(pension.length > 0 && {
        PENSION_PLAN: { ...portfolio(participant, pension), transactionActionStatus: 'HIDDEN' },
      }),
    },
    upcomingAssets: upcomingAssets(participant, compensation),
    preTradeApprovalDetails: null,
  };
}

function portfolio(participant: Participant, plans: Plan[]) {
  const { say, date } = displayTexts(participant);
  const awards = plans.flatMap((plan) => awardsOf(participant, plan));
  const locked = awards.filter(isLocked);
  const available = awards.filter((award) => !isLocked(award));
  const [next] = locked.map(({ lockedUntil }) => lockedUntil!).sort();
  const line = (title: string, text: string | null, held: Award[]) => ({
    title,
    text,
    total: money(worthOf(participant, held), reportingCurrency(participant)),
  });
  return {
    total: [line(say('Total', 'Total'), null, awards)],
    available: [line(say('Available', 'Verfügbar'), unitsText(participant, available), available)],
    locked: [
      line(
        say('Locked', 'Gesperrt'),
        next ? say(`Next release on ${date(next)}`, `Nächste Freigabe am ${date(next)}`) : null,
        locked,
      ),
    ],
    transactionActionStatus: available.length > 0 ? 'ENABLED' : 'DISABLED',
  };
}

function planSummary(participant: Participant, plan: Plan, planIndex: number) {
  const { say, date, whole } = displayTexts(participant);
  const awards = awardsOf(participant, plan);
  const locked = awards.filter(isLocked);
  const available = awards.filter((award) => !isLocked(award));
  const currency = reportingCurrency(participant);
  const [next] = [...locked].sort((one, other) => one.lockedUntil!.localeCompare(other.lockedUntil!));
  const isPension = plan.category === 'PENSION';
  return {
    id: plan.id,
    name: plan.name,
    category: typeOf(plan),
    planIndex,
    planDetailsView: isPension ? 'ACCOUNTING' : 'ALLOCATIONS',
    archiveStatus: 'NON_ARCHIVED',
    discountPercentage: plan.discount ? percent(plan.discount, 1) : null,
    entries: [
      {
        type: 'TOTAL',
        value: money(worthOf(participant, awards), currency),
        quantity: quantity(quantityOf(awards), unitName(participant, plan)),
        units: null,
        subtitle: null,
      },
      ...(available.length > 0
        ? [
            {
              type: 'AVAILABLE',
              value: money(worthOf(participant, available), currency),
              subtitle: unitsText(participant, available),
            },
          ]
        : []),
      ...(next
        ? [
            {
              type: 'LOCKED',
              value: money(worthOf(participant, locked), currency),
              subtitle: unitsText(participant, locked),
              valueDescription: say(
                `${whole(next.quantity)} released on ${date(next.lockedUntil!)}`,
                `${whole(next.quantity)} frei ab ${date(next.lockedUntil!)}`,
              ),
              details: null,
            },
          ]
        : []),
    ],
    events: planActionEvents(participant, plan),
    planActions: null,
    actionLabel: null,
    transactionActionStatus: isPension ? 'HIDDEN' : available.length > 0 ? 'ENABLED' : 'DISABLED',
  };
}

function unitsText(participant: Participant, awards: Award[]): string {
  const { whole } = displayTexts(participant);
  const counts = new Map<string, number>();
  for (const { planId, quantity } of awards) {
    const unit = unitName(
      participant,
      participant.holdings.plans.find(({ id }) => id === planId)!,
    );
    counts.set(unit, (counts.get(unit) ?? 0) + quantity);
  }
  return [...counts].map(([unit, count]) => `${whole(count)} ${unit}`).join(', ');
}

function upcomingAssets(participant: Participant, plans: Plan[]) {
  const { say } = displayTexts(participant);
  const rows = plans
    .flatMap((plan) =>
      awardsOf(participant, plan)
        .filter(isLocked)
        .map((award) => ({ plan, award })),
    )
    .sort((one, other) => one.award.lockedUntil!.localeCompare(other.award.lockedUntil!));
  return {
    metaData: {
      columns: [
        { attributeName: 'DATE', displayName: say('Release', 'Freigabe') },
        { attributeName: 'QUANTITY', displayName: say('Quantity', 'Anzahl') },
        { attributeName: 'PLAN', displayName: say('Plan', 'Plan') },
        { attributeName: 'SHARE', displayName: say('Share', 'Aktie') },
        { attributeName: 'VALUE', displayName: say('Estimated value', 'Geschätzter Wert') },
      ],
    },
    entries: rows.map(({ plan, award }) => ({
      columns: {
        DATE: award.lockedUntil,
        QUANTITY: quantity(award.quantity, ''),
        PLAN: plan.name,
        SHARE: shareOf(participant, award.shareId).name,
        VALUE: money(valueOf(participant, award), reportingCurrency(participant)),
      },
    })),
  };
}
