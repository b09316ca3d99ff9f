import type { Value } from '@app/base/types';
import { buildActiveContributions } from './active-contributions';
import type { PlanGroup, PlanVehicleEntry, ProductContribution } from './plan-details';
import { buildPurchaseCycles } from './purchase-cycles';

const money = (amount: number): Value => ({ $type: 'Value', amount, precision: 100 });
const group = (name: string, ...entries: PlanVehicleEntry[]): PlanGroup => ({
  id: name,
  name,
  planGroupId: name,
  entries,
});

describe('contributions', () => {
  it('of savings plans are those that wait for a purchase, past ones among them', () => {
    const waiting: PlanVehicleEntry = { vestingPeriod: 'AWAITING_INVESTMENT', totalDetails: { First: 1 }, totals: {} };
    const over: PlanVehicleEntry = { vestingPeriod: 'PURCHASE_CYCLES', entries: [{}], totalDetails: { Second: 1 } };
    const groups = [group('A', waiting, over), group('B', waiting, { vestingPeriod: 'AVAIL' })];
    const cards = buildActiveContributions([...groups, { ...group('C', waiting), archived: true }], 'SIP');
    expect(cards.map(({ planGroupId, subTitle, status }) => [planGroupId, subTitle, status])).toEqual([
      ['A', 'First', 'ACTIVE'],
      ['A', 'Second', 'HISTORY'],
      ['B', null, 'ACTIVE'],
    ]);
    expect(buildPurchaseCycles(groups, 'SIP')).toBeNull();
    expect(buildPurchaseCycles(groups, 'ESPP')).toHaveLength(2);
  });

  it.each<[ProductContribution, string[] | null]>([
    [{ contributions: 12, totalContributions: 12 }, ['AllMade']],
    [{ contributions: 3, totalContributions: 12, missedContributions: 0 }, ['OnTrack']],
    [{ contributions: 0, totalContributions: 12, missedContributions: 0 }, ['NoneMade', 'OnTrack']],
    [{ contributions: 12, totalContributions: 12, missedContributions: 1 }, ['AllMade', 'Missed']],
    [{ missedContributions: 0 }, []],
    [{ contributions: 0, missedContributions: 2 }, null],
  ])('of other plans with %o are %o', (productContribution, flags) => {
    const [card] = buildActiveContributions([group('A', { vehicle: 'Share', productContribution })], 'GENERIC');
    const shown =
      card &&
      ['AllMade', 'NoneMade', 'OnTrack', 'Missed'].filter(
        (flag) => card[`participantContributions${flag}` as keyof typeof card],
      );
    expect(shown?.sort() ?? null).toEqual(flags);
    expect(card?.subTitle ?? null).toBe(flags && 'Share');
  });

  it('on their way into shares show each total once, plain or in a record of its own', () => {
    const totals = {
      FUNDS_COLLECTED_TOTAL: { value: money(100) },
      ALL_PARTICIPANT_CONTRIBUTION: money(100),
      MATCH_CONTRIBUTION: money(10),
      RESIDUAL_TOTAL: money(2),
    };
    const [cycle] = buildPurchaseCycles([group('A', { vestingPeriod: 'PURCHASE_CYCLES', totals })], 'ESPP')!;
    expect(cycle).toMatchObject({
      value: { amount: 100 },
      details: [{ label: 'planDetails.title.MATCH_CONTRIBUTION', applied: false, value: { amount: 10 } }],
      residueValue: { amount: 2 },
      residueLabel: 'planDetails.text.LastPurchaseResidual',
    });
  });
});
