import type { PlanGroup, PlanVehicleEntry } from '../plan-details/plan-details';
import { buildVestingViews, toPlanGroupTotals } from './vesting-views';

const group = (...entries: PlanVehicleEntry[]): PlanGroup => ({ id: '1', entries });

describe('the holdings of a group', () => {
  it('stand by segment, then by vesting period and product in the order of the server', () => {
    const subject: PlanVehicleEntry = { vestingPeriod: 'LOCKED_SUBJECT_TO_PERFORMANCE', productTypeName: 'null' };
    const views = buildVestingViews(
      group(subject, { vestingPeriod: 'CLOSED' }, { vestingPeriod: 'LOCKED' }, subject, { vestingPeriod: 'AVAIL' }),
      'PERFORMANCE',
    );
    expect(views.map(({ vestingViewType }) => vestingViewType)).toEqual(['AVAILABLE', 'LOCKED']);
    expect(views[1].planDetailsVestingPeriodList).toMatchObject([
      {
        vestingPeriod: 'LOCKED_SUBJECT_TO_PERFORMANCE',
        isSubjectToPerformance: true,
        productTypePlanGroupVehicleList: [{ productTypeName: null, planGroupVehicleList: [{}, {}] }],
      },
      { vestingPeriod: 'LOCKED', isPerformanceRelated: false },
    ]);
  });

  const endDate = new Date(2027, 2, 1);
  it.each<[PlanVehicleEntry, object]>([
    [{ taxable: false }, { vehicle: 'planDetails.label.TAXFREE' }],
    [{}, { vehicle: null, isTransactionActionVisible: false }],
    [{ productContribution: { endDate } }, { details: { 'planDetails.label.MaturityDate': endDate } }],
    [
      { transactionActionStatus: 'DISABLED' },
      { isTransactionActionVisible: true, transactionActionsList: { enabled: false } },
    ],
  ])('of %o show %o', (entry, shown) => {
    const [view] = buildVestingViews(group({ ...entry, vestingPeriod: 'NONE' }), 'GENERIC');
    const [vehicle] = view.planDetailsVestingPeriodList[0].productTypePlanGroupVehicleList[0].planGroupVehicleList;
    expect(vehicle).toMatchObject(shown);
  });

  const complex = { value: 1 };
  it.each([
    ['SAYE', ['AVAIL_VALUE!', 'LOCKED_VALUE!', 'ESTIMATED_TOTAL', 'PLAIN!']],
    ['PENSION', ['ESTIMATED_TOTAL!', 'LOCKED_VALUE', 'PLAIN!', 'AVAIL_VALUE']],
  ])('in a plan of category %s lead with %o', (category, order) => {
    const totals = { ESTIMATED_TOTAL: complex, LOCKED_VALUE: complex, PLAIN: 5, AVAIL_VALUE: complex };
    const shown = toPlanGroupTotals(category, totals).map((total) => total.labelKey + (total.isMainTotal ? '!' : ''));
    expect(shown).toEqual(order);
  });
});
