/*
 * Turns a single award into the line that displays it, with its value, status and price. Whether
 * the award is locked decides most of the line: a locked one shows its vesting date and can't be
 * traded, a free one shows the market price. The type of plan then settles which totals appear.
 * Values come in the reporting currency, and the listed price stays in that of the share.
 */
import { displayTexts } from '../participants/display-texts.ts';
import type { Award, Plan } from '../participants/holdings.ts';
import type { Participant } from '../participants/participants.ts';
import { convert, isLocked, reportingCurrency, shareOf, typeOf, unitName, valueOf } from '../participants/valuation.ts';
import { currency, money, percent, quantity } from '../values.ts';
import { savingsProgress } from './contributions.ts';

/** One award as a holding of its group. */
export function holdingLine(participant: Participant, plan: Plan, award: Award) {
  const { say } = displayTexts(participant);
  const type = typeOf(plan);
  const share = shareOf(participant, award.shareId);
  const locked = isLocked(award);
  const worth = {
    $type: 'ValuedTotal',
    value: money(valueOf(participant, award), reportingCurrency(participant)),
    quantity: quantity(award.quantity, unitName(participant, plan)),
  };
  // A price of 0 has no gain to show, and the check also keeps gain from dividing by zero.
  const showsGain = ['ESPP', 'SIP', 'US_423'].includes(type) && award.price > 0;
  return {
    vestingPeriod: locked ? lockOf(type, award) : 'AVAIL',
    productType: plan.category,
    productTypeName: plan.category === 'OPTIONS' ? say('Options', 'Optionen') : say('Shares', 'Aktien'),
    vehicle: share.name,
    ...(locked
      ? { details: { 'planDetails.label.VestingDate': award.lockedUntil } }
      : { marketPrice: marketPrice(participant, award) }),
    totals: showsGain
      ? { ESTIMATED_TOTAL: worth, ESTIMATED_GAIN: gain(participant, award) }
      : { [type === 'PERFORMANCE' ? 'ESTIMATED_TOTAL' : locked ? 'LOCKED_VALUE' : 'AVAIL_VALUE']: worth },
    transactionActionStatus: locked ? 'DISABLED' : 'ENABLED',
    financialInstitution: null,
    ...(type === 'SAYE' && locked && { productContribution: savingsProgress(participant, award) }),
  };
}

function lockOf(type: string, { shareId }: Award): string {
  if (type !== 'PERFORMANCE') {
    return 'LOCKED';
  }
  // Among performance awards, the share alone decides which kind of lock is shown.
  return shareId === 'BRHA' ? 'LOCKED_NOT_SUBJECT_TO_PERFORMANCE' : 'LOCKED_SUBJECT_TO_PERFORMANCE';
}

function gain(participant: Participant, award: Award) {
  const share = shareOf(participant, award.shareId);
  const own = reportingCurrency(participant);
  const paid = convert(award.quantity * award.price, share.currency, own);
  // Ten shares bought at 80 and now at 100 gain 200, or 25 percent. The percentage needs no
  // conversion, because both prices are in the share's currency.
  return {
    $type: 'ValuedTotal',
    value: money(Math.round((valueOf(participant, award) - paid) * 100) / 100, own),
    appreciation: { $type: 'Appreciation', appreciation: percent((share.price / award.price - 1) * 100) },
  };
}

function marketPrice(participant: Participant, { shareId }: Award) {
  const share = shareOf(participant, shareId);
  const listedPrice = {
    $type: 'Price',
    amount: share.price,
    precision: share.precision ?? 100,
    unit: currency(share.currency),
  };
  const own = reportingCurrency(participant);
  // In the participant's own currency the listed price is enough. Otherwise the converted price
  // leads and carries the listed one with it; its precision is fixed at 100 because convert rounds
  // to cents.
  return own === share.currency
    ? listedPrice
    : {
        $type: 'DatedDualPrice',
        amount: convert(share.price, share.currency, own),
        precision: 100,
        unit: currency(own),
        listedPrice,
      };
}
