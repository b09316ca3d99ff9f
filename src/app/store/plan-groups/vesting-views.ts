import { PlanType, TransactionActionStatus, VestingPeriodType } from '@app/base/enums';
import { From } from '@app/base/sequences';
import { isComplexTotal, type PlanGroup, type PlanVehicleEntry } from '../plan-details/plan-details';
import { singleTransactionAction } from '../plan-details/transaction-actions';
import {
  PLAN_GROUP_MAIN_TOTALS,
  PlanGroupTotalType,
  VESTING_VIEW_PERIODS,
  type PlanDetailsVestingPeriod,
  type PlanGroupVehicle,
  type VehicleTotal,
  type VestingPeriodDetails,
} from './plan-groups';

type Category = string | null | undefined;

const { LOCKED_SUBJECT_TO_PERFORMANCE, LOCKED_NOT_SUBJECT_TO_PERFORMANCE } = VestingPeriodType;

/** The holdings of a group by segment, vesting period and kind of product. */
export function buildVestingViews(group: PlanGroup | undefined, category: Category): VestingPeriodDetails[] {
  return VESTING_VIEW_PERIODS.map(([vestingViewType, periods]) => ({
    vestingViewType,
    planDetailsVestingPeriodList: groupByVestingPeriod(
      (group?.entries ?? [])
        .filter(({ vestingPeriod }) => periods.includes(vestingPeriod))
        .map((entry) => toPlanGroupVehicle(entry, category)),
      category,
    ),
  })).filter(({ planDetailsVestingPeriodList }) => planDetailsVestingPeriodList.length);
}

function groupByVestingPeriod(vehicles: PlanGroupVehicle[], category: Category): PlanDetailsVestingPeriod[] {
  return From(vehicles)
    .GroupBy(({ vestingType }) => vestingType)
    .ToList()
    .map(({ Key: vestingPeriod, Values }) => {
      const isPerformanceRelated =
        category === PlanType.PERFORMANCE &&
        (vestingPeriod === LOCKED_SUBJECT_TO_PERFORMANCE || vestingPeriod === LOCKED_NOT_SUBJECT_TO_PERFORMANCE);
      return {
        vestingPeriod,
        productTypePlanGroupVehicleList: From(Values)
          .GroupBy(({ name }) => name)
          .ToList()
          .map((product) => ({
            productTypeName: !product.Key || product.Key === 'null' ? null : product.Key,
            planGroupVehicleList: [...product.Values],
          })),
        isPerformanceRelated,
        isSubjectToPerformance: isPerformanceRelated && vestingPeriod === LOCKED_SUBJECT_TO_PERFORMANCE,
      };
    });
}

function toPlanGroupVehicle(entry: PlanVehicleEntry, category: Category): PlanGroupVehicle {
  const { financialInstitution, transactionActionStatus: status } = entry;
  return {
    name: entry.productTypeName,
    productType: entry.productType,
    vehicle: entry.vehicle ?? taxationOf(entry),
    marketPrice: entry.marketPrice,
    messages: entry.messages,
    details: entry.details ?? maturityOf(entry),
    financialInstitutionName: financialInstitution?.legalName ?? null,
    footnote: financialInstitution?.footnote ?? null,
    totals: toPlanGroupTotals(category, entry.totals),
    vestingType: entry.vestingPeriod,
    isTransactionActionVisible: !!status && status !== TransactionActionStatus.HIDDEN,
    transactionActionsList: singleTransactionAction(status),
  };
}

function taxationOf({ taxable }: PlanVehicleEntry): string | null {
  if (typeof taxable !== 'boolean') {
    return null;
  }
  return taxable ? 'planDetails.label.TAXABLE' : 'planDetails.label.TAXFREE';
}

function maturityOf({ productContribution }: PlanVehicleEntry): Record<string, unknown> | null {
  const endDate = productContribution?.endDate;
  return endDate ? { 'planDetails.label.MaturityDate': endDate } : null;
}

/** The totals of a holding, those that matter most in the plan first. */
export function toPlanGroupTotals(category: Category, totals: object | null | undefined): VehicleTotal[] {
  const ownMainTotals = PLAN_GROUP_MAIN_TOTALS[category ?? ''];
  const order = ownMainTotals ?? [];
  const mainTotals = ownMainTotals ?? [PlanGroupTotalType.ESTIMATED_TOTAL];
  const rank = ({ labelKey }: VehicleTotal) => (order.includes(labelKey) ? order.indexOf(labelKey) : order.length);
  return Object.entries(totals ?? {})
    .map(([labelKey, value]) => {
      const isComplex = isComplexTotal(value);
      return { labelKey, isComplex, isMainTotal: !isComplex || mainTotals.includes(labelKey), value };
    })
    .sort((one, other) => rank(one) - rank(other));
}
